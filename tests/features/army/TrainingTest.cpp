#include "engine/ui/UIPanel.h"
#include "features/army/inventory/InventoryScreenView.h"
#include "features/army/potions/ConsumablesPopupWidget.h"
#include "features/army/training/TrainingCardGridWidget.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/economy/ISupplyController.h"
#include "model/GameModel.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "support/game/PlayedGame.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

namespace {

/// A player of level 7. The guards lack the card "damage" for their second set.
class TrainingTest : public testing::Test {
protected:
    void Begin(std::string_view changes, const std::string& button) {
        game.Play(R"(state DailyLoginRewards
                     tap Collect
                     state WorldMap
                     step 2
                     set regiments.GUA_1.upgradeSetStates.GuardianSet2.state "open"
                     set regiments.GUA_1.upgradeSetStates.GuardianSet2.upgrades.1.state "open")");
        game.Play(changes);
        game.Play("restart \n state WorldMap \n step 2 \n tap " + button + "\n step 1");
    }
    /// Opens the potions for the cavalry, which is two ranks below the player.
    void OpenPotions() {
        Begin(R"(set regiments.LCAV_1.level 5
                 set regiments.LCAV_1.xp 450
                 set inventory.consumables.0.amount 10
                 set regiments.GUA_1.upgradeSetStates.GuardianSet2.upgrades.1.state "disabled")",
              "Nav_Map_Button");
        MetaGameInstaller::Resolve<IUIExecutor>().OpenDrillSergeantWithUnit(
            MetaGameInstaller::Resolve<IViewPresenter>().GetRegiment("LCAV_1"));
        game.Play("state DrillSergeant \n tap ActiveButtonPotion \n wait Consume_Button");
    }
    static bool IsOpen() { return engine::FindComponent<ConsumablesPopupWidget>(); }
    static engine::UIButton& Button(const char* name) {
        return *engine::SceneObject::Find(name)->Get<engine::UIButton>();
    }
    static bool IsLit(const std::string& card) {
        return engine::SceneObject::Find("TrainingCardPortraitWidget_" + card + "/_selectedState");
    }

    PlayedGame game{"map"};
};

}  // namespace

TEST_F(TrainingTest, AcceptingTheSetsRewardClaimsItAtOnceAndOnlyOnce) {
    Begin(R"(set regiments.GUA_1.upgradeSetStates.GuardianSet2.upgrades.1.state "finished")", "Nav_DrillSgt_Button");
    game.Play("tap ClaimSet \n tap AcceptButton \n step 0.5");
    EXPECT_EQ(game.Server().Count("FinishRegimentUpgradeSet"), 1);
    game.Play("step 4 \n gone ClaimSet \n agree");
    EXPECT_EQ(game.Server().Count("FinishRegimentUpgradeSet"), 1);
}

TEST_F(TrainingTest, AnEntryWithARegimentAndACardShowsThatRegiment) {
    game.Play("state DailyLoginRewards \n tap Collect \n state WorldMap \n step 2");
    auto& presenter = PlayedGame::Get<IViewPresenter>();
    MetaGameInstaller::Resolve<IUIExecutor>().OpenDrillSergeantWithUnitAndUpgrade(presenter.GetRegiment("ARC_1"),
                                                                                  presenter.GetUpgrade("damage"));
    game.Play("state DrillSergeant \n wait \"Lela's Archers\"");
}

TEST(TrainingList, FoldedSetsBeginAtTheTop) {
    PlayedGame game{"all"};
    game.Play("state DailyLoginRewards \n tap Collect \n state LeaderboardNewSeason \n tap CloseButton");
    game.Play("state WorldMap \n tap Nav_DrillSgt_Button \n state DrillSergeant \n step 1");
    UIScrollTableView& list =
        *engine::FindComponent<TrainingCardGridWidget>()->Object().GetInChildren<UIScrollTableView>();
    list.UpdateBounds();
    EXPECT_NEAR(list.Bounds().Max().y, list.Panel()->Window().top, 1);
}

TEST_F(TrainingTest, TheMarkOfASlotFollowsTheGold) {
    Begin(R"(set resources.gold.stock 0
             set inventory.regimentUpgrades [{"id":"damage","amount":1}])",
          "Nav_DrillSgt_Button");
    game.Play("wait TrainingCard_damage/_noGold");
    game.Get<ISupplyController>().IncreaseSupply("gold", 5000);
    game.Play("gone TrainingCard_damage/_noGold \n wait TrainingCard_damage/_applyToSelectedUnitImprovement");
}

TEST_F(TrainingTest, TheBagIsSentOnceAndItsReplyAfterClosingOnlyShowsOnTheScreenBehind) {
    OpenPotions();
    game.Play("disturb ApplyConsumableForLevel late:0.5");
    ConsumablesPopupWidget& popup = *engine::FindComponent<ConsumablesPopupWidget>();
    popup.HandleOnApplyAllNeededConsumableButtonClicked();
    EXPECT_FALSE(Button("RankUp_Button").IsClickable());
    popup.HandleOnApplyAllNeededConsumableButtonClicked();
    popup.HandleOnCloseClicked();
    EXPECT_FALSE(IsOpen());
    game.Play("step 0.4");
    EXPECT_LT(game.Get<GameModel>().User().State()->regiments.At("LCAV_1")->level, 6) << "the reply is not late";
    game.Play("step 3 \n expect regiments.LCAV_1.level 6 \n wait \"Rank 6\" \n agree");
    EXPECT_EQ(game.Server().Count("ApplyConsumableForLevel"), 1);
}

TEST_F(TrainingTest, APotionHoldsThePopupOpenUntilItIsAnsweredOrHasFailed) {
    OpenPotions();
    game.Play("disturb ApplyConsumable GameLogicException");
    const Ref popup = engine::FindComponent<ConsumablesPopupWidget>();
    popup->HandleOnApplyConsumableButtonClicked();
    EXPECT_FALSE(popup->CanCloseWithBackButton());
    game.Play("step 3");
    ASSERT_TRUE(popup);
    EXPECT_TRUE(popup->CanCloseWithBackButton());
    EXPECT_TRUE(Button("Consume_Button").IsClickable());
}

TEST_F(TrainingTest, OneRankUpAfterAnotherIsShownAndTheButtonsComeBack) {
    OpenPotions();
    game.Play(R"(tap RankUp_Button
                 wait "Rank 6"
                 step 2
                 tap RankUp_Button
                 wait "Rank 7"
                 step 2)");
    EXPECT_TRUE(Button("Consume_Button").IsClickable());
    EXPECT_FALSE(Button("RankUp_Button").IsClickable());  // the regiment has the player's level already
}

TEST_F(TrainingTest, InTheMassModeACardIsLitExactlyWhenItWillBeSold) {
    Begin(R"(set inventory.regimentUpgrades [{"id":"damage","amount":3},{"id":"critical","amount":1}])",
          "Nav_Inventory_Button");
    game.Play("tap TrainingCardPortraitWidget_damage");
    EXPECT_TRUE(IsLit("damage"));
    game.Play(R"(tap "Select Many")");
    EXPECT_FALSE(IsLit("damage"));
    game.Play(R"(tap TrainingCardPortraitWidget_damage
                 tap TrainingCardPortraitWidget_critical
                 step 0.5
                 tap TrainingCardPortraitWidget_critical)");
    EXPECT_TRUE(IsLit("damage"));
    EXPECT_FALSE(IsLit("critical"));

    const int each = Truncate(engine::FindComponent<InventoryScreenView>()
                                  ->MassSelection()
                                  .at(0)
                                  .As<IUpgradePresenter>()
                                  ->SellRewards()
                                  .at(0)
                                  ->Amount());
    const int before = std::stoi(game.Server().ValueOf("resources.gold.stock"));
    game.Play(Format(R"(wait "{0}"
                 tap TrainingCard_Sell_Button
                 tap "Yes"
                 gone TrainingCardPortraitWidget_damage
                 wait TrainingCardPortraitWidget_critical
                 expect resources.gold.stock {1})",
                     {3 * each, before + 3 * each}));
}

}  // namespace Diza
