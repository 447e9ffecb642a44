#include "base/Generator.h"
#include "base/actions.h"
#include "base/fields.h"
#include <gtest/gtest.h>

using namespace base;

namespace {

enum class Terrain { Plain, Swamp = 7, Forest = -1 };
ENUM_NAMES(Terrain, Plain, Swamp, Forest)

struct Regiment {
    std::string id;
    short level = 1;
    std::vector<Regiment> reserves;
    FIELDS(id, level, reserves)
};

struct Named {
    std::string title;
    FIELDS(title)
};

struct Hero : Named, Regiment {
    Terrain home = Terrain::Swamp;
    FIELDS_OF(Regiment, home)
};

/// A regiment in the form that a server sends. "template" can't be the name of a C++ member.
struct SentRegiment : Regiment {
    std::string templateId;
    Ptr<const Named> look;
    ALL_FIELDS((level, "lvl"), (templateId, "template"), look)
};

struct Banner : Object {
    void Raise() { ++raised; }
    void Paint(const std::string& color) { painted = color; }
    void Scale(float by) { scale = by; }
    void Follow(Banner* other) { followed = other; }

    int raised = 0;
    std::string painted;
    float scale = 1;
    Banner* followed = nullptr;
    ACTIONS(Raise, Paint, Scale, Follow)
};

bool Call(Banner& banner, std::string_view name, const Value& value) {
    for (const Action& action : ActionsOf<Banner>())
        if (action.name == name) return action.call(&banner, value);
    throw GameError("no such action");
}

}  // namespace

TEST(Described, InheritedFieldsFollowTheOwnOnesAndPointIntoTheRightPlace) {
    Hero hero;
    hero.level = 12;
    std::vector<std::string> names;
    for (const Field& field : FieldsOf<Hero>()) {
        names.emplace_back(field.name);
        if (field.name == "level") EXPECT_EQ(ReadInt(field.kind(), field.In(&hero)), 12);
    }
    EXPECT_EQ(names, (std::vector<std::string>{"home", "id", "level", "reserves"}));
}

TEST(Described, DataMayCallAMemberOtherwise) {
    SentRegiment sent;
    const std::vector<Field>& fields = FieldsOf<SentRegiment>();
    ASSERT_EQ(fields.size(), 3u);
    EXPECT_EQ(fields[0].name, "lvl");
    EXPECT_EQ(fields[0].In(&sent), &sent.level);
    EXPECT_EQ(fields[1].name, "template");
    EXPECT_EQ(fields[1].In(&sent), &sent.templateId);
}

TEST(Described, RecordsThatAreReadOnlyAfterwardsAreFilledLikeOthers) {
    SentRegiment sent;
    const Field& look = FieldsOf<SentRegiment>()[2];
    void* made = look.kind().add(look.In(&sent), nullptr);
    static_cast<Named*>(made)->title = "Guard";
    EXPECT_EQ(sent.look->title, "Guard");

    Ptr<const Named> other;
    EXPECT_EQ(look.kind().copy(&other, look.In(&sent)), other.Get());
    EXPECT_NE(other, sent.look);
    EXPECT_EQ(other->title, "Guard");
}

TEST(Described, ListsAndNumbersAreWrittenThroughTheirKind) {
    Regiment regiment;
    const Field& reserves = FieldsOf<Regiment>()[2];
    const Kind& kind = reserves.kind();
    void* added = kind.add(reserves.In(&regiment), nullptr);
    const Field& level = kind.element().fields()[1];
    EXPECT_FALSE(WriteInt(level.kind(), level.In(added), 70000)) << "does not fit a short";
    EXPECT_TRUE(WriteInt(level.kind(), level.In(added), -3));
    EXPECT_EQ(regiment.reserves.at(0).level, -3);
}

TEST(Described, EnumerationsHaveNames) {
    EXPECT_EQ(NameOf(Terrain::Forest), "Forest");
    EXPECT_EQ(NameOf(Terrain(3)), "");
    Terrain terrain = Terrain::Plain;
    EXPECT_TRUE(Parse("Swamp", terrain));
    EXPECT_FALSE(Parse("swamp", terrain));
    EXPECT_EQ(terrain, Terrain::Swamp);
}

TEST(Described, ActionsAreInheritedAsAWhole) {
    struct Pennant : Banner {
        void Raise() { raised = 100; }  // hides the inherited action, also for content
    } pennant;
    EXPECT_EQ(ActionsOf<Pennant>().size(), ActionsOf<Banner>().size());
    EXPECT_TRUE(ActionsOf<Pennant>().front().call(&pennant, {}));
    EXPECT_EQ(pennant.raised, 100);
}

TEST(Described, ActionsTakeOnlyWhatFits) {
    Banner banner, other;
    EXPECT_TRUE(Call(banner, "Raise", "anything"));
    EXPECT_TRUE(Call(banner, "Paint", "red"));
    EXPECT_FALSE(Call(banner, "Paint", 5));
    EXPECT_TRUE(Call(banner, "Scale", 2));
    EXPECT_TRUE(Call(banner, "Follow", &other));
    EXPECT_FALSE(Call(banner, "Follow", "other"));
    EXPECT_EQ(banner.raised, 1);
    EXPECT_EQ(banner.painted, "red");
    EXPECT_EQ(banner.scale, 2);
    EXPECT_EQ(banner.followed, &other);
}

TEST(Values, AreEqualByTypeAndValue) {
    const auto record = Make<Regiment>();
    const Value list = Value::List{1, "two", record};
    const std::pair<Value, Value> equal[] = {
        {1, 1},
        {"a", std::string("a")},
        {Terrain::Swamp, Terrain::Swamp},
        {record, record},
        {{}, nullptr},
        {list, Value::List{1, "two", record}},
        {Value::Map{{"k", 2.5}}, Value::Map{{"k", 2.5}}},
    };
    for (const auto& [a, b] : equal) EXPECT_EQ(a, b);
    const std::pair<Value, Value> different[] = {
        {1, 1.0}, {1, true}, {1, int64_t(1)}, {Terrain::Swamp, 7}, {record, Make<Regiment>()}, {"", nullptr},
    };
    for (const auto& [a, b] : different) EXPECT_FALSE(a == b);
    EXPECT_THROW(Value("text").As<int>(), GameError);
}

TEST(Values, KeepRecordsAliveButNotObjectsTheyOnlyReferTo) {
    Value record = Make<Regiment>();
    EXPECT_TRUE(record.FindObject<Regiment>());
    EXPECT_FALSE(record.FindObject<Named>());
    EXPECT_TRUE(record.FindShared<Regiment>());

    Value reference;
    {
        Banner banner;
        reference = &banner;
        EXPECT_EQ(reference.FindObject<Banner>(), &banner);
        EXPECT_EQ(reference.FindObject<Object>(), &banner);
    }
    EXPECT_EQ(reference.FindObject<Banner>(), nullptr);
}

TEST(OrderedMap, KeepsTheOrderOfInsertionAtEverySize) {
    for (const int count : {5, 9, 1000}) {
        OrderedMap<std::string, int> map;
        for (int i = 0; i < count; ++i) map[std::to_string(i * 7919)] = i;
        for (int i = 0; i < count; i += 3) EXPECT_TRUE(map.Remove(std::to_string(i * 7919)));
        map.Set("7919", 100);  // keeps its position
        map.Set("0", 200);     // is added again at the end
        int before = -1;
        for (const auto& [key, value] : map) {
            const int was = key == "7919" ? 1 : key == "0" ? count : value;
            EXPECT_GT(was, before);
            before = was;
            EXPECT_EQ(map.At(key), value);
        }
        EXPECT_EQ(map.Count(), size_t(count - (count + 2) / 3 + 1));
        EXPECT_THROW(map.At("missing"), GameError);
        EXPECT_THROW(map.Add("0", 1), GameError);
    }
}

namespace {
Generator<std::string> Countdown(int from, int& made) {
    for (; from > 0; --from) {
        ++made;
        co_yield std::to_string(from);
    }
    throw GameError("lift-off");
}
}  // namespace

TEST(Generator, MakesOnlyWhatIsAskedForAndPassesItsErrorOn) {
    int made = 0;
    for (const std::string& text : Countdown(9, made))
        if (text == "7") break;
    EXPECT_EQ(made, 3);

    auto short_ = Countdown(1, made);
    EXPECT_EQ(*short_.Next(), "1");
    EXPECT_THROW(short_.Next(), GameError);
    EXPECT_EQ(short_.Next(), nullptr);
}
