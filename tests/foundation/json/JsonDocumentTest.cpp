/*
 * Exercises the JSON document: tokens that know their parent and neighbours, the values in them,
 * and the ways from text to tokens and back. A JsonTextReader turns text into tokens through Load,
 * a STokenReader replays tokens as if they were text, and ToString writes them. Since each token
 * has at most one parent, adding one that already has a parent adds a copy; several tests depend
 * on which object is kept and which is copied. Faults are compared by their message through
 * ErrorOf.
 */
#include "foundation/json/JsonSerializer.h"

#include "foundation/argumentErrors.h"
#include "foundation/json/JsonException.h"
#include "foundation/json/JsonWriter.h"
#include "foundation/json/SObject.h"
#include "foundation/json/TokenReader.h"
#include "support/ErrorOf.h"

#include <gtest/gtest.h>

namespace Diza {
namespace {

std::string Compact(const Ptr<SToken>& token) { return token->ToString(Formatting::None); }

Ptr<SToken> Load(std::string_view json) {
    JsonTextReader reader(json);
    return SToken::Load(reader);
}

/// Checks that every token knows its neighbours and its parent.
void ExpectInOrder(const SContainer& container) {
    // Follows the children and compares both directions of the links: each child must point back
    // to the one before it, and that one must point forward to the child. The ends must point to
    // nothing.
    const SToken* before = nullptr;
    for (const auto& child : container.Children()) {
        EXPECT_EQ(child->Parent(), &container);
        EXPECT_EQ(child->Previous(), before);
        if (before) EXPECT_EQ(before->Next(), child.Get());
        before = child.Get();
    }
    if (before) EXPECT_FALSE(before->Next());
}

TEST(JsonDocumentTest, ATokenHasOnePlace) {
    const auto inner = Make<SArray>(std::vector<int>{1, 2, 3});
    const auto outer = Make<SArray>();
    // Stays a handle to the token in inner; what outer receives in the next step is a different
    // object.
    const auto two = inner->GetItem(1);
    outer->Add(two);  // adds a copy, since the token already has a parent
    outer->Add(inner);
    outer->Add(outer);  // adds a copy of its state before this call
    inner->Add(outer);  // adds a copy again, since no container can contain itself
    outer->Add(nullptr);
    outer->Add("text");
    EXPECT_EQ(two->Parent(), inner.Get());
    // Inner had no parent when it was added, so outer holds inner itself and shows the later
    // addition to it. The copy in third place was taken earlier and still ends after [1,2,3].
    EXPECT_EQ(Compact(outer), R"([2,[1,2,3,[2,[1,2,3],[2,[1,2,3]]]],[2,[1,2,3]],null,"text"])");
    EXPECT_EQ(&two->Root(), outer.Get());
    ExpectInOrder(*outer);

    // A removed token loses its parent and both neighbours, and the gap closes. It can then be
    // inserted elsewhere without being copied.
    two->Remove();
    EXPECT_FALSE(two->Parent() || two->Next() || two->Previous());
    ExpectInOrder(*inner);
    EXPECT_EQ(ErrorOf([&] { two->Remove(); }), "The parent is missing.");
    inner->InsertItem(0, two);
    EXPECT_EQ(inner->First(), two);
    ExpectInOrder(*inner);
    // The list has 4 items here. Inserting at 4 would append, so 5 is the first index that is
    // refused, while removing already fails at 4.
    EXPECT_EQ(ErrorOf([&] { inner->InsertItem(5, nullptr); }), "Index must be within the bounds of the List.");
    EXPECT_EQ(ErrorOf([&] { inner->SetItem(-1, nullptr); }), "Index is less than 0.");
    EXPECT_EQ(ErrorOf([&] { inner->RemoveItemAt(4); }), "Index is equal to or greater than Count.");

    const auto kept = inner->GetItem(1);
    // The new value equals the old one, so the exchange is skipped and handles to the old token
    // remain valid.
    inner->SetItem(1, Make<SValue>(1));
    EXPECT_EQ(inner->GetItem(1), kept);  // the same object as before
    // A null pointer stands for a JSON null, so the place is filled and not removed.
    inner->SetItem(1, nullptr);
    EXPECT_EQ(inner->GetItem(1)->Type(), STokenType::Null);
    EXPECT_FALSE(kept->Parent());
    ExpectInOrder(*inner);
    EXPECT_EQ(ErrorOf([&] { inner->Add(Make<SProperty>("a", 1)); }),
              "Can not add Peltrin.Foundation.Json.Bridge.SProperty to Peltrin.Foundation.Json.Bridge.SArray.");
    EXPECT_EQ(ErrorOf([&] { two->First(); }), "Cannot access child value on Peltrin.Foundation.Json.Bridge.SValue.");

    // Kept has no parent at this point, so it is taken in as it is. When the array ends, it must
    // clear the parent of its child, or kept would point to a destroyed container.
    auto alone = Make<SArray>(std::vector{kept});
    alone = nullptr;
    EXPECT_FALSE(kept->Parent());  // its container has ended
    // Three places are too few for the four items.
    SToken::Tokens copied(3);
    EXPECT_THROW(inner->CopyItemsTo(copied, 0), ArgumentException);
}

TEST(JsonDocumentTest, AnObjectKnowsItsPropertiesByName) {
    const auto object = Make<SObject>();
    std::vector<std::string> changed;
    const auto listening =
        object->PropertyChanged.Listen([&](SObject&, const std::string& name) { changed.push_back(name); });
    object->Add("a", 1);
    // Set reports a new property and a changed value, but not a value equal to the present one.
    // Add reports nothing. Therefore b is listed twice and A not at all.
    object->Set("b", Make<SValue>("x"));
    object->Set("b", Make<SValue>("x"));
    object->Set("b", Make<SValue>("y"));
    // Names are told apart by case, so A doesn't collide with a.
    object->Add("A", std::vector<int>{1, 2});
    // An object drops comments, unlike an array, which counts them as items.
    object->Add(SValue::CreateComment("nobody keeps it"));
    object->Get("a")->Replace(nullptr);
    EXPECT_EQ(changed, (std::vector<std::string>{"b", "b", "a"}));
    EXPECT_EQ(Compact(object), R"({"a":null,"b":"y","A":[1,2]})");
    EXPECT_EQ(ErrorOf([&] { object->Add("a", 2); }),
              "Can not add property a to Peltrin.Foundation.Json.Bridge.SObject. Property with the same name already "
              "exists on object.");

    const auto other = Make<SProperty>("b", true);
    // A property may be replaced by one of the same name without being taken for a duplicate, and
    // it keeps its place at index 1.
    object->Property("b")->Replace(other);
    EXPECT_EQ(object->Property("b"), other.Get());
    EXPECT_EQ(object->IndexOfItem(other.Get()), 1);
    // Renaming through a replacement must update the lookup by name as well: b is gone, and c
    // stands where b was.
    other->Replace(Make<SProperty>("c", 3));
    EXPECT_FALSE(object->ContainsKey("b"));
    EXPECT_TRUE(object->Remove("a"));
    EXPECT_FALSE(object->Remove("a"));
    EXPECT_EQ(object->Keys(), (std::vector<std::string>{"c", "A"}));
    // A missing name gives a null pointer and no exception.
    EXPECT_FALSE(object->Get("a"));
    ExpectInOrder(*object);

    SProperty& property = *object->Property("c");
    EXPECT_EQ(ErrorOf([&] { property.Add(5); }),
              "Peltrin.Foundation.Json.Bridge.SProperty cannot have multiple values.");
    // A property must keep exactly one value. It can be replaced but not removed, and no second
    // one can be added.
    EXPECT_EQ(ErrorOf([&] { property.Value()->Remove(); }),
              "Cannot add or remove items from Peltrin.Foundation.Json.Bridge.SProperty.");
    const auto clone = object->DeepClone();
    // The clone was made before, so emptying the object must not change it.
    object->ClearItems();
    EXPECT_FALSE(object->ContainsKey("c"));
    EXPECT_EQ(Compact(clone), R"({"c":3,"A":[1,2]})");
}

enum class Suit { Red = 3 };
ENUM_NAMES(Suit, Red)

struct Card {
    std::string name;
    // Takes any JSON as a tree, without a record type for it.
    Ptr<JSONNode> more;
    FIELDS(name, more)
};

TEST(JsonDocumentTest, ValuesConvertByTheirKind) {
    const SValue none(nullptr), seven("7"), half(2.5);
    EXPECT_EQ(seven.As<int32_t>(), 7);
    EXPECT_EQ(half.As<int64_t>(), 2);  // rounded to the even neighbour
    EXPECT_EQ(SProperty("p", 7).As<uint8_t>(), 7);
    EXPECT_EQ(half.As<std::string>(), "2.5");
    // 300 doesn't fit into a byte, and it is refused instead of being cut to 44.
    EXPECT_THROW(SValue(300).As<uint8_t>(), InvalidCastException);
    EXPECT_THROW(SValue("x").As<int>(), InvalidCastException);
    EXPECT_EQ(ErrorOf([&] { none.As<int32_t>(); }), "Can not convert Null to Int32.");
    // The optional conversion forgives only a null. An object still can't become a number.
    EXPECT_FALSE(none.AsOptional<int32_t>());
    EXPECT_EQ(ErrorOf([&] { SObject().AsOptional<int32_t>(); }), "Can not convert Object to Int32.");
    EXPECT_EQ(none.ToString(), "");

    const DateTime moment(2019, 3, 1, 12, 30);
    EXPECT_EQ(SValue("2019-03-01T12:30:00Z").As<DateTime>(), moment);
    const auto local = SValue("2019-03-01T12:30:00-02:30").As<DateTimeOffset>();
    // The time stays as written, with the offset beside it. In UTC it is 12:30 + 2:30 = 15:00.
    EXPECT_EQ(local.time, moment);
    EXPECT_EQ(local.Utc(), DateTime(2019, 3, 1, 15, 0));
    EXPECT_EQ(local.ToText(), "2019-03-01T12:30:00.000-02:30");
    // Covers more than a day, a negative span and a fraction of a second, each of which must
    // survive being written and read.
    for (const TimeSpan span : {TimeSpan(50, 3, 4), -TimeSpan(1, 2, 3), TimeSpan::FromMilliseconds(1500)})
        EXPECT_EQ(SValue(span.ToText()).As<TimeSpan>(), span);
    EXPECT_THROW(SValue("1:2").As<TimeSpan>(), InvalidCastException);
    const std::string guid = "00112233-4455-6677-8899-aabbccddeeff";
    EXPECT_EQ(SValue(guid).As<Guid>().ToText(), guid);
    // The first three groups of the text are stored with their lowest byte first: 33 22 11 00 is
    // read as 00112233. The remaining bytes keep their order. The zero byte is added separately
    // because a literal would end there.
    EXPECT_EQ(SValue(Bytes{"\x33\x22\x11" + std::string(1, '\0') + "\x55\x44\x77\x66\x88\x99\xaa\xbb\xcc\xdd\xee\xff"})
                  .As<Guid>()
                  .ToText(),
              guid);

    EXPECT_EQ(SValue(2.345).Formatted("0.0"), "2.3");
    // Names of enumerators are matched without regard to case.
    EXPECT_EQ(SValue("red").ToObject<Suit>(), Suit::Red);
    EXPECT_EQ(SValue("red").ToObject<std::optional<Suit>>(), Suit::Red);
    EXPECT_FALSE(none.ToObject<std::optional<Suit>>());
    // Two to the power of 40 is beyond the range of the enumeration's int.
    EXPECT_THROW(SValue(int64_t{1} << 40).ToObject<Suit>(), InvalidCastException);
    EXPECT_EQ(SValue(Suit::Red).ToObject<Suit>(), Suit::Red);
    EXPECT_EQ(ErrorOf([] { SValue("purple").ToObject<Suit>(); }), "Could not convert 'purple' to Suit.");
    EXPECT_THROW(Hold(Value(Make<Card>())), ArgumentException);
}

TEST(JsonDocumentTest, ValuesCompareWithinTheirKind) {
    const auto equals = [](auto a, auto b) { return SValue(a).Equals(SValue(b)); };
    // Fractions are compared with a small tolerance, which covers the rounding in 0.1 + 0.2 but
    // not a difference of 0.0000001. A whole number and a fraction are different kinds and so are
    // unequal even at 3.
    EXPECT_TRUE(equals(0.1 + 0.2, 0.3));
    EXPECT_FALSE(equals(1.0, 1.0000001));
    EXPECT_FALSE(equals(3, 3.0));
    EXPECT_TRUE(equals(nullptr, nullptr));
    // In each pair the first value is the lower one. Signed and unsigned numbers are compared by
    // their value, texts by their character codes, so that B comes before a. Bytes are compared by
    // length first, then as unsigned numbers. NaN comes before other numbers.
    const std::pair<SHeld, SHeld> rising[] = {
        {int64_t{1}, UINT64_MAX},
        {std::string("B"), std::string("a")},
        {Bytes{"zz"}, Bytes{"aaa"}},
        {Bytes{"a\x7f"}, Bytes{"a\x80"}},
        {false, true},
        {std::nan(""), -1.0},
        {DateTime(2018, 1, 1), DateTime(2019, 1, 1)},
    };
    for (const auto& [low, high] : rising) {
        EXPECT_LT(SValue(low).CompareTo(SValue(high)), 0);
        EXPECT_GT(SValue(high).CompareTo(SValue(low)), 0);
        EXPECT_EQ(SValue(low).CompareTo(SValue(low)), 0);
    }
    EXPECT_THROW(SValue(Guid()).CompareTo(SValue(true)), ArgumentException);
}

TEST(JsonDocumentTest, TextsAreLoaded) {
    // A repeated name takes the last value but keeps its first place.
    EXPECT_EQ(Compact(Load(R"({"a": 1, "b": [true, {"c": null}], "a": 2.5})")), R"({"a":2.5,"b":[true,{"c":null}]})");
    const auto array = Load("[ /* one */ 1, // two\n 2]").As<SArray>();
    // The two comments count as items beside the two numbers.
    ASSERT_EQ(array->Count(), 4);
    EXPECT_EQ(array->GetItem(0)->As<std::string>(), " one ");
    EXPECT_EQ(array->GetItem(3)->LineNumber(), 2);
    EXPECT_EQ(Load(R"({"a": /* gone */ 1})").As<SObject>()->Count(), 1);
    // This is above the signed 64-bit range, so it must be held as an unsigned number.
    EXPECT_EQ(Load("[18446744073709551615]").As<SArray>()->GetItem(0)->As<uint64_t>(), UINT64_MAX);

    JsonTextReader commented("/* first */ [1]");
    EXPECT_EQ(SArray::Load(commented)->Count(), 1);
    // Only the start of each message is compared. The position is that of the last character read:
    // the third text breaks off after 12 characters, and the number that is one too big ends at
    // character 21.
    const std::pair<const char*, const char*> faults[] = {
        {"", "Error reading SArray from JsonReader. Path ''"},
        {"{}", "Error reading SArray from JsonReader. Current JsonReader item is not an array: StartObject Path ''"},
        {"[1, {\"a\": [5", "Unexpected end of content while loading SArray. Path '[1].a[0]', line 1, position 12."},
        {"[", "Error reading SArray from JsonReader. Path '[0]'"},
        {"[1, }", "line 1:5: Invalid token '125' in input string"},
        {"[18446744073709551616]", "The whole number is too big. Path '[0]', line 1, position 21."},
    };
    for (const auto& [json, fault] : faults) {
        JsonTextReader reader(json);
        const std::string told = ErrorOf([&] { SArray::Load(reader); });
        EXPECT_TRUE(told.starts_with(fault)) << told;
    }
}

TEST(JsonDocumentTest, ADocumentPlaysBackAsItsText) {
    const auto root = Make<SArray>(std::vector{Load(R"({"a": true, "b": [], "c": {"d": "x"}})")});
    // Gives the object a neighbour. A reader that starts at the object must stop at its end and
    // not go on to this text.
    root->Add("behind");
    STokenReader reader(root->First());
    std::string tokens;
    while (reader.Read()) tokens += std::string(NameOf(reader.TokenType())) + " ";
    EXPECT_EQ(tokens, "StartObject PropertyName Boolean PropertyName StartArray EndArray PropertyName StartObject "
                      "PropertyName String EndObject EndObject ");
    EXPECT_FALSE(reader.Read());
    STokenReader again(root);
    EXPECT_EQ(Compact(SToken::Load(again)), Compact(root));
    STokenReader alone(Make<SValue>(5));
    EXPECT_EQ(alone.ReadAs<int32_t>(), 5);
    EXPECT_FALSE(alone.Read());
    STokenReader wrong(root);
    // The first token is the start of an array, which is no number.
    EXPECT_THROW(wrong.ReadAs<int32_t>(), JsonException);

    const auto hollow = Make<SObject>();
    // A property whose value is only a comment is replayed as null. The 1 behind it shows that the
    // reader finds its way on afterwards.
    hollow->Add(Make<SProperty>("a", SValue::CreateComment("no value")));
    const auto outer = Make<SArray>(std::vector<Ptr<SToken>>{hollow, Make<SValue>(1)});
    STokenReader replay(outer);
    EXPECT_EQ(Compact(SToken::Load(replay)), R"([{"a":null},1])");
}

class Shouting final : public SConverter {
public:
    // Accepts only texts, since std::get in WriteJson would throw for another kind.
    bool CanConvert(const SHeld& value) const override { return std::holds_alternative<std::string>(value); }
    void WriteJson(JsonWriter& writer, const SHeld& value) const override {
        writer.Write(std::get<std::string>(value) + "!");
    }
};

TEST(JsonDocumentTest, EveryKindIsWritten) {
    const auto array = Make<SArray>(std::vector<int>{1, 2});
    // The default is the indented form, with two spaces for each level.
    EXPECT_EQ(array->ToString(), "[\n  1,\n  2\n]");
    array->ClearItems();
    EXPECT_EQ(array->ToString(), "[]");
    array->Add(Make<SValue>(STokenType::Raw, Hold("{raw}")));
    // The end mark inside the comment is written with a space. Otherwise the comment would end
    // early and the rest would spoil the text.
    array->Add(SValue::CreateComment("a */ b"));
    array->Add(SValue::CreateUndefined());
    array->Add(Bytes{"abc"});
    array->Add(TimeSpan(1, 2, 3));
    array->Add(DateTime(2019, 3, 1));
    const auto date = Make<SConstructor>("Date");
    date->Add(std::vector<double>{1, 0.5});
    array->Add(date);
    array->Add("x");
    const Shouting shouting;
    // Holds plain pointers, so the converter has to outlive the call to ToString.
    const SConverter* converters[] = {&shouting};
    EXPECT_EQ(Compact(array),
              R"([{raw}/*a * / b*/,undefined,"YWJj","01:02:03","2019-03-01T00:00:00.000Z",new Date(1.0,0.5),"x"])");
    EXPECT_EQ(array->Last()->ToString(Formatting::None, converters), "\"x!\"");
    // The document can hold this number, but writing it fails because it is above the signed
    // 64-bit range.
    array->Add(UINT64_MAX);
    EXPECT_THROW(Compact(array), InvalidCastException);
}

TEST(JsonDocumentTest, AnythingIsSerialized) {
    EXPECT_EQ(JSON::Serialize(std::vector<std::string>{"u1", "u2"}), R"(["u1","u2"])");
    // The optional second argument asks for the indented form, here with one space for each level,
    // where ToString uses two.
    EXPECT_EQ(JSON::Serialize(std::vector<std::string>()), "[]");
    EXPECT_EQ(JSON::Serialize(OrderedMap<std::string, std::vector<int>>{{"a", {1, 2}}}, true),
              "{\n \"a\": [\n  1,\n  2\n ]\n}");
    EXPECT_EQ(JSON::Serialize(Make<SArray>(std::vector<int>{1, 2})), "[1,2]");
    Card card;
    card.name = "ace";
    card.more = Load(R"({"b": [1]})");
    const std::string json = JSON::Serialize(card);
    EXPECT_EQ(json, R"({"name":"ace","more":{"b":[1]}})");
    // The free part of the record must come back as a token tree with the same content.
    EXPECT_EQ(Compact(JsonMapper::ToObject<Card>(json)->more.As<SToken>()), R"({"b":[1]})");
}

}  // namespace
}  // namespace Diza
