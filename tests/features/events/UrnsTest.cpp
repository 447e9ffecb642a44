#include "battle/runner/BattleRunner.h"
#include "battle/runner/replay/ReplayRecorder.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "engine/container/SignalBus.h"
#include "engine/script/SeenScreen.h"
#include "features/events/lottery/lotterySignals.h"
#include "features/events/urns/ZerudEventMediator.h"
#include "features/events/urns/battle/ZerudEventAbilityConfig.h"
#include "meta/economy/ResourceController.h"
#include "model/config/lotteryRecords.h"
#include "model/items/ItemsController.h"
#include "model/signals/eventSignals.h"
#include "rules/abilities/spells/PullOfTheGraveAbility.h"
#include "rules/logic/units/BaseUnit.h"
#include "support/game/PlayedGame.h"
#include "ui/kit/SemaphoreManager.h"

namespace Diza {
namespace {

class Urns : public testing::Test {
protected:
    Urns() {
        game.Play("clock 691200\n restart\n state DailyLoginRewards\n tap Collect\n state LeaderboardNewSeason\n tap "
                  "CloseButton");
        game.Play("state WorldMap\n set resources.zerud_event_currency.stock 200");
    }

    void OpenScreen() { game.Play("tap Project_EventRunning\n state ZerudEvent\n wait Collect\n tap Collect"); }
    int SupportersAt(const std::string& shireId) {
        game.Play("battle " + shireId + "\n state Battle\n deploy\n turn");
        int supporters = 0;
        for (const auto unit : engine::FindComponent<BattleRunnerView>()->BattleRunner().AllActiveUnits())
            supporters += unit->Spawner() == unit && unit->FindAbility<BattleLogic::PullOfTheGraveAbility>();
        return supporters;
    }
    static ZerudEventView& View() { return *engine::FindComponent<ZerudEventView>(); }
    static bool IsBusy() { return PlayedGame::Get<SemaphoreManager>().IsActive(5); }
    static bool IsRefreshOff() { return PlayedGame::Get<SemaphoreManager>().IsActive(5, 2); }
    static bool AreResourcesFrozen() { return PlayedGame::Get<ResourceController>().PausedResourceNotifications(); }
    template <class Signal>
    static void Fire(const Signal& signal) {
        PlayedGame::Get<engine::SignalBus>().Fire(signal);
    }

    PlayedGame game{"all"};
};

TEST_F(Urns, AReplyAfterTheAnimationStillShowsItsRewards) {
    OpenScreen();
    EXPECT_TRUE(IsRefreshOff());
    View().OnSpin.Raise(0);
    View().OnSpinFinished.Raise();
    EXPECT_TRUE(IsBusy());
    EXPECT_TRUE(AreResourcesFrozen());

    game.Play("wait Collect\n tap Collect");
    EXPECT_FALSE(IsBusy() || IsRefreshOff() || AreResourcesFrozen());
}

TEST_F(Urns, TheNavigationBarHidesNothingOfWhatAnUrnCosts) {
    game.Play("set player.name \"Mira\"\n set player.allianceId \"oath\"\n restart\n state WorldMap\n wait "
              "Nav_Chat_Button");
    OpenScreen();
    game.Play("step 3\n tap Body\n step 0.6");
    const engine::SeenScreen screen;
    EXPECT_TRUE(std::ranges::any_of(screen.Texts(), [](const auto* text) { return text->label->Text() == "-10"; }));
}

TEST_F(Urns, LeavingWhileAnUrnOpensLeavesNothingBusyOrFrozen) {
    OpenScreen();
    const std::function<void()> exits[] = {[] { View().OnClose.Raise(); },
                                           [] { Fire(EventEndSignal{DavorudadEventType::zerudEvent20}); }};
    int urn = 0;
    for (const auto& leave : exits) {
        game.Play("tap ZerudUrnWidget" + std::to_string(++urn) + "/Body");
        ASSERT_TRUE(IsBusy() && AreResourcesFrozen());
        leave();
        game.Play("gone ZerudEventView");
        EXPECT_FALSE(IsBusy() || IsRefreshOff() || AreResourcesFrozen());
        game.Play("step 2\n leave\n tap Project_EventRunning\n state ZerudEvent");  // the map shows the rewards
    }
    game.Play("tap ZerudUrnWidget3/Body\n wait Collect\n tap Collect\n agree");
    game.Play("expect resources.zerud_event_currency.stock 180");
}

TEST_F(Urns, AnItemReachesTheInventoryThoughItsPopupIsNeverSeen) {
    const auto items = [] { return PlayedGame::Get<ItemsController>().InventoryItems().size(); };
    const size_t before = items();
    OpenScreen();
    for (int urn = 1; urn <= 6; ++urn) {
        game.Play("tap ZerudUrnWidget" + std::to_string(urn) + "/Body\n key back\n gone ZerudEventView");
        game.Play("step 2\n leave\n tap Project_EventRunning\n state ZerudEvent");  // the map shows the rewards
    }
    EXPECT_EQ(items(), before + 1);
}

TEST_F(Urns, AMapWithoutRewardsFreesTheButtons) {
    OpenScreen();
    game.Play("restart\n state WorldMap\n tap Project_EventRunning\n state ZerudEvent");  // no popup was shown yet
    ParsedProgressMapState& map = *PlayedGame::Get<ZerudEventService>().GetData()->progressMap;
    map.step = 7;
    Fire(WheelRefetched{});
    map.step = 0;
    Fire(OnGetUrnReward{.Amount = 1, .CurrentStep = 7});
    ASSERT_TRUE(IsBusy());
    game.WaitUntil([] { return !IsBusy(); });
}

TEST_F(Urns, TheAutomaticResetWaitsForTheMapsReward) {
    OpenScreen();
    for (int urn = 1; urn <= 6; ++urn)
        game.Play("tap ZerudUrnWidget" + std::to_string(urn) + "/Body\n wait Collect\n tap Collect");
    game.Play("wait Collect");
    EXPECT_EQ(game.Server().Count("FreeResetWheel"), 0);

    game.Play("tap Collect");
    game.WaitUntil(IsRefreshOff);
    EXPECT_EQ(game.Server().Count("FreeResetWheel"), 1);
}

TEST_F(Urns, ThePyramidsBattlesGetTheSupportUnitAndCanBeReplayed) {
    game.Play("record");
    EXPECT_EQ(SupportersAt("C01_E002"), 1);
    game.Play("fight\n wait VictoryButton\n tap VictoryButton\n wait BuyOffer\n replay Reproduce.battle\n step 10");
    ReplayRecorder::Folder.reset();
}

TEST_F(Urns, OtherBattlesGetNoSupportUnit) { EXPECT_EQ(SupportersAt("C01_S181"), 0); }

TEST(SupportUnit, GrowsWithTheArmy) {
    ZerudEventAbilityConfig config;
    for (const auto& [id, level] : {std::pair{"A", 1}, {"", 9}, {"B", 2}, {"C", 3}, {"Unused", 0}, {"D", 4}, {"E", 5}})
        config.SpawnDefinitions.push_back({{id, level}});
    for (const auto& [stars, id] : {std::pair{1, "C"}, {3, "D"}, {5, "E"}, {9, "E"}})
        EXPECT_EQ(config.DefinitionFor(stars).RegimentId, id) << stars;

    config.MinimumStackSize = 2;
    config.MaximumStackSize = 6;
    config.RegimentOverrideConfigs = {{.RegimentId = "C", .BaseArmyScore = 500}};
    for (const auto& [score, soldiers] : {std::pair{1234.5f, 3}, {10.0f, 2}, {9000.0f, 6}})
        EXPECT_EQ(config.StackSizeOf("C", score), soldiers) << score;
    EXPECT_EQ(config.StackSizeOf("D", 9000), 2);
}

}  // namespace
}  // namespace Diza
