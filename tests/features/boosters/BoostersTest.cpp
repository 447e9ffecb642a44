#include "assets/templates/UiUtils.h"
#include "engine/drawing/Layers.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "features/boosters/BoosterMediator.h"
#include "features/boosters/boosterActivators.h"
#include "meta/contracts/IBoosterService.h"
#include "support/game/Veteran.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

class Boosters : public Veteran {
protected:
    static IBoosterService& Service() { return Get<IBoosterService>(); }
    static BoosterMediator& Mediator() { return dynamic_cast<BoosterMediator&>(Get<IBoosterMediator>()); }

    void GivenScroll(const std::string& name) {
        Given({{"inventory.consumables", R"([{"id": ")" + name + R"(", "amount": 2, "itemType": "scroll"}])"}});
    }
    static std::string Running(const std::string& name, int seconds, const std::string& definition) {
        return R"({"boosterName": ")" + name + R"(", "activeConditions": [{"expiresAt": )" + In(seconds) +
               R"(}], "boosterDefinition": {"jsonClass": "ParsedBoosterDefinition", )" + definition + "}}";
    }
    /// Makes a screen as the briefing has it.
    engine::SceneObject& OpenScreen() {
        engine::SceneObject& screen = engine::SceneObject::Make("Screen", &UiUtils::TutorialRootPanel().Object());
        screen.SetLayer(engine::Layers::UI);
        screen.Transform().SetLocalPosition({0, -280, 0});
        auto& activator = screen.AddComponent<BoosterWidgetActivatorComponent>();
        activator.ParentTransform = activator.DisplacementTarget = &screen;
        activator.DisplacementXPos = 40;
        game.Play("step 0.3");
        return screen;
    }
    static BaseBoosterItemView& FirstItem(engine::SceneObject& screen) {
        return *screen.GetInChildren<BoosterView>()->Data().Items.at(0);
    }
    bool CountsDown(engine::SceneObject& screen) {
        const std::string before = FirstItem(screen).Text->Text();
        game.Play("step 2.5");
        return FirstItem(screen).Text->Text() != before;
    }
};

TEST_F(Boosters, AScrollIsUsedFromThePanelAndCountsDownAlsoAfterAReload) {
    GivenScroll("ScrollOfWisdomXS");
    engine::SceneObject& screen = OpenScreen();
    game.Play(R"(tap "Use"
                 wait "+50% experience"
                 tap "2 left"
                 gone "Scroll of Wisdom")");
    game.WaitUntil([] { return Service().AreBoostersActive(); });
    EXPECT_EQ(Service().GetBoosterFactor("ScrollOfWisdom", 1), 1.5f);
    EXPECT_EQ(FirstItem(screen).Data().Wrapper.InventoryAmount, 1);
    EXPECT_TRUE(CountsDown(screen));
    game.Play(R"(tap BoosterItemUseView/Button
                 wait "Scroll of Wisdom"
                 gone "left"
                 tap BoosterInfo/Close)");

    screen.Destroy();
    Reload();
    EXPECT_TRUE(CountsDown(OpenScreen()));
    game.Play("tap BoosterItemUseView/Button \n wait \"Scroll of Wisdom\" \n gone \"left\"");
    Pass(1800);
    game.Play("wait \"1 left\"");  // the open description offers the next scroll
    EXPECT_EQ(Service().GetBooster("ScrollOfWisdomXS", BoosterViewType::All).State, BoosterItemViewState::Use);
    EXPECT_EQ(Service().GetBoosterFactor("ScrollOfWisdom", 1), 1);
}

TEST_F(Boosters, WithoutScrollsAndBoostersTheScreenClosesTheGap) {
    Given({{"inventory.consumables", "[]"}});
    engine::SceneObject& screen = OpenScreen();
    EXPECT_FALSE(screen.GetInChildren<BoosterView>());
    EXPECT_EQ(screen.Transform().LocalPosition().x, -40);
}

TEST_F(Boosters, ALockedItemExplainsItselfAlsoAfterTheScreensWereReset) {
    game.Server().SetValue("unlocks.features", R"({"Booster": 1})");
    GivenScroll("ScrollOfWisdomXS");
    OpenScreen();
    for (int round = 0; round < 2; ++round) {
        game.Play("tap BoosterItemUseView#2/Button\n wait \"No scroll\"");
        Mediator().Dispose();
        game.Play("gone \"No scroll\"");
    }
}

TEST_F(Boosters, GlobalOnesAreListedOnlyWhileTheyRunAndFillTheirTexts) {
    const std::string factor =
        R"("boosterUpdates": [{"boosterFunctions": [{"jsonClass": "SetFactorBoosterFunction", "factor": 0.875}]}])";
    const std::string battles =
        R"("boosterPreconditions": [{"jsonClass": "BattleTypeWhitelistPrecondition", "whitelist": ["PVE", " Stronghold"]}])";
    EXPECT_THAT(Service().GetBoosters(BoosterViewType::Battle), testing::SizeIs(3));
    Given({{"boosterData.activeBoosters", "[" + Running("GlobalCraftingGold", 600, factor) + "," +
                                              Running("GlobalBattleReward", 600, battles) + "]"}});
    EXPECT_THAT(Service().GetBoosters(BoosterViewType::Battle), testing::SizeIs(5));
    EXPECT_TRUE(Service().AreGlobalBoostersActive() && Service().HasActiveForgeGoldBooster());
    EXPECT_TRUE(Service().IsBattleTypeBoosted("PVE"));
    EXPECT_FALSE(Service().IsBattleTypeBoosted("PVP"));
    EXPECT_EQ(Service().GetBoosterFactor("GlobalBattleReward", 7), 7);
    EXPECT_THAT(OpenScreen().GetInChildren<BoosterView>()->Data().Items, testing::SizeIs(3));

    Mediator().OnEntryWithArguments(nullptr);
    Mediator().Refresh();
    game.Play(R"(wait "Forging costs 12% less gold"
                 wait "Double gold: Shires, Strongholds"
                 tap BoosterActivePopupItemView/InfoButton
                 wait "the smiths work for less")");
    Mediator().OnExit(false);
    game.Play("gone BoosterInfo\n gone BoosterPopup");
}

TEST_F(Boosters, RejuvenationHealsAtOnce) {
    game.Server().SetValue("regiments.GUA_1.recoveryPerUnit", "100");
    game.Server().SetValue("regiments.GUA_1.availableAt", In(300));
    GivenScroll("ScrollOfRejuvenationXS");
    ASSERT_TRUE(View().GetRegiment("GUA_1")->IsRecovering());
    Service().ActivateBooster("ScrollOfRejuvenationXS");
    game.WaitUntil([] { return Service().HasActiveRejuvenationBooster(); });
    EXPECT_FALSE(View().GetRegiment("GUA_1")->IsRecovering());
}

}  // namespace Diza
