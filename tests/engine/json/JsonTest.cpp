/*
 * Turns records into JSON text and back and checks both directions: how the written text looks,
 * what a read changes or keeps, and how a fault is worded and placed. Everything nests a base,
 * items and a pointer to its own type, so a single round trip passes through nested records too.
 * FaultOf reads a bad text into such a record and hands the error's message to the tests. The last
 * test walks a document by its nodes, without a record.
 */
#include "engine/json/Json.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

enum class Side { Attacker, Defender = 5 };
ENUM_NAMES(Side, Attacker, Defender)

struct Item {
    std::string Key;
    std::string Description;
    bool Seen = false;
    int TimeStamp = 0;
    Side HistoryType = Side::Attacker;
    // The order here is the order of the keys in the stored text that is compared character by
    // character, so swapping two names breaks the match.
    FIELDS(Key, Description, Seen, TimeStamp, HistoryType)
};

struct Base {
    int level = 3;
    FIELDS(level)
};

/// A record with a field of every type that JSON supports.
struct Everything : Base {
    uint8_t small = 1;
    int64_t big = 0;
    uint64_t huge = 0;
    float single = 0;
    double twice = 0;
    std::string text = "kept";
    Side side = Side::Attacker;
    Vec2 place;
    Vec3 point;
    Quat turn;
    Color color;
    Curve curve;
    Gradient gradient;
    DateTime moment;
    TimeSpan span;
    Value any;
    Item item;
    std::vector<Item> items;
    OrderedMap<std::string, std::vector<int>> map;
    OrderedMap<Side, std::string> sides;
    std::optional<int> maybe;
    std::optional<std::string> maybeText;
    Ptr<Everything> next;
    FIELDS_OF(Base, small, big, huge, single, twice, text, side, place, point, turn, color, curve, gradient, moment,
              span, any, item, items, map, sides, maybe, maybeText, next)
};

std::string FaultOf(std::string_view text, std::string_view name = "shop.json") {
    Everything into;
    into.text = "before";
    try {
        Json::Read(text, into, name);
    } catch (const JsonError& error) {
        // A failed read must leave the target as it was. One text has a good "small": 2 ahead of
        // its broken end, and small must still be 1 here.
        EXPECT_EQ(into.text, "before") << "half applied";
        EXPECT_EQ(into.small, 1) << "half applied";
        return error.what();
    }
    return "no error";
}

}  // namespace

TEST(Json, WritesPlainRecordsAsDevicesKeepThem) {
    Item item;
    item.Key = "s1";
    item.TimeStamp = 100;
    const std::string stored = R"([{"Key":"s1","Description":"","Seen":false,"TimeStamp":100,"HistoryType":0}])";
    EXPECT_EQ(Json::Write(std::vector{item}), stored);
    EXPECT_EQ(Json::Write(Json::Read<std::vector<Item>>(stored)), stored);
}

TEST(Json, BringsBackEveryKindOfField) {
    Everything all;
    all.level = -7;
    all.small = 255;
    all.big = INT64_MIN;
    all.huge = UINT64_MAX;
    all.single = 0.1f;
    all.twice = 1.0 / 3;
    all.text = "quote \" slash \\ line\n bell \a Zoë 🐉";
    all.side = Side::Defender;
    all.place = {1.5f, -2};
    all.point = {1, 2, 3};
    all.turn = Quat::Euler({10, 20, 30});
    all.color = Color::FromBytes(1, 2, 3, 4);
    // JSON has no number for infinity, so this slope needs a form of its own. It keeps the curve
    // at 1 until the key at time 2, hence the 1 expected at 1.9.
    all.curve.keys = {{0, 1, 0, std::numeric_limits<float>::infinity()}, {2, 3, -1, 0.5f}};
    all.gradient.colors = {{Color::Red, 0}, {Color::Blue, 1}};
    all.gradient.alphas = {{0.5f, 0.25f}};
    // These ticks lie above 2^53, where a double can't tell neighbours apart, so passing through
    // one would lose the final 1.
    all.moment = DateTime::FromTicks(636870024000000001);
    all.span = TimeSpan::FromTicks(-1);
    all.any = Value::Map{{"list", Value::List{1, "two", 3.5, true, {}}}, {"big", int64_t(1) << 40}};
    all.item.Key = "inner";
    all.items.resize(2);
    all.map = {{"b", {1, 2}}, {"a", {}}};
    all.sides = {{Side::Defender, "d"}};
    // A set 0 differs from no value: it must come back as 0, while the unset one in next stays
    // empty.
    all.maybe = 0;
    all.next = Make<Everything>();
    all.next->level = 9;

    const std::string json = Json::Write(all);
    const auto back = Json::Read<Everything>(json);
    EXPECT_EQ(Json::Write(back), json);
    EXPECT_EQ(back.huge, UINT64_MAX);
    EXPECT_EQ(back.text, all.text);
    EXPECT_EQ(back.any, all.any);
    EXPECT_EQ(back.curve.Evaluate(1.9f), 1) << "holds until the next key";
    EXPECT_EQ(back.map.Keys(), (std::vector<std::string>{"b", "a"}));
    EXPECT_EQ(back.next->level, 9);
    EXPECT_EQ(back.maybe, 0);
    EXPECT_FALSE(back.next->maybe);
}

TEST(Json, LeavesOutWhatTheTextLeavesOut) {
    Everything all;
    all.maybe = 4;
    all.item.Key = "old";
    // A null leaves the number at 1 but empties the text and the optional. The partial item
    // changes Seen and keeps Key, and 5.0 passes as a whole number, unlike the 1.5 among the
    // faults.
    Json::Read(R"({"unknown": {"deep": [1, {}]}, "small": null, "text": null, "maybe": null, "item": {"Seen": true},
                   "big": 5.0, "side": "Defender", "curve": [[0, 0], [1, 10]], "moment": "2019-03-01T12:00:00Z"})",
               all);
    EXPECT_EQ(all.small, 1);
    EXPECT_EQ(all.text, "");
    EXPECT_FALSE(all.maybe);
    EXPECT_EQ(all.item.Key, "old");
    EXPECT_TRUE(all.item.Seen);
    EXPECT_EQ(all.big, 5);
    EXPECT_EQ(all.side, Side::Defender);
    EXPECT_FLOAT_EQ(all.curve.Evaluate(0.5f), 5) << "two keys without slopes are a straight line";
    EXPECT_EQ(all.moment, DateTime(2019, 3, 1, 12));
}

TEST(Json, NamesThePlaceOfAFault) {
    // Lines and columns count from 1 and point at the bad value: the 1 after two spaces and
    // "Seen": stands in column 11. List indices count from 0. The unfinished text has 23
    // characters, so it ends too early at column 24.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"{\"items\": [{}, {\n  \"Seen\": 1}]}",
         "shop.json:2:11: items[1].Seen: expected true or false, found a whole number"},
        {R"({"text": 5})", "shop.json:1:10: text: expected a text, found a whole number"},
        {R"({"small": 256})", "does not fit unsigned char"},
        {R"({"small": -1})", "can't be negative"},
        {R"({"big": 1.5})", "expected a whole number, found a number"},
        {R"({"side": "Neither"})", "has no value \"Neither\""},
        {R"({"point": [1, 2]})", "expected 3 numbers"},
        {R"({"color": "red"})", "expected a colour"},
        {R"({"map": {"a": [1], "b": 2}})", "1:25: map.b: expected a list"},
        {R"({"sides": {"Nobody": "x"}})", "has no value \"Nobody\""},
        // Broken texts
        {"", "the text ends too early"},
        {R"({"small": 2, "text": "x)", "shop.json:1:24: text: the text ends too early"},
        {"{\"text\": \"x\",\n\"items\": [1, 2}", "shop.json:2:15: items: expected ',' or ']'"},
        {R"({"text": "x"} x)", "1:15: something follows the end"},
        {R"({'text': "x"})", "1:2: expected a name in quotes"},
        {R"({"small": tru})", "1:11: small: expected a value"},
        {R"({"small": 01})", "a broken number"},
        {R"({"text": "\q"})", "an unknown escape"},
    };
    for (const auto& [text, fault] : cases)
        EXPECT_NE(FaultOf(text).find(fault), std::string::npos) << text << "\n  " << FaultOf(text);
}

TEST(Json, RefusesWhatIsNestedToCrashIt) {
    // The field any takes lists of lists, so the depth is the only fault. Without a limit, a
    // reader that calls itself for each level would run out of stack.
    const std::string lists = std::string(100'000, '[') + std::string(100'000, ']');
    EXPECT_NE(FaultOf(R"({"any": )" + lists + "}").find("nested too deep"), std::string::npos);
    const auto loop = Make<Everything>();
    loop->next = loop;
    EXPECT_THROW(Json::Write(*loop), JsonError);
    loop->next = nullptr;
}

TEST(Json, ReadsWhatAPlayerCutInTheMiddleOfACharacter) {
    // F0 9F starts a character of four bytes; each stray byte becomes one U+FFFD, which is EF BF
    // BD. A doubled backslash is a plain backslash, so the ud83d after it stays text, while the
    // pair d83d dc09 joins into U+1F409. The leading EF BB BF is a byte order mark and is dropped.
    const std::pair<std::string, std::string> cases[] = {
        {"\"a\xF0\x9F\"", "a\xEF\xBF\xBD\xEF\xBF\xBD"},
        {R"("\ud83d")", "\xEF\xBF\xBD"},
        {R"("\\ud83d \ud83d\udc09")", "\\ud83d 🐉"},
        {"\xEF\xBB\xBF\"x\"", "x"},
    };
    for (const auto& [text, read] : cases) EXPECT_EQ(Json::Read<std::string>(text), read) << text;
    EXPECT_EQ(Json::Read<std::string>(Json::Write(std::string("a\xFF"))), "a\xEF\xBF\xBD") << "always good UTF-8";
}

TEST(Json, NodesAreReadByWhoeverKnowsTheirShape) {
    JsonDocument first(R"({"a": [1, "two", {"b": null}], "c": -2.5})", "nodes");
    const JsonDocument document = std::move(first);
    const JsonNode root = document.Root();
    const JsonNode list = root.Find("a");
    ASSERT_EQ(list.Count(), 3u);
    std::vector<JsonNode::Type> types;
    for (const JsonNode element : list.Elements()) types.push_back(element.GetType());
    EXPECT_EQ(types, (std::vector{JsonNode::Type::Int, JsonNode::Type::Text, JsonNode::Type::Object}));
    EXPECT_EQ(root.Find("c").Float(), -2.5);
    EXPECT_FALSE(root.Find("missing"));
    // Find on a missing node gives another missing node, so a chain of lookups needs one check at
    // its end.
    EXPECT_FALSE(root.Find("missing").Find("deeper"));
    std::vector<std::string> places;
    // A place is where the value starts and not its key: "a" stands in column 2, its list in
    // column 7.
    for (const auto& [key, value] : root.Members()) places.push_back(value.Place());
    EXPECT_EQ(places, (std::vector<std::string>{"nodes:1:7: a", "nodes:1:37: c"}));
}
