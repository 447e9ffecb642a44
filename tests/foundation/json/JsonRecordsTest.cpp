/*
 * Covers the ways between records and JSON text. JsonParser reads records, lets an object name its
 * own class and logs what it can't read; JsonMapper reads a looser form of JSON and also writes
 * it; JsonReader and JsonWriter are tested directly at the level of tokens and pieces. The records
 * declare their fields with FIELDS, whose order is the order of writing. Note that the two readers
 * differ: an empty object gives null with JsonParser but a record with JsonMapper, and enumerators
 * are read by name in the one and written as numbers by the other.
 */
#include "foundation/Fixture.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/json/JsonParser.h"
#include "foundation/json/JsonReader.h"
#include "foundation/json/JsonWriter.h"
#include "foundation/logging/CoreLogger.h"
#include "support/ErrorOf.h"

#include <random>

namespace Diza {
namespace {

// Rare has the number 4 but the position 1, so a mix-up of the two would show.
enum class Rarity { Common = 1, Rare = 4 };
ENUM_NAMES(Rarity, Common, Rare)

struct Price {
    // The initial values differ from zero and empty, which shows whether a field missing in the
    // text keeps what the constructor set.
    std::string currency = "gold";
    int amount = 7;
    FIELDS(currency, amount)
};

// Has a field of each kind the tests need: numbers of several widths, an enumeration, a nested
// record, lists, maps and optional values. Adding a field changes the written text that
// WritesFieldsInTheirOrder expects.
struct Offer {
    std::string id;
    int level = 1;
    int64_t created = 0;
    uint8_t slots = 0;
    float factor = 0;
    bool isNew = false;
    Rarity rarity = Rarity::Common;
    Ptr<Price> price;
    std::vector<Ptr<Price>> prices;
    OrderedMap<std::string, int> stats;
    OrderedMap<Rarity, int> byRarity;
    std::optional<std::string> note;
    std::optional<int> limit;
    FIELDS(id, level, created, slots, factor, isNew, rarity, price, prices, stats, byRarity, note, limit)
};

struct Condition : PolymorphicRecord {
    using PolymorphicType = Condition;
    FIELDS()
};
// Its members are conditions again, so a text can nest them to different depths and mix their
// classes.
struct AnyOf : Condition {
    using PolymorphicType = AnyOf;
    std::vector<Ptr<Condition>> conditions;
    FIELDS_OF(Condition, conditions)
};
struct WithFactor : Condition {  // a base class that JSON can't name
    float factor = 1;
    FIELDS_OF(Condition, factor)
};
// Adds nothing but its name. The factor comes from the base class through FIELDS_OF.
struct XpFactor : WithFactor {
    using PolymorphicType = XpFactor;
    FIELDS_OF(WithFactor)
};
// Can be named in a text but isn't a Condition, and is used to show that the named class must fit
// the expected one.
struct Bonus : PolymorphicRecord {
    using PolymorphicType = Bonus;
    FIELDS()
};

struct Unlock {  // names its class in a field of its own
    std::string jsonClass;
    std::string stageId;
    FIELDS(jsonClass, stageId)
};

struct Credentials {
    // A number, so that a text in its place provokes a fault whose log entry can be searched for
    // that text.
    int deviceKey = 0;
    FIELDS(deviceKey)
};

class JsonParserTest : public FoundationTest {
protected:
    JsonParserTest() {
        // A class has to be registered before a text can name it. WithFactor is registered too,
        // but it declares no PolymorphicType of its own and inherits the one of Condition, so its
        // own name stays unknown.
        auto& mapper = JsonParser::PolymorphicTypeMapper();
        mapper.AddPolymorphicType<Condition>();
        mapper.AddPolymorphicType<AnyOf>();
        mapper.AddPolymorphicType<WithFactor>();
        mapper.AddPolymorphicType<XpFactor>();
        mapper.AddPolymorphicType<Bonus>();
    }
    template <class T>
    static JsonResult<T> Read(std::string_view json) {
        return JsonParser::Deserialize<T>(json, "test");
    }
};

TEST_F(JsonParserTest, RecordsAreReadByTheirFields) {
    // The numbers are chosen at the edges: created needs more than 32 bits, and 255 is the highest
    // value of slots. Unknown members are skipped with everything inside them.
    const auto offer = Read<Offer>(R"({"id": "a", "unknown": {"deep": [1, {}]}, "level": -3, "created": 1552031417000,
        "slots": 255, "factor": 5e-1, "rarity": "Rare", "price": {"amount": 9}, "prices": [{"amount": 1}, {}, null],
        "stats": {"b": 1, "a": 2}, "byRarity": {"Rare": 3}, "note": null, "limit": 0})");
    EXPECT_EQ(offer->id, "a");
    EXPECT_EQ(offer->level, -3);
    EXPECT_EQ(offer->created, 1552031417000);
    EXPECT_EQ(offer->slots, 255);
    EXPECT_EQ(offer->factor, 0.5f);
    EXPECT_EQ(offer->rarity, Rarity::Rare);
    EXPECT_EQ(offer->price->currency, "gold");  // set by the constructor
    ASSERT_EQ(offer->prices.size(), 3u);
    // An empty object becomes a null pointer, just like a written null, but it keeps its place in
    // the list.
    EXPECT_FALSE(offer->prices[1]);
    EXPECT_FALSE(offer->prices[2]);
    // The map keeps the order of the text and doesn't sort its keys.
    EXPECT_EQ(offer->stats.Keys(), (std::vector<std::string>{"b", "a"}));
    EXPECT_EQ(offer->byRarity.At(Rarity::Rare), 3);
    EXPECT_FALSE(offer->note);
    // A written 0 is a value, in contrast to the null that leaves note empty.
    EXPECT_EQ(offer->limit, 0);

    EXPECT_FALSE(Read<Offer>("{}"));
    EXPECT_FALSE(Read<Offer>("null"));
    // Reading ends with the closing brace, so the open quotation mark behind it does no harm.
    EXPECT_EQ(Read<Offer>(R"({"level": 2} and what follows is "not examined)")->level, 2);
    // The outer parentheses keep the comma between the template arguments from splitting the
    // macro's arguments.
    EXPECT_EQ((Read<OrderedMap<std::string, std::string>>(R"({"key": "Tür"})").At("key")), "Tür");
    // The class is chosen at run time here, and the result comes back in a Value.
    const Value payload = JsonParser::Deserialize(R"({"amount": 5})", "message", RecordClass::Of<Price>());
    EXPECT_EQ(payload.FindShared<Price>()->amount, 5);
    // Creates an AnyOf but hands it over as a pointer to Condition, so it has to be looked up by
    // that base class. The text names no class.
    const auto anyOf = RecordClass::Of<AnyOf, Condition>();
    EXPECT_TRUE(JsonParser::Deserialize(R"({"x": 1})", "message", anyOf).FindShared<Condition>().As<AnyOf>());
    EXPECT_TRUE(JsonParser::Deserialize("null", "message", anyOf).IsNone());
}

TEST_F(JsonParserTest, AnObjectMayNameItsClass) {
    const auto all = Read<Condition>(R"({"jsonClass": "AnyOf", "conditions": [
        {"jsonClass": "XpFactor", "factor": 2.5}, {"jsonClass": "AnyOf", "conditions": []}, {"jsonClass": "AnyOf"}]})");
    const auto conditions = all.As<AnyOf>()->conditions;
    EXPECT_EQ(conditions.at(0).As<XpFactor>()->factor, 2.5f);
    EXPECT_TRUE(conditions.at(1).As<AnyOf>());
    // With nothing but its class name the object counts as empty and becomes null. The one before
    // it has a member, even though its list is empty, and so is created.
    EXPECT_FALSE(conditions.at(2));

    // The class must be named before the other members. Here it comes too late.
    const auto late = Read<Condition>(R"({"conditions": [], "jsonClass": "AnyOf"})");
    EXPECT_TRUE(late);
    EXPECT_FALSE(late.As<AnyOf>());
    // Here another member follows the late class name, and the text is refused.
    EXPECT_THROW(Read<Condition>(R"({"x": 1, "jsonClass": "AnyOf", "conditions": []})"), GameError);

    // Bonus is registered, but it doesn't derive from Condition.
    EXPECT_THROW(Read<Condition>(R"({"jsonClass": "Bonus", "x": 1})"), GameError);
    EXPECT_THROW(Read<Condition>(R"({"jsonClass": "Unheard"})"), GameError);
    // Price isn't polymorphic, so the class name is just an unknown member. No exception is
    // thrown, and without a known member the result is null.
    EXPECT_FALSE(Read<Price>(R"({"jsonClass": "Unheard"})"));
    // The record has a field of this name, so the text goes there and isn't looked up as a class.
    EXPECT_EQ(Read<Unlock>(R"({"jsonClass": "Level"})")->jsonClass, "Level");
    EXPECT_NE(ErrorOf([] {
                  Read<Condition>(R"({"jsonClass": "WithFactor", "factor": 2})");
              }).find("Tried to parse a polymorphic type for class name WithFactor that was not included in the map!"),
              std::string::npos);
}

TEST_F(JsonParserTest, WhatIsBrokenTellsItsPlace) {
    // Each place is the start of the message: line and column, counted from 1, then the path to
    // the field if the value was readable but didn't fit. In {"level": 1.5} ten characters precede
    // the value, hence column 11. The limits tested are one past the range: 256 and -1 for slots,
    // 3000000000 for an int. The last two texts are nested too deep and must end in an error.
    const struct {
        std::string json;
        const char* place;
    } cases[] = {
        {"", "line 1:1"},
        {R"({"id": )", "line 1:8"},
        {"{\"id\": \"a\",\n \"price\": {\"amount\" 3}}", "line 2:21"},
        {R"({"id": "a", })", "line 1:13"},
        {R"({"level": 1.5})", "line 1:11: level"},
        {R"({"level": 3000000000})", "line 1:11: level"},
        {R"({"level": "5"})", "line 1:11: level"},
        {R"({"level": null})", "line 1:11: level"},
        {R"({"created": 99999999999999999999})", "line 1:13"},
        {R"({"slots": 256})", "line 1:11: slots"},
        {R"({"slots": -1})", "line 1:11: slots"},
        {R"({"factor": 1e300})", "line 1:12: factor"},
        {R"({"isNew": 1})", "line 1:11: isNew"},
        {R"({"rarity": "rare"})", "line 1:12: rarity"},
        {R"({"prices": [{"amount": 1}, {"amount": []}]})", "line 1:39: prices[1].amount"},
        {R"({"prices": {"amount": 1}})", "line 1:12: prices"},
        {R"({"price": [1]})", "line 1:11: price"},
        {R"({"stats": {"a": "x"}})", "line 1:17: stats.a"},
        {std::string(100'000, '['), "line 1:202"},
        {R"({"unknown": )" + std::string(5000, '[') + std::string(5000, ']') + "}", "line 1:2"},
    };
    for (const auto& [json, place] : cases) {
        const std::string fault = ErrorOf([&] { Read<Offer>(json); });
        // Shows only the first 60 characters, since one of the texts has 100,000.
        EXPECT_TRUE(fault.starts_with(place)) << json.substr(0, 60) << "\n" << fault;
    }
}

/// Cuts, changes and repeats parts of a valid text. The result must be read completely or be refused.
TEST_F(JsonParserTest, DamagedTextsAreReadWholeOrRefused) {
    const std::string good = R"({"id": "a\u00e9\ud83d\ude00é", "level": -3, "created": 1552031417000, "slots": 255,
        "factor": 5e-1, "isNew": true, "price": {"amount": 9}, "prices": [{"amount": 1}, {}, null],
        "stats": {"b": 1, "a": 2}, "limit": 0, "unknown": [[1.5, {"jsonClass": "AnyOf"}], false]})";
    // Mostly characters with a meaning in JSON, so that changes hit its structure. The last two
    // bytes aren't valid UTF-8 when they stand alone.
    constexpr std::string_view pieces = "{}[]\",:'\\/*-+.eE019tfnu \n\xff\xc3";
    // The fixed seed repeats the same damage in each run, so a failure can be reproduced.
    std::minstd_rand chance(7);
    // Gives a number from 0 to end - 1. The end must not be 0, which is why the loop below stops
    // once the text is empty.
    const auto below = [&](size_t end) { return static_cast<size_t>(chance()) % end; };
    int read = 0, refused = 0;
    for (int i = 0; i < 2000; ++i) {
        std::string text = good;
        for (size_t changes = 1 + below(3); changes > 0 && !text.empty(); --changes) {
            const size_t at = below(text.size());
            switch (below(4)) {
            case 0:
                text[at] = pieces[below(pieces.size())];
                break;
            case 1:
                text.erase(at, 1 + below(5));
                break;
            case 2:
                // Repeats up to 39 characters from anywhere in the text. substr makes a copy
                // first, so the insertion can't disturb its own source.
                text.insert(at, text.substr(below(text.size()), below(40)));
                break;
            default:
                // Cuts off everything from this place on, possibly the whole text.
                text.resize(at);
            }
        }
        // A std::string keeps a zero byte behind its last character, which could hide a read past
        // the end. The vector has none.
        const std::vector<char> tight(text.begin(), text.end());  // without readable memory after its end
        const std::string_view json(tight.data(), tight.size());
        // Only a result or a GameError is accepted. An exception of another kind leaves the test
        // and fails it.
        try {
            JsonParser::Deserialize<Offer>(json, "damaged");
            ++read;
        } catch (const GameError&) {
            ++refused;
        }
        try {
            const auto offer = JsonMapper::ToObject<Offer>(json);
            // A map with enumerators as keys can't be written, so such an offer is left out of the
            // comparison.
            if (!offer || !offer->byRarity.IsEmpty()) continue;
            const std::string written = JsonMapper::ToJson(*offer);
            // Compares text with text: what was written once must give the same text after being
            // read and written again.
            EXPECT_EQ(JsonMapper::ToJson(*JsonMapper::ToObject<Offer>(written)), written);
        } catch (const JsonException&) {
        }
    }
    // Guard the test itself. If the damage were so light or so heavy that nearly all texts had the
    // same outcome, it would prove little.
    EXPECT_GT(read, 50);
    EXPECT_GT(refused, 1000);
}

TEST_F(JsonParserTest, AFaultIsLoggedWithoutSecrets) {
    // Collects the logged errors, each with the name of its tag in front.
    class Sink final : public Object, public ICoreLoggerHandlerError {
    public:
        std::vector<std::string> lines;
        void Error(LoggerTag tag, const Value& message, const engine::Object*) override {
            lines.push_back(std::string(tag.Name()) + " " + message.As<std::string>());
        }
        void ErrorFormat(LoggerTag, const engine::Object*, std::string_view, const Value::List&) override {}
    };
    const auto sink = Make<Sink>();
    CoreLogger::AddHandler(sink);
    EXPECT_THROW(JsonParser::Deserialize<Price>(R"({"amount":)", "Diza.Price"), GameError);
    EXPECT_THROW(JsonParser::Deserialize<Credentials>(R"({"deviceKey": "hidden"})", "login"), GameError);
    // Comes before the ASSERT, which leaves the test on failure and would otherwise leave the
    // handler registered.
    CoreLogger::RemoveHandler(*sink);
    ASSERT_EQ(sink->lines.size(), 2u);
    EXPECT_TRUE(
        sink->lines[0].starts_with("Davorudad_Debug Failed to parse 'Diza.Price'. Error:\n JsonError: line 1:11"))
        << sink->lines[0];
    // The message must not quote the value that couldn't be read.
    EXPECT_EQ(sink->lines[1].find("hidden"), std::string::npos);
}

TEST(JsonMapperTest, WritesFieldsInTheirOrder) {
    Offer offer;
    offer.id = "é\"\\/\t\x7f😀";
    // A float is widened before it is written, so its rounding becomes visible as
    // 0.100000001490116. Read back, it gives the same float.
    offer.factor = 0.1f;
    offer.rarity = Rarity::Rare;
    offer.prices = {Make<Price>(), nullptr};
    offer.stats = {{"b", 1}, {"a", 2}};
    const std::string json = JsonMapper::ToJson(std::vector<Ptr<Price>>{nullptr, Make<Price>()});
    EXPECT_EQ(json, R"([null,{"currency":"gold","amount":7}])");
    offer.byRarity = {{Rarity::Rare, 1}};
    EXPECT_THROW(JsonMapper::ToJson(offer), JsonException);  // only texts can be keys
    // An empty map has no keys to refuse and is written as {}.
    offer.byRarity.Clear();
    const std::string written = JsonMapper::ToJson(offer);
    EXPECT_EQ(written, R"({"id":"\u00E9\"\\/\t\u007F\uD83D\uDE00","level":1,"created":0,"slots":0,)"
                       R"("factor":0.100000001490116,"isNew":false,"rarity":4,"price":null,)"
                       R"("prices":[{"currency":"gold","amount":7},null],"stats":{"b":1,"a":2},"byRarity":{},)"
                       R"("note":null,"limit":null})");
    const auto read = JsonMapper::ToObject<Offer>(written);
    EXPECT_EQ(read->id, offer.id);
    EXPECT_EQ(read->factor, offer.factor);
    EXPECT_EQ(read->rarity, Rarity::Rare);
    EXPECT_EQ(JsonMapper::ToJson(*read), written);

    // Dates are written with the month first, and 3.0 keeps its fraction so that it stays distinct
    // from a whole number.
    const Value::Map payload{{"ids", Value::List{1, "two", 3.0, true, nullptr}}, {"at", DateTime(2019, 3, 1, 9, 5, 3)}};
    EXPECT_EQ(JsonMapper::ToJson(payload), R"({"ids":[1,"two",3.0,true,null],"at":"03/01/2019 09:05:03"})");
    EXPECT_EQ(JsonMapper::ToObject<std::vector<DateTime>>(R"(["03/01/2019 09:05:03"])").at(0),
              DateTime(2019, 3, 1, 9, 5, 3));
    // The outermost value must be an array or an object.
    EXPECT_THROW(JsonMapper::ToJson(5), JsonException);
    EXPECT_THROW(JsonMapper::ToObject<std::vector<DateTime>>("[5]"), JsonException);
}

TEST(JsonMapperTest, APayloadHoldsRecords) {
    const auto price = Make<Price>();
    const Value::Map payload{{"price", price}, {"all", Value::List{price, Ptr<Price>()}}};
    price->amount = 8;  // written with its current value
    EXPECT_EQ(JsonMapper::ToJson(payload),
              R"({"price":{"currency":"gold","amount":8},"all":[{"currency":"gold","amount":8},null]})");
    EXPECT_EQ(JsonMapper::ToJson(payload.At("price")), R"({"currency":"gold","amount":8})");

    // Typed lists, maps and optional values can be put in a payload directly. An empty optional is
    // written as null.
    const Value::Map plain{{"ids", std::vector<std::string>{"a", "b"}},
                           {"losses", OrderedMap<std::string, int>{{"GUA_1", 3}}},
                           {"limit", std::optional<int>()},
                           {"slot", std::optional<int>(2)}};
    EXPECT_EQ(JsonMapper::ToJson(plain), R"({"ids":["a","b"],"losses":{"GUA_1":3},"limit":null,"slot":2})");
}

struct SalePrice : Price {
    int percent = 20;
    // The fields of the derived class come before those of its base, which explains why percent is
    // written first.
    FIELDS_OF(Price, percent)
};

// The pointers are of type Ptr<Price>, so the fields must be found by the object's class and not
// by the pointer's.
TEST(JsonMapperTest, ASharedRecordIsWrittenWithTheFieldsOfItsOwnClass) {
    const Ptr<Price> sale = Make<SalePrice>();
    const std::string written = R"([{"percent":20,"currency":"gold","amount":7}])";
    EXPECT_EQ(JsonMapper::ToJson(std::vector{sale}), written);
    EXPECT_EQ(JsonMapper::ToJson(Value::List{sale}), written);
}

struct Unlisted : PolymorphicRecord {
    using PolymorphicType = Unlisted;
    FIELDS()
};

TEST_F(JsonParserTest, ARecordWhoseSubclassesWereNeverListedIsRefused) {
    // Unlisted isn't among the classes that the fixture registers, so the name in the text can't
    // be looked up.
    EXPECT_THROW(JsonParser::Deserialize<Unlisted>(R"({"jsonClass":"Anything","x":1})", "unlisted"), JsonException);
}

TEST(JsonMapperTest, UsingAnAbsentValueThrows) {
    const Ptr<Offer> offer = JsonMapper::ToObject<Offer>(R"({"id":"sale"})");
    EXPECT_THROW((void)*offer->limit, std::bad_optional_access);
    EXPECT_THROW((void)offer->note->size(), std::bad_optional_access);
}

TEST(JsonMapperTest, NumbersAreWrittenTheSameEverywhere) {
    // Numbers are written with at most 15 significant digits, so 0.1 + 0.2 becomes 0.3 and
    // 999999999999999.9 is rounded up to 1E+15. Whole numbers without an exponent get .0, to be
    // read back as fractions. Small numbers change to an exponent of at least two digits between
    // 0.0001 and 0.00001234.
    const std::pair<double, const char*> cases[] = {
        {2, "2.0"},
        {0.25, "0.25"},
        {-0.5, "-0.5"},
        {100, "100.0"},
        {1e20, "1E+20"},
        {1.5e-7, "1.5E-07"},
        {0.0001, "0.0001"},
        {0.00001234, "1.234E-05"},
        {123456789012345678.0, "1.23456789012346E+17"},
        {999999999999999.9, "1E+15"},
        {0.1 + 0.2, "0.3"},
        {1.0 / 3, "0.333333333333333"},
        {-1234.5678901234567, "-1234.56789012346"},
        {1e-300, "1E-300"},
        {0.1f, "0.100000001490116"},
    };
    for (const auto& [number, text] : cases) {
        JsonWriter writer;
        // The writer refuses a value outside an array or object, so the number is wrapped in an
        // array.
        writer.WriteArrayStart();
        writer.Write(number);
        writer.WriteArrayEnd();
        EXPECT_EQ(writer.ToString(), "[" + std::string(text) + "]");
    }
    // Numbers that JSON can't represent are refused, instead of writing an invalid text.
    for (const double number : {std::nan(""), std::numeric_limits<double>::infinity()})
        EXPECT_THROW(JsonMapper::ToJson(std::vector<double>{number}), JsonException);
}

struct Nested {
    std::vector<Ptr<Nested>> in;
    FIELDS(in)
};

TEST(JsonMapperTest, WhatIsNestedTooDeepIsNotWritten) {
    // Starts with the innermost record and wraps it once for each level, so nest(49) has 50
    // records inside each other. This is the most that can be written; one more is refused.
    const auto nest = [](int levels) {
        auto all = Make<Nested>();
        for (int i = 0; i < levels; ++i) {
            auto outer = Make<Nested>();
            outer->in.push_back(all);
            all = outer;
        }
        return JsonMapper::ToJson(*all);
    };
    EXPECT_EQ(JsonMapper::ToObject<Nested>(nest(49))->in.size(), 1u);
    EXPECT_EQ(ErrorOf([&] { nest(50); }),
              "Max allowed object depth reached while trying to export from type list of Diza::(anonymous "
              "namespace)::Nested");
}

TEST(JsonMapperTest, ReadsWhatPeopleWrite) {
    // Combines what the mapper tolerates: a byte order mark, both kinds of comment, single
    // quotation marks and text behind the object. The number that fits no integer type does no
    // harm either, since its field is unknown.
    const auto offer =
        JsonMapper::ToObject<Offer>("\xEF\xBB\xBF// from the level editor\n{'id': 'it\\'s \"new\"', /* twice */\n"
                                    "'level': 3, 'unknown': 99999999999999999999} behind");
    EXPECT_EQ(offer->id, "it's \"new\"");
    EXPECT_EQ(offer->level, 3);
    // A text without any value gives null, but an empty object gives a record with its initial
    // values.
    EXPECT_FALSE(JsonMapper::ToObject<Offer>(" "));
    EXPECT_FALSE(JsonMapper::ToObject<Offer>("// nothing"));
    EXPECT_TRUE(JsonMapper::ToObject<Offer>("{}"));
    const auto prices = JsonMapper::ToObject<std::vector<Ptr<Price>>>(R"([{}, null, {"amount": 1}])");
    ASSERT_EQ(prices.size(), 3u);
    // Only the written null is null here; the empty object before it is kept as a record.
    EXPECT_FALSE(prices[1]);
}

TEST(JsonMapperTest, FaultsAreToldWithTheirPlace) {
    // Messages about a token show punctuation by its character code: 34 is the quotation mark, 44
    // the comma, 93 and 125 the closing brackets. When a value doesn't fit its field, the path to
    // the field stands between the place and the reason.
    const std::pair<std::string, const char*> cases[] = {
        {"5", "line 1:1: Invalid token 'Number' in input string"},
        {"\"a\"", "line 1:1: Invalid token '34' in input string"},
        {"[1,]", "line 1:4: Invalid token '93' in input string"},
        {"{\"id\": 'a',}", "line 1:12: Invalid token '125' in input string"},
        {"[1 2]", "line 1:4: Invalid token 'Number' in input string"},
        {"[,]", "line 1:2: Invalid token '44' in input string"},
        {"[01]", "line 1:3: Invalid character '1' in input string"},
        {"[tru]", "line 1:5: Invalid character ']' in input string"},
        {"[\n  ü]", "line 2:3: Invalid character 'ü' in input string"},
        {"[\"\\x\"]", "line 1:4: Invalid character 'x' in input string"},
        {"{\"id\": \"a", "line 1:10: Input doesn't evaluate to proper JSON text"},
        {"{\"id\":", "line 1:7: Input doesn't evaluate to proper JSON text"},
        {"{\"id\": /* a", "line 1:12: Input doesn't evaluate to proper JSON text"},
        {"{\"level\": null}", "line 1:11: level: Can't assign null to an instance of type int"},
        {"{\"level\": 3000000000}", "line 1:11: level: Can't assign value '3000000000' (type Long) to type int"},
        {"{\"id\": 5}", "line 1:8: id: Can't assign value '5' (type Int) to type text"},
        {"{\"id\": [5]}", "line 1:8: id: Type text can't act as an array"},
        {"{'rarity': 'Rare'}", "line 1:12: rarity: Can't assign value 'Rare' (type String) to type Diza::(anonymous "
                               "namespace)::Rarity"},
    };
    for (const auto& [json, fault] : cases) {
        EXPECT_EQ(ErrorOf([&] { JsonMapper::ToObject<Offer>(json); }), fault) << json;
        // Texts that end too early must give the same message when they are read into a document
        // without a record type.
        if (!std::string_view(fault).ends_with("JSON text")) continue;
        EXPECT_EQ(ErrorOf([&] { JsonMapper::ToObject(json); }), fault) << json;
    }
    // Deep nesting must end in an error for the document as well as for an unknown member that is
    // only skipped.
    EXPECT_NE(ErrorOf([] { JsonMapper::ToObject(std::string(100'000, '[')); }).find("nested too deep"),
              std::string::npos);
    EXPECT_NE(ErrorOf([] { JsonMapper::ToObject<Offer>("{'x':" + std::string(100'000, '[')); }).find("nested too deep"),
              std::string::npos);
}

TEST(JsonMapperTest, ADocumentKnowsWhatItHolds) {
    const auto board = JsonMapper::ToObject(R"([{"id": 1, "type": "forest", "none": null, "size": 1.0}])");
    EXPECT_EQ(board->Count(), 1);
    const JsonData& tile = *board->Item(0);
    EXPECT_EQ(static_cast<int>(*tile.Item("id")), 1);
    // Members can also be reached by their position, counted from 0, so 1 is the type.
    EXPECT_EQ(static_cast<std::string>(*tile.Item(1)), "forest");
    // A written null gives a null pointer, whereas a name that doesn't occur throws, as seen
    // below.
    EXPECT_FALSE(tile.Item("none"));
    EXPECT_EQ(tile.Item("size")->GetJsonType(), JsonType::Double);
    EXPECT_EQ(ErrorOf([&] { static_cast<void>(static_cast<std::string>(*tile.Item("id"))); }),
              "Instance of JsonData doesn't hold a string");
    EXPECT_EQ(ErrorOf([&] { static_cast<void>(static_cast<int>(*tile.Item("type"))); }),
              "Instance of JsonData doesn't hold an int");
    EXPECT_EQ(ErrorOf([&] { tile.Item("id")->Count(); }), "The JsonData instance has to be initialized first");
    EXPECT_EQ(ErrorOf([&] { board->Item("id"); }), "Instance of JsonData is not a dictionary");
    EXPECT_THROW(tile.Item("missing"), GameError);
    EXPECT_THROW(board->Item(1), GameError);
    // The size was read as 1.0 and is written as 1.0 again, not as 1.
    EXPECT_EQ(JsonMapper::ToJson(*board), R"([{"id":1,"type":"forest","none":null,"size":1.0}])");
}

TEST(JsonWriterTest, APieceOutOfPlaceIsRefused) {
    using W = JsonWriter;
    const struct {
        // A plain function pointer is enough, since none of the lambdas captures anything.
        void (*write)(W&);
        const char* fault;
    } cases[] = {
        {[](W& w) { w.Write(1); }, "Can't add a value here"},
        {[](W& w) { w.WriteObjectStart(), w.Write("a"); }, "Can't add a value here"},
        {[](W& w) { w.WriteObjectStart(), w.WriteArrayStart(); }, "Expected a property"},
        {[](W& w) { w.WritePropertyName("a"); }, "Can't add a property here"},
        {[](W& w) { w.WriteObjectStart(), w.WritePropertyName("a"), w.WritePropertyName("b"); },
         "Can't add a property here"},
        {[](W& w) { w.WriteObjectStart(), w.WriteArrayEnd(); }, "Can't close an array here"},
        {[](W& w) { w.WriteObjectStart(), w.WritePropertyName("a"), w.WriteObjectEnd(); },
         "Can't close an object here"},
        {[](W& w) { w.WriteObjectStart(), w.WriteObjectEnd(), w.WriteObjectStart(); },
         "A complete JSON symbol has already been written"},
    };
    for (const auto& one : cases) {
        JsonWriter writer;
        EXPECT_EQ(ErrorOf([&] { one.write(writer); }), one.fault);
        // After a refused piece, Reset must clear the state completely, so that the same writer
        // can produce a valid text.
        writer.Reset();
        writer.WriteArrayStart();
        writer.WriteArrayEnd();
        EXPECT_EQ(writer.ToString(), "[]");
    }
}

TEST(JsonReaderTest, TellsNumbersApart) {
    // The first two numbers lie on both sides of the 32-bit limit: 2147483647 is an Int, and
    // 2147483648 a Long. The text for b ends with half of a surrogate pair, which must not stop
    // the reader, and what follows the outer object isn't read.
    JsonReader reader("{\"a\": [2147483647, 2147483648, 1.0, 18446744073709551615, 99999999999999999999, -0], 'b': "
                      "'\\ud83d\\ude00\\ud83d'} rest {");
    std::string tokens;
    while (reader.Read()) tokens += std::string(NameOf(reader.Token())) + " ";
    EXPECT_EQ(tokens, "ObjectStart PropertyName ArrayStart Int Long Double Long Int Int ArrayEnd PropertyName String "
                      "ObjectEnd ");
    // Once the document has ended, further calls keep returning false.
    EXPECT_FALSE(reader.Read());
    EXPECT_FALSE(JsonReader("  ").Read());
}

}  // namespace
}  // namespace Diza
