#include "foundation/collections.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/BaseViewDataComponent.h"
#include "foundation/Fixture.h"
#include "foundation/NoAllocationTable.h"
#include "foundation/Pair.h"
#include "foundation/ReflectionHelper.h"
#include "foundation/SortingHelper.h"
#include "foundation/settings/EditorPreferenceHelper.h"
#include "support/SteppedEngine.h"

namespace Diza {
namespace {

using Names = std::vector<std::string>;
using Numbers = std::vector<int>;

TEST(NoAllocationTableTest, KeepsItsListsInStep) {
    NoAllocationTable<std::string, int> table(true, true);
    table.Add("a", 1);
    table.Add("b", 2);
    table.Add("c", 1);
    EXPECT_THROW(table.Add("b", 3), GameError);
    table.Remove("missing");
    EXPECT_EQ(table.Keys(), (Names{"a", "b", "c"}));
    table.Remove("a");
    EXPECT_EQ(table.Keys(), (Names{"b", "c"}));
    EXPECT_EQ(table.Values(), (Numbers{2, 1}));
    EXPECT_EQ(table.Item("c"), 1);
    EXPECT_THROW(table.Item("a"), GameError);
    int found = 7;
    EXPECT_FALSE(table.TryGetValue("a", found));
    EXPECT_EQ(found, 0);
    EXPECT_TRUE(table.TryGetValue("b", found) && found == 2);
    EXPECT_TRUE(table.ContainsValue(1));
    table.Clear();
    EXPECT_EQ(table.Count(), 0);
    EXPECT_TRUE(table.Keys().empty() && table.Values().empty());
}

TEST(PairTest, IsAKey) {
    OrderedMap<Pair<std::string, int>, int> units;
    units.Add({"player", 1}, 10);
    EXPECT_EQ(units.At({"player", 1}), 10);
    EXPECT_FALSE(units.Has({"player", 2}));
    EXPECT_EQ(Pair(std::string("a"), 3).GetHashCode(), std::hash<std::string>()("a") ^ 3u);
}

TEST(CollectionsTest, ShufflesByTheGivenChance) {
    Numbers list{1, 2, 3, 4};
    Numbers asked;
    ListExtensions::Shuffle(list, [&](int count) {
        asked.push_back(count);
        return 0;
    });
    EXPECT_EQ(list, (Numbers{2, 3, 4, 1}));
    EXPECT_EQ(asked, (Numbers{4, 3, 2}));
    list = {1};
    ListExtensions::Shuffle(list, [](int) -> int { throw GameError("no chance is needed"); });

    list = {1, 2, 2};
    EXPECT_TRUE(ListExtensions::Replace(
        list, [](int one) { return one == 2; }, 5));
    EXPECT_FALSE(ListExtensions::Replace(
        list, [](int one) { return one == 9; }, 5));
    EXPECT_EQ(list, (Numbers{1, 5, 2}));
    EXPECT_EQ(ArrayExtensions::IndexOf(list, 2), 2);
    EXPECT_EQ(ArrayExtensions::IndexOf(list, 3), -1);
    EXPECT_EQ(EnumerableExtensions::RandomElement(list, [](int count) { return count - 1; }), 2);
    EXPECT_THROW(EnumerableExtensions::RandomElement(Numbers(), [](int) { return 0; }), GameError);
}

struct Subset {
    explicit Subset(Names& made) : made(made) {}
    virtual ~Subset() = default;
    virtual void Install() = 0;
    Names& made;
};
struct First final : Subset {
    explicit First(Names& made) : Subset(made) { made.push_back("first"); }
    void Install() override {}
};
struct Second : Subset {
    using Subset::Subset;
};
struct Third final : Second {
    explicit Third(Names& made) : Second(made) { made.push_back("third"); }
    void Install() override {}
};

TEST(ReflectionHelperTest, MakesWhatCanBeMadeInTheOrderOfTheList) {
    using Listed = ReflectionHelper::Types<void, First, Second, std::string, Third>;
    Names made;
    EXPECT_EQ(ReflectionHelper::CreateAllInstantiatableSubTypes<Subset>(Listed(), made).size(), 2u);
    EXPECT_EQ(made, (Names{"first", "third"}));
    EXPECT_EQ(*ReflectionHelper::GetAllInstantiatableSubTypes<Second>(Listed()).at(0), typeid(Third));
    EXPECT_TRUE(ReflectionHelper::CreateInstance<Subset>(Listed(), typeid(Third), made).As<Third>());
    EXPECT_THROW(ReflectionHelper::CreateInstance<Second>(Listed(), typeid(First), made), GameError);
}

struct Presenter {
    int level = 0;
    std::string name;
    int id = 0;

    int RarityLevel() const { return level; }
    int QualityLevel() const { return level; }
    const std::string& LocalizedName() const { return name; }
    const std::string& Name() const { return name; }
    const std::string& TypeName() const { return name; }
};

TEST_F(FoundationTest, PresentersStandInTheOrderOfTheirNames) {
    std::vector<Ptr<Presenter>> presenters;
    int id = 0;
    for (const auto& [level, name] : std::vector<std::pair<int, const char*>>{
             {2, "Zange"}, {1, "zinn"}, {2, "Äxte"}, {2, "axt"}, {2, "Zange"}, {2, "Axt"}, {2, "10"}})
        presenters.push_back(Make<Presenter>(Presenter{level, name, ++id}));
    const auto idsOf = [](const std::vector<Ptr<Presenter>>& sorted) {
        Numbers ids;
        for (const auto& one : sorted) ids.push_back(one->id);
        return ids;
    };
    EXPECT_EQ(idsOf(SortingHelper::SortItems(presenters)), (Numbers{2, 7, 4, 6, 3, 1, 5}));
    EXPECT_EQ(idsOf(SortingHelper::SortUpgrades(presenters)), (Numbers{2, 7, 4, 6, 3, 1, 5}));
    EXPECT_EQ(idsOf(SortingHelper::SortResources(presenters)), (Numbers{7, 4, 6, 3, 1, 5, 2}));
    EXPECT_LT(SortingHelper::Compare("resume", "résumé"), 0);
    EXPECT_LT(SortingHelper::Compare("résumé", "resumes"), 0);
    EXPECT_EQ(SortingHelper::Compare("", ""), 0);
}

class Identities final : public Object, public IIdentityStore {
public:
    bool hasKey = false;
    bool HasKey(std::string_view) override { return hasKey; }
    void DeleteKey(std::string_view) override { hasKey = false; }
};

TEST_F(FoundationTest, DevelopersCanForgetThePlayer) {
    using engine::KeyValueStore;
    const SteppedEngine engine;
    Identities identities;
    foundation.identities = identities;
    EXPECT_EQ(EditorPreferenceHelper::BackendEndpointHost(), "");
    for (const char* url : {"https://user@play.example:8080/api", "play.example?x=1", "http://play.example"}) {
        KeyValueStore::SetText("override_backend_endpoint", url);
        EXPECT_EQ(EditorPreferenceHelper::BackendEndpointHost(), "play.example");
    }
    KeyValueStore::SetText("userId", "17");
    KeyValueStore::SetText("deviceId", "d");
    EXPECT_EQ(EditorPreferenceHelper::GetActiveUserAdmintoolUrl(), "/user/show/17");
    EditorPreferenceHelper::DeleteActiveUser();
    EXPECT_EQ(EditorPreferenceHelper::UserId(), "17");
    identities.hasKey = true;
    EditorPreferenceHelper::DeleteActiveUser();
    EXPECT_FALSE(KeyValueStore::Has("userId") || KeyValueStore::Has("deviceId") || identities.hasKey);
}

struct Row {
    Names& log;
    void Dispose() { log.push_back("disposed"); }
};
struct ItemView {
    virtual ~ItemView() = default;
};
struct RowView final : BaseViewDataComponent<Row, ItemView> {
    Names log;
    void OnContextUpdate(const Ptr<Row>& row) override { log.push_back(row ? "shown" : "empty"); }
};

TEST(BaseViewDataComponentTest, ANewContextEndsTheOldOne) {
    RowView view;
    const auto row = Make<Row>(Row{view.log});
    view.SetContext(row);
    view.SetContext(row);
    view.SetContext(nullptr);
    EXPECT_EQ(view.log, (Names{"shown", "disposed", "shown", "disposed", "empty"}));
}

}  // namespace
}  // namespace Diza
