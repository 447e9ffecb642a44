#include "model/state/ParsedBoosterData.h"
#include "support/game/ModelStage.h"

namespace Diza {

class ModelObservers : public ModelStage {
protected:
    PathObserver a{"a"}, b{"b"};
};

TEST_F(ModelObservers, APathWithAPointHearsTheEntriesRightBelowIt) {
    User().RegisterObserverForKeyPath(a, "user.resources.");
    User().RegisterObserverForKeyPath(a, "user.resources.gold");
    User().RegisterObserverForKeyPath(a, "user.resources.gold");
    for (const char* path : {"user.resources", "user.resources.gold.stock", "user.Resources.gold",
                             "user.resources.gold", "user.resources.dust"})
        User().NotifyValueChanged(path, 1);
    EXPECT_EQ(engine.Recorded(), "a:user.resources.gold, a:user.resources.gold, a:user.resources.dust");

    User().UnRegisterObserver(a);
    User().NotifyValueChanged("user.resources.gold", 1);
    EXPECT_EQ(engine.Recorded(), "");
}

TEST_F(ModelObservers, AnAtomicChangeTellsObserverByObserverInTheOrderOfTheirFirstChange) {
    User().RegisterObserverForKeyPath(a, "x");
    User().RegisterObserverForKeyPath(b, "y");
    User().StartAtomicChange();
    User().StartAtomicChange();
    for (int value = 0; const char* path : {"y", "x", "y"}) User().NotifyValueChanged(path, ++value);
    EXPECT_EQ(engine.Recorded(), "");
    User().EndAtomicChange();
    EXPECT_EQ(engine.Recorded(), "b:y, b:y, a:x");
    EXPECT_EQ(b.last, Value(3));
}

TEST_F(ModelObservers, OneThatFailsCostsTheOthersNothingAndNothingComesTwice) {
    Load();
    a.then = [] { throw GameError("broken view"); };
    User().RegisterObserverForKeyPath(a, "user.resources");
    User().RegisterObserverForKeyPath(b, "user.player");
    EXPECT_EQ(ErrorOf([&] { Apply(R"({"resources": {}, "player": {"lvl": 1}})"); }), "broken view");
    EXPECT_EQ(engine.Recorded(), "a:user.resources, b:user.player");
    Apply(R"({"player": {"lvl": 2}})");
    EXPECT_EQ(engine.Recorded(), "b:user.player");
}

TEST_F(ModelObservers, OneMayEndOrApplyADiffWhileOthersWait) {
    Load();
    auto ending = Make<PathObserver>("ending");
    User().RegisterObserverForKeyPath(a, "user.resources");
    User().RegisterObserverForKeyPath(*ending, "user.resources");
    User().RegisterObserverForKeyPath(b, "user.player");
    a.then = [&] {
        ending = nullptr;
        Apply(R"({"player": {"lvl": 2}})");
    };
    Apply(R"({"resources": {}, "player": {"lvl": 1}})");
    EXPECT_EQ(engine.Recorded(), "a:user.resources, b:user.player, b:user.player");
}

TEST_F(ModelObservers, AStateWithoutASessionIsNotLoadedAndObserversOutliveTheSession) {
    User().RegisterObserver(a);
    User().RegisterObserverForKeyPath(b, "user.player");
    User().Load(Make<ParsedUserState>(), 2);
    EXPECT_FALSE(User().IsInitialized());
    EXPECT_EQ(User().LastNetworkPingRoundtrip(), 2);
    EXPECT_EQ(engine.Recorded(), "");

    User().Clear();
    Load();
    ASSERT_TRUE(User().GetUpgradeInventory("men"));
    const auto other = Make<ParsedUserState>();
    other->inventory = Make<ParsedInventory>();
    User().Load(other, 0);
    EXPECT_EQ(engine.Recorded(), "a:reloaded, a:reloaded");
    EXPECT_FALSE(User().GetUpgradeInventory("men"));
}

TEST_F(ModelObservers, ABoosterEndsWithItsFirstCondition) {
    Load();
    Apply(R"({"boosterData": {"activeBoosters": [
        {"boosterName": "over", "activeConditions": [{"expiresAt": 1900000000}, {"expiresAt": 1800000000}]},
        {"boosterName": "running", "activeConditions": [{"expiresAt": 1800000001}],
         "boosterEffect": {"jsonClass": "BoosterEffectDouble", "afterUpdates": 2}},
        {"boosterName": "endless"}]}})");
    const auto active = User().GetActiveBoosters();
    ASSERT_THAT(active, testing::SizeIs(2));
    EXPECT_EQ(active[0]->boosterEffect.As<BoosterEffectDouble>()->afterUpdates, 2);
    EXPECT_EQ(active[1]->boosterName, "endless");
}

}  // namespace Diza
