#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/states/IUIExecutor.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "features/army/barracks/BarracksScreenView.h"
#include "features/army/equipment/ItemEquipScreenView.h"
#include "features/army/figure/Regiment3dWidget.h"
#include "features/army/potions/ConsumablesPopupWidget.h"
#include "features/army/promotion/PromoteButtonWidget.h"
#include "features/army/promotion/RegimentPromotionScreenView.h"
#include "features/army/stats/RegimentStatsListWidget.h"
#include "features/army/stats/UnitAboutScreen.h"
#include "features/army/unlocking/UnavailableRegimentPopup.h"
#include "features/army/unlocking/UnitLockedScreen.h"
#include "features/shop/items/ShopController.h"
#include "features/shop/payment/PaymentProccessingPopup.h"
#include "features/shop/products/IShopService.h"
#include "foundation/enumerations.h"
#include "frame/composition/MetaGameInstaller.h"
#include "model/items/Slot.h"
#include "support/game/PlayedGame.h"
#include "ui/cards/cardLooks.h"
#include "ui/cards/items/ItemEquipWidget.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/table/UIScrollTableView.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

/// A player in the middle of the game, on the world map.
class BarracksTest : public testing::Test {
protected:
    BarracksTest() { game.Play("state DailyLoginRewards \n tap Collect \n state WorldMap \n step 2"); }

    void RestartWith(const std::string& lines) { game.Play(lines + "\n restart \n state WorldMap \n step 2"); }
    void Open(const std::string& id) {
        Screens().OpenBarracksWithRegiment(Unit(id));
        game.Play("state Barracks");
    }

    static IUIExecutor& Screens() { return MetaGameInstaller::Resolve<IUIExecutor>(); }
    static Ptr<IRegimentPresenter> Unit(const std::string& id) {
        return PlayedGame::Get<IViewPresenter>().GetRegiment(id);
    }
    static std::string Shown(StatType type) {
        return engine::FindComponent<RegimentStatsListWidget>()->StatWidgets().At(type)->Value->Text();
    }

    PlayedGame game{"map"};
};

}  // namespace

TEST_F(BarracksTest, APromotionEnteredDuringTheLastOnesFlightsKeepsItsOwnView) {
    RestartWith("set regiments.GUA_1.starLevel 0 \n set resources.GUA_1_token.stock 40");
    Open("GUA_1");
    game.Play("tap PromoteButton \n wait Gain1 \n key back \n state Barracks");
    const Ref first = engine::FindComponent<RegimentPromotionScreenView>();
    engine::FindComponent<BarracksScreenView>()->OnPromoteRegimentClick();
    game.Play("state PromotionRewards");
    ASSERT_TRUE(first) << "its gains have landed too soon for this test";

    game.WaitUntil([&] { return !first; });
    game.Play("wait \"Protected Flanks\" \n tap ConfirmButton \n gone Gain1 \n agree");
    EXPECT_FALSE(engine::FindComponent<RegimentPromotionScreenView>());
    for (const auto& ability : Unit("GUA_1")->Abilities()) EXPECT_FALSE(ability->IsLocked()) << ability->Id();
}

TEST_F(BarracksTest, APromotionAnsweredAfterItsScreenHasClosedShowsInTheBarracks) {
    RestartWith("set regiments.GUA_1.starLevel 0 \n set resources.GUA_1_token.stock 10");
    Open("GUA_1");
    const int soldiers = Unit("GUA_1")->RecoveredStackSize();
    game.Play("error Gateway \n disturb PromoteRegiment 503 \n tap PromoteButton \n state PromotionRewards");
    Screens().CloseState();
    game.Play("state Barracks");
    ASSERT_EQ(Unit("GUA_1")->StarLevel(), 0);

    game.Play("wait RetryButton \n tap RetryButton");
    game.WaitUntil([&] { return Unit("GUA_1")->StarLevel() == 1; });
    EXPECT_EQ(Shown(StatType::Stacksize), std::to_string(soldiers + 4));
    EXPECT_FALSE(engine::FindComponent<RegimentPromotionScreenView>());
}

TEST_F(BarracksTest, APromotionAskedForAgainBeforeItsAnswerIsPaidOnce) {
    RestartWith("set regiments.GUA_1.starLevel 0 \n set resources.GUA_1_token.stock 40");
    Open("GUA_1");
    game.Play("error Gateway \n disturb PromoteRegiment 503 \n tap PromoteButton \n state PromotionRewards");
    Screens().CloseState();
    game.Play("state Barracks");
    engine::FindComponent<BarracksScreenView>()->OnPromoteRegimentClick();
    game.Play("state PromotionRewards \n tap RetryButton \n wait Gain1 \n step 1");
    game.Play("expect regiments.GUA_1.starLevel 1 \n agree");
}

TEST_F(BarracksTest, PotionsAnsweredAfterTheirPopupHasClosedShowInTheBarracks) {
    RestartWith("set inventory.consumables.0.amount 10");
    Open("LCAV_1");
    game.Play("tap ActiveButtonPotion \n wait Consume_Button");
    ConsumablesPopupWidget& popup = *engine::FindComponent<ConsumablesPopupWidget>();
    popup.HandleOnApplyAllNeededConsumableButtonClicked();
    popup.HandleOnCloseClicked();
    game.Play("gone Consume_Button \n wait \"Rank 6\"");
}

TEST_F(BarracksTest, TheStoryThatLoadsLateShowsOnlyWhileEnteredAndForTheLatestRegiment) {
    struct SlowStory : UnitAboutScreen {
        void LoadTemplate() override {}
        void Arrive() {
            OnTemplateLoaded(
                UiUtils::ResourcesManager().Get<engine::SceneObject>(UiUtils::Templates().BARRACKS_UNITABOUT_PANEL));
        }
    };
    const auto story = Make<SlowStory>();
    story->OnEntryWithArguments(Unit("GUA_1"));
    story->OnExit(false);
    story->Arrive();
    EXPECT_FALSE(engine::FindComponent<UnitAboutScreenView>());

    story->OnEntryWithArguments(Unit("GUA_1"));
    story->OnEntryWithArguments(Unit("PIK_1"));
    story->Arrive();
    story->Arrive();
    const auto views = engine::FindComponents<UnitAboutScreenView>();
    ASSERT_THAT(views, testing::SizeIs(1));
    EXPECT_EQ(views[0]->Title->Text(), Localized(Unit("PIK_1")->Name()));
}

TEST_F(BarracksTest, TheUnlockPopupStaysDuringThePurchaseAndIsFreeAgainWhenItFails) {
    RestartWith("set resources.GUA_4_token.stock 500");
    game.Play("tap Nav_Barracks_Button \n state RegimentGridBarracks \n scroll grid_GUA_4 \n tap grid_GUA_4 \n wait "
              "Confirm_Button_Simple");
    const Ref popup = engine::FindComponent<UnavailableRegimentPopup>();
    game.Play("disturb BuyShopItem RuleViolation");
    popup->OnUnlockClicked();
    popup->OnCloseClicked();
    ASSERT_TRUE(popup);
    EXPECT_FALSE(popup->CanCloseWithBackButton());

    game.Play("wait \"Out of Step\"");
    game.WaitUntil([&] { return popup->CanCloseWithBackButton(); });
    game.WaitUntil([] { return engine::SceneObject::Find("Confirm_Button_Simple") != nullptr; });
    popup->OnCloseClicked();
    EXPECT_FALSE(popup);
}

TEST_F(BarracksTest, ItemsAreListedBestFirstComparedWhenSelectedAndEquipped) {
    std::string lines;
    for (const auto& [id, kind, level] :
         {std::tuple("a", "CommonWeapon", 1), {"b", "RareWeapon", 1}, {"c", "CommonWeapon", 3}, {"d", "RareArmor", 1}})
        lines += Format("set itemStates.{0} ", {id}) + R"({"availableAt":0,"createdAt":1,"level":)" +
                 std::to_string(level) + R"(,"itemId":")" + kind + "\"}\n";
    RestartWith(lines);
    Open("GUA_1");
    const std::string attack = Shown(StatType::AttackRating);
    std::vector<std::string> selected;
    Screens().OpenUnitItems(Unit("GUA_1"), Ptr<ISlotPresenter>(Make<SlotPresenter>(Slot::Weapon)),
                            [&](Ptr<IItemPresenter> item) { selected.push_back(item->Id()); });
    game.Play("state UnitItems \n wait \"No extra weapon yet. Choose one below.\"");

    UIScrollTableView& list = *engine::FindComponent<ItemEquipScreenView>()->ScrollView;
    ASSERT_EQ(list.CellSourceDelegate()->GetNumCells(), 3);
    const auto row = [&](int index) -> ItemEquipWidget& {
        return dynamic_cast<ItemEquipWidget&>(*list.GetCellAtIndex(index));
    };
    row(0).OnSelectClick();
    row(1).OnSelectClick();
    EXPECT_EQ(selected, (std::vector<std::string>{"b", "c"}));
    EXPECT_FALSE(row(0).BackgroundSelected->IsActive());
    EXPECT_TRUE(row(1).BackgroundSelected->IsActive());

    row(1).OnEquipClick();
    game.Play("state Barracks \n step 1 \n expect regiments.GUA_1.items [\"c\"] \n agree");
    EXPECT_EQ(Shown(StatType::AttackRating), "23") << "it was " << attack;
}

TEST_F(BarracksTest, AComparedSheetIsColouredAndCountsUpInWholeNumbers) {
    RestartWith(R"(set itemStates.a {"availableAt":0,"createdAt":1,"level":4,"itemId":"CommonWeapon"})");
    Open("GUA_1");
    RegimentStatsListWidget& list = *engine::FindComponent<RegimentStatsListWidget>();
    const auto compared = Unit("GUA_1")->CompareStatsWithItem(PlayedGame::Get<IViewPresenter>().GetItem("a"));
    list.SetStats(compared);
    EXPECT_EQ(Shown(StatType::AttackRating), "[00A014]24[-]");
    EXPECT_THAT(Shown(StatType::Armor), testing::StartsWith("[3F3934]"));
    EXPECT_TRUE(IsOnScreen(list.StatWidgets().At(StatType::CriticalChance)));
    EXPECT_FALSE(IsOnScreen(list.StatWidgets().At(StatType::LightningJumpChance)));

    list.ShowStatUpgradeAnimation(compared);
    std::vector<std::string> seen;
    for (int frame = 0; frame < 40; ++frame) {
        game.Play("step 0.02");
        if (seen.empty() || seen.back() != Shown(StatType::AttackRating)) seen.push_back(Shown(StatType::AttackRating));
    }
    EXPECT_THAT(seen, testing::ElementsAre("20", "21", "22", "23", "24"));
}

TEST_F(BarracksTest, ThePaymentPopupBlocksWhileEachProductOfTheStoreIsBought) {
    const auto buy = [](const char* product) {
        auto& shop = MetaGameInstaller::Resolve<IShopService>();
        shop.Buy(shop.GetShopProduct(product), {});
    };
    game.Play("tolerate Gateway \n disturb BuyShopItem RuleViolation");
    buy("diamonds_small");
    game.Play("tap \"Reload\" \n gone \"Reload\" \n step 2 \n state WorldMap");
    EXPECT_FALSE(engine::FindComponent<PaymentProccessingPopup>());

    for (const char* product : {"diamonds_small", "diamonds_large"}) {
        game.Play("disturb BuyShopItem 503");
        buy(product);
        game.Play("wait RetryButton");
        ASSERT_THAT(engine::FindComponents<PaymentProccessingPopup>(), testing::SizeIs(1));
        EXPECT_TRUE(PlayedGame::Get<IPopupFactory>().IsPopupActive());
        game.Play("tap RetryButton \n gone \"One Moment\" \n tap \"Splendid\" \n gone \"Splendid\"");
    }
    game.Play("agree");
}

TEST_F(BarracksTest, TheFigureFollowsTheLastRequestAndALockedRegimentHasNone) {
    Open("GUA_1");
    Regiment3dWidget& figure = *engine::FindComponent<Regiment3dWidget>();
    BarracksScreenView& view = *engine::FindComponent<BarracksScreenView>();
    const Ref first = figure.Model();
    figure.LoadRegiment(Unit("LCAV_1"), view, {});
    game.WaitUntil([&] { return figure.Model() != nullptr; });
    EXPECT_FALSE(first);
    EXPECT_THAT(figure.Model()->Name(), testing::StartsWith(Unit("LCAV_1")->PortraitIcon()));
    EXPECT_THAT(figure.Backgrounds[0]->RegimentSpawn->Children(), testing::SizeIs(1));

    figure.LoadRegiment(Unit("GUA_4"), view, [] { FAIL() << "a locked regiment has no model to wait for"; });
    EXPECT_FALSE(figure.Model());
    for (const auto& plate : figure.Baseplates) EXPECT_FALSE(plate->IsActive());
}

TEST_F(BarracksTest, ALockedRegimentIsBoughtFromItsPanel) {
    RestartWith("set resources.GUA_4_token.stock 500");
    Open("GUA_4");
    const auto screen = MetaGameInstaller::Resolve<UIStateHandlerFactory>().Services().Create<UnitLockedScreen>();
    screen->OnEntryWithArguments(Unit("GUA_4"));
    game.Play("tap Purchase");
    screen->OnExit(false);
    game.Play("wait Weapon \n expect regiments.GUA_4.starLevel 0 \n agree");
    EXPECT_TRUE(engine::FindComponent<Regiment3dWidget>()->Model());
    EXPECT_TRUE(engine::FindComponent<PromoteButtonWidget>());
}

TEST_F(BarracksTest, TheCampShowsTheRarityOfEachBorderFromItsFirstOpeningOn) {
    RestartWith("set regiments.GUA_1.level 12");
    game.Play("tap Nav_Barracks_Button \n state RegimentGridBarracks \n wait grid_GUA_1");
    const auto card = engine::SceneObject::Find("grid_GUA_1")->Get<RegimentPortraitWidget>();
    EXPECT_EQ(card->borderSprite->SpriteName(), Unit("GUA_1")->BorderIcon());
    EXPECT_EQ(card->borderSprite->Color(), RarityColor(Unit("GUA_1")->BorderRarity()));
}

}  // namespace Diza
