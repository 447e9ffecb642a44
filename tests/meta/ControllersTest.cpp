#include "features/army/potions/ConsumablesController.h"
#include "features/briefing/brigandisland/PVSEController.h"
#include "features/briefing/expeditions/IExpeditionActions.h"
#include "features/rewards/dailylogin/IDailyLoginRewardsPresenterSource.h"
#include "features/worldmap/bosses/BossesController.h"
#include "foundation/time/ITaskScheduler.h"
#include "meta/forge/ItemFusionController.h"
#include "meta/pending/PendingActionsController.h"
#include "meta/pending/UpgradeQueue.h"
#include "meta/presenters/ICostPresenter.h"
#include "model/items/StatefulItem.h"
#include "model/player/IResourceController.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/rewardRecords.h"
#include "support/game/SentEvents.h"
#include "support/game/Veteran.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/world/IBossPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"

namespace Diza {

/// Compares the values that the client predicts with those of the server.
class MetaControllers : public Veteran {
protected:
    void GivenAWeapon() {
        Given({{"resources.gold.stock", "1000"},
               {"resources.hardCurrency.stock", "50"},
               {"itemStates.blade", R"({"itemId": "CommonWeapon", "level": 1, "availableAt": 0, "createdAt": 1})"}});
    }
    void AwaitAnswer(const char* route, int count = 1) {
        game.WaitUntil([&] { return game.Server().Count(route) == count; });
        game.Play("step 0.5");
    }
    static int Stock(const char* type) { return Get<IResourceController>().GetAvailableAmount(type); }
};

TEST_F(MetaControllers, AQueueReportsEachJobWhenItIsDueUnlessItWasRemoved) {
    struct Job : IUpgradeQueueItem {
        explicit Job(int seconds) : at(DizaTime::UtcNowUnix() + seconds) {}
        int GetAvailableAt() const override { return at; }
        int at;
    };
    UpgradeQueue<Job> queue("jobs", Get<ITaskScheduler>());
    std::string done;
    queue.OnQueuedItemCompleted = [&](const std::string& id) { done += id; };
    for (const auto& [id, seconds] : {std::pair{"late ", 60}, {"overdue ", -5}, {"removed ", 2}, {"soon ", 3}})
        queue.Add(id, Make<Job>(seconds));
    queue.Remove("removed ");
    game.Play("step 5");
    EXPECT_EQ(done, "overdue soon ");
    EXPECT_EQ(queue.Count(), 3);
}

TEST_F(MetaControllers, AnItemIsForgedOverAReloadFinishedAtOnceAndSold) {
    GivenAWeapon();
    auto& forge = Get<ItemFusionController>();
    const int price = static_cast<int>(View().GetItem("blade")->ForgingCosts().at(0)->Amount());
    forge.UpgradeItem("blade");
    AwaitAnswer("UpgradeItem");
    EXPECT_EQ(OnServer("resources.gold.stock"), 1000 - price);
    EXPECT_EQ(Stock("gold"), 1000 - price);
    Reload();
    EXPECT_TRUE(View().GetItem("blade")->IsUpgrading());
    EXPECT_EQ(View().GetItem("blade")->Level(), 1);
    game.Play("step 25");
    EXPECT_FALSE(forge.IsAnyItemUpgrading());
    EXPECT_EQ(View().GetItem("blade")->Level(), 2);

    forge.UpgradeItem("blade");
    AwaitAnswer("UpgradeItem", 2);
    const int diamonds = forge.CalculateCostForInstantFinish(*View().GetItem("blade")->Stateful());
    forge.InstantFinishUpgradeItem("blade");
    AwaitAnswer("InstantFinishUpgradeItem");
    EXPECT_EQ(View().GetItem("blade")->Level(), 3);
    EXPECT_EQ(OnServer("resources.hardCurrency.stock"), 50 - diamonds);

    const int afterSale = Stock("gold") + static_cast<int>(View().GetItem("blade")->SellRewards().at(0)->Amount());
    forge.SellItem(View().GetItem("blade")->Stateful(), 1);
    AwaitAnswer("DestroyItems");
    EXPECT_EQ(OnServer("resources.gold.stock"), afterSale);
    EXPECT_FALSE(View().GetItem("blade"));
}

TEST_F(MetaControllers, APotionLeavesTheInventoryAtOnceAndGivesItsExperience) {
    Given({{"inventory.consumables", R"([{"id": "PotionS", "amount": 2, "itemType": "consumable"}])"},
           {"regiments.GUA_1.level", "1"},
           {"regiments.GUA_1.xp", "0"}});
    bool isDone = false;
    const auto foretold =
        View().GetConsumable("PotionS", ConsumableType::All)->QueryConsumeWith(View().GetRegiment("GUA_1"));
    Get<ConsumablesController>().ApplyPotion(View().GetRegiment("GUA_1"), "PotionS", [&] { isDone = true; });
    EXPECT_EQ(View().GetConsumable("PotionS", ConsumableType::Potion)->Amount(), 1);
    game.WaitUntil([&] { return isDone; });
    EXPECT_EQ(View().GetConsumable("PotionS", ConsumableType::Potion)->Amount(), 1);
    EXPECT_EQ(View().GetRegiment("GUA_1")->CurrentXP(), 100);
    EXPECT_EQ(foretold.back().XpAfter, 100);
}

TEST_F(MetaControllers, OnlyAPotionThatBringsARankIsTrackedAsRankUp) {
    Given({{"inventory.consumables", R"([{"id": "PotionS", "amount": 3, "itemType": "consumable"}])"},
           {"regiments.GUA_1.level", "5"},
           {"regiments.GUA_1.xp", "361"}});
    SentEvents events;
    int rank = 5;
    for (size_t rankUps = 0; View().GetConsumable("PotionS", ConsumableType::Potion)->Amount() > 0;) {
        bool isDone = false;
        Get<ConsumablesController>().ApplyPotion(View().GetRegiment("GUA_1"), "PotionS", [&] { isDone = true; });
        game.WaitUntil([&] { return isDone; });
        if (View().GetRegiment("GUA_1")->Level() > std::exchange(rank, View().GetRegiment("GUA_1")->Level())) ++rankUps;
        EXPECT_EQ(events.With("xp_gained").size(), rankUps) << "at rank " << rank;
    }
    EXPECT_EQ(rank, 6);
}

TEST_F(MetaControllers, AnExpeditionRunsEndsOnTimeAndIsCollected) {
    const auto expeditions = View().GetExpeditions();
    int finished = 0;
    const auto listening = expeditions->OnExpeditionFinished().Listen([&] { ++finished; });
    View().ExpeditionActions().StartExpedition("ExpeditionShort", {"GUA_1"}, {}, {});
    AwaitAnswer("StartExpedition");
    EXPECT_EQ(expeditions->State(), ExpeditionState::Running);
    EXPECT_EQ(expeditions->Expeditions().at(1)->State(), ExpeditionState::BlockedByOtherRunningOrUnclaimed);
    EXPECT_TRUE(View().GetRegiment("GUA_1")->OnExpedition());

    Pass(100);
    EXPECT_EQ(finished, 0);
    Pass(30);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(expeditions->State(), ExpeditionState::Claimable);
    Ptr<ParsedRewardToken> loot;
    View().ExpeditionActions().CollectRewards([&](const auto& token) { loot = token; }, {});
    game.WaitUntil([&] { return static_cast<bool>(loot); });
    EXPECT_FALSE(loot->rewards.empty());
    EXPECT_EQ(expeditions->State(), ExpeditionState::Available);
    EXPECT_FALSE(View().GetRegiment("GUA_1")->OnExpedition());

    EXPECT_EQ(expeditions->Expeditions().front()->Xp(), 0) << "nobody has been chosen for the next one";
    expeditions->UpdateRegimentAndRewards(0, View().GetRegiment("GUA_1"));
    EXPECT_GT(expeditions->Expeditions().front()->Xp(), 0);
}

TEST_F(MetaControllers, AnAssaultOnTheIslandEndsWhenItsTimeIsOver) {
    const auto island = View().PVSEPresenter();
    ASSERT_EQ(island->AccessState(), PVSEAccessState::Open);
    EXPECT_TRUE(island->GetLevel(island->NumLevels() - 1)->IsLocked());
    bool isMounted = false;
    Get<PVSEController>().MountAssault(*island->GetLastUnlockedLevel(), [&] { isMounted = true; });
    game.WaitUntil([&] { return isMounted; });
    EXPECT_EQ(island->AccessState(), PVSEAccessState::Assault);

    int timeouts = 0;
    const auto listening = island->OnStateChangeTimeout().Listen([&] { ++timeouts; });
    Pass(island->StateTimer() + 1);
    EXPECT_EQ(timeouts, 1);
    EXPECT_NE(island->AccessState(), PVSEAccessState::Assault);
}

TEST_F(MetaControllers, EachDaysLoginRewardIsCollectedOnce) {
    Pass(86400);
    Reload();
    auto& calendar = View().DailyLoginRewardsPresenterSource();
    EXPECT_GE(calendar.GetLoginRewardsForThisMonth().Count(), 28u);
    for (const int day : {1, 2}) {  // yesterday's still waits
        EXPECT_TRUE(calendar.CreatePopupOperationIfPendingRewardsOtherwiseNull());
        View().CollectDailyLoginReward();
        game.WaitUntil([&] { return OnServer("loginRewards.lastRewardedDay") == day; });
        game.Play("step 0.5");
    }
    EXPECT_FALSE(calendar.CreatePopupOperationIfPendingRewardsOtherwiseNull());
}

TEST_F(MetaControllers, ABeatenBossReturnsAtItsTime) {
    const auto& [bossId, boss] = *Player().transientState->bosses.begin();
    const std::string shireId = boss->shireId;
    Given({{"bosses." + bossId, R"({"wins": 1, "lastVictoryAt": )" + In(-100) + R"(, "nextSpawn": )" + In(100) + "}"}});
    EXPECT_TRUE(View().GetBossForShire(shireId)->IsRecovering());
    game.Play("step 1");
    int returns = 0;
    const auto listening = Get<BossesController>().OnStateChangeTimeout.Listen([&] { ++returns; });
    Pass(100);
    EXPECT_EQ(returns, 1);
    EXPECT_TRUE(View().GetBossForShire(shireId)->IsActive());
}

}  // namespace Diza
