#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/input/UICamera.h"
#include "engine/script/SeenScreen.h"
#include "features/navigation/NavigationRootScreenView.h"
#include "flow/GameFlowManager.h"
#include "frame/composition/MainGameInstaller.h"
#include "meta/economy/ResourceController.h"
#include "meta/metaGameSignals.h"
#include "model/GameModel.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/playerRequests.h"
#include "support/game/FramedGame.h"
#include "ui/input/InputBlockerService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"

namespace Diza {

namespace {

class Navigation : public FramedGame {};

TEST_F(Navigation, TheBarOpensScreensAndTheBackKeyClosesWhatIsInFront) {
    const auto& view = NavigationRootScreenView::instance;
    game.WaitUntil(
        [&] { return view->Resource2->ValueLabel->Text() == game.Server().ValueOf("resources.gold.stock"); });
    EXPECT_TRUE(view->WorldMapButton->IsSelected());
    game.Play("check\n tap Nav_Barracks_Button\n state RegimentGridBarracks");
    EXPECT_TRUE(view->BarracksButton->IsSelected());
    EXPECT_FALSE(view->WorldMapButton->IsSelected());

    game.Play("tap Nav_Inventory_Button\n state Inventory\n tap SettingsButton\n wait SettingsScreenView");
    game.Play("key back\n gone SettingsScreenView\n state Inventory\n key back\n step 0.5");
    EXPECT_EQ(Screens().CurrentState(), State::WorldMap);
    game.Play("key back\n wait AppExitPopup\n key back\n gone AppExitPopup");
}

TEST_F(Navigation, TheBackKeyClosesNothingThatThePlayerCannotHaveSeenYet) {
    const std::pair<const char*, const char*> windows[] = {{"tap SettingsButton", "SettingsScreenView"},
                                                           {"key back", "AppExitPopup"}};
    for (const auto& [way, window] : windows) {
        SCOPED_TRACE(window);
        for (int time = 0; time < 2; ++time)  // it may be the same object again
            game.Play(
                Format("{0}\n wait {1}\n key back early\n step 1\n wait {1}\n key back\n gone {1}", {way, window}));
    }
    game.Play("tap Nav_Inventory_Button\n state Inventory\n step 1\n tap SettingsButton\n wait SettingsScreenView");
    game.Play("key back\n gone SettingsScreenView\n key back early\n step 0.5");
    EXPECT_EQ(Screens().CurrentState(), State::WorldMap) << "he had seen the screen before the popup covered it";
}

TEST_F(Navigation, AGainIsShownBelowItsCounterButNotOverAScreenThatCoversThis) {
    const auto showsGain = [] {
        const engine::SeenScreen screen;
        return std::ranges::any_of(screen.Texts(), [](const auto* text) { return text->label->Text() == "+700"; });
    };
    game.Play("set resources.gold.stock 10000\n news\n step 4\n set resources.gold.stock 10700\n news\n step 0.8");
    EXPECT_TRUE(showsGain());
    game.Play("step 4\n visit C01_S141\n state Expeditions\n step 1");
    game.Play("set resources.gold.stock 11400\n news\n step 0.8");
    EXPECT_FALSE(showsGain());
}

TEST_F(Navigation, WhoLeavesThePageInALongFrameBuysNothingAndWhoBuysSeesIt) {
    const auto tapBoth = [&](const char* first, const char* second) {
        game.Play("visit C01_T001\n state Harbour\n step 1");
        for (const char* name : {first, second}) engine::Touches::Tap(*engine::SeenScreen::Named(name).at(0));
        game.Play("step 1");
        return Screens().CurrentState();
    };
    const std::string gold = game.Server().ValueOf("resources.gold.stock");
    EXPECT_EQ(tapBoth("Back", "Buy_MerchantShip_5Times"), State::WorldMap);
    EXPECT_EQ(game.Server().ValueOf("resources.gold.stock"), gold);
    EXPECT_EQ(tapBoth("Buy_MerchantShip_5Times", "Back"), State::GatchaRewards);
}

TEST_F(Navigation, EachTabOpensItsScreenFromEveryOtherScreen) {
    const std::pair<const char*, const char*> tabs[] = {{"Nav_Barracks_Button", "RegimentGridBarracks"},
                                                        {"Nav_DrillSgt_Button", "DrillSergeant"},
                                                        {"Nav_Forge_Button", "ForgeOverview"},
                                                        {"Nav_Inventory_Button", "Inventory"},
                                                        {"Nav_Leaderboard_Button", "Leaderboard"}};
    const auto tap = [&](const auto& tab) { game.Play(Format("tap {0}\n state {1}", {tab.first, tab.second})); };
    for (const auto& from : tabs)
        for (const auto& to : tabs) {
            if (from == to) continue;
            game.Play("tap Nav_Map_Button\n screen WorldMap");
            tap(from);
            tap(to);
        }
    Screens().OpenChat(0);
    game.Play("state Chat");
    tap(tabs[2]);
    game.Play("tap Weapon\n state ForgeOverlay");
    tap(tabs[2]);
}

TEST_F(Navigation, AButtonThatOnlyOpensAScreenClosesItAtTheNextTap) {
    auto& manager = UiUtils::ResourcesManager();
    const auto bar = manager.Load<NavigationRootScreenView>(UiUtils::Templates().NAVIGATIONROOT_PANEL);
    bar->InventoryButton->Opens = State::Inventory;
    ShowFrame();
    NavigationRootScreenView::instance->OnInventoryButtonPressedAction = {};
    game.Play("tap Nav_Inventory_Button\n screen Inventory\n tap Nav_Inventory_Button\n screen WorldMap");
}

TEST_F(Navigation, AResumeReturnsToTheMapExceptFromTheArmy) {
    const std::pair<const char*, State> cases[] = {{"Nav_Inventory_Button", State::WorldMap},
                                                   {"Nav_Barracks_Button", State::RegimentGridBarracks}};
    for (const auto& [button, state] : cases) {
        game.Play(std::string("tap ") + button + "\n step 0.5");
        game.Pause();
        game.ResumeAfter(1);
        game.Play("step 1");
        EXPECT_EQ(Screens().CurrentState(), state);
    }
}

TEST_F(Navigation, AResumeLeavesARewardOpenThatWasStillOpening) {
    Screens().NavBarDailyLoginRewardsButtonPressed();
    EXPECT_EQ(Screens().CurrentState(), State::WorldMap);
    game.Pause();
    game.ResumeAfter(1);
    game.Play("step 1");
    EXPECT_EQ(Screens().CurrentState(), State::DailyLoginRewards);
}

TEST_F(Navigation, AReloadUnderAPopupAndARequestLeavesOneFrameThatTakesTaps) {
    Screens().OpenNavigationRoot();
    Screens().OpenWorldMap();
    EXPECT_EQ(NavigationRootScreenView::instance->BarracksButton->OnOpenMenu.Count(), 1u);
    const auto countHandlers = [&] { return game.Get<engine::SignalBus>().CountHandlers(); };
    const size_t handlers = countHandlers();

    game.Play("tap Nav_Barracks_Button");
    Popups().ShowPaymentFailedPopup("No Deal", "Sorry.", false);
    MainGameInstaller::Resolve<INetworkPopupSender>().SendWithDiff(
        Make<Network::SwitchLocale>(IdentityPreferences::UserId(), "en"), game.Get<GameModel>());
    game.WaitUntil([&] { return game.Get<IInputBlockerService>().IsInputBlocked(); });
    EXPECT_THAT(engine::UICamera::EventCameras(), testing::IsEmpty());
    GameFlowManager::Instance()->ReloadMetaGame();
    ShowFrame();

    game.WaitUntil([&] { return !game.Get<IInputBlockerService>().IsInputBlocked(); });
    EXPECT_FALSE(Popups().IsPopupActive());
    EXPECT_EQ(countHandlers(), handlers);
    game.Play("tap Nav_Barracks_Button\n state RegimentGridBarracks");
}

TEST_F(Navigation, ACounterIsExactHoweverMuchThePlayerHas) {
    game.Play("set resources.gold.stock 20000003");
    game.Pause();
    game.ResumeAfter(1);
    game.Play("wait \"20000003\"");
}

TEST_F(Navigation, ATooltipClosesAtASecondTapOrATapElsewhere) {
    game.Play("tap levelWidget\n wait LevelTooltip\n check\n step 0.5\n tap levelWidget\n gone LevelTooltip");
    game.Play("tap levelWidget\n wait LevelTooltip\n tap Nav_Map_Button\n gone LevelTooltip");
}

TEST_F(Navigation, AnAutoFitTooltipOpensTowardsTheRoomOnTheScreen) {
    const auto tooltips = MainGameInstaller::Resolve<Ptr<IAutoFitTooltipManager>>();
    const auto& view = NavigationRootScreenView::instance;
    for (const engine::Component* anchor : {static_cast<engine::Component*>(view->levelWidget.Get()),
                                            static_cast<engine::Component*>(view->WorldMapButton.Get())}) {
        tooltips->CreateTooltip<std::string, PlainTextTooltipWidget>("A hint", anchor->Transform());
        game.Play("step 0.1");
        const auto shown = engine::FindComponents<PlainTextTooltipWidget>();
        ASSERT_THAT(shown, testing::SizeIs(1));
        EXPECT_LT(std::abs(shown[0]->textLabel->WorldCenter().y), std::abs(anchor->Transform().Position().y))
            << anchor->Name();
    }
    game.Play("tap Resource_Dust\n wait \"Left over\"\n step 0.6");
    game.Play("wait \"" + view->Resource2->ValueLabel->Text() + "\"");  // the counters stay in sight
}

TEST_F(Navigation, ANewLanguageIsDownloadedOnceAndKeptOnTheDevice) {
    game.Play("tap SettingsButton\n tap ChangeLanguageButton\n tap \"English\"\n step 0.5\n gone Confirm");
    game.Play("tap \"Deutsch\"\n check\n tap Confirm\n expect settings.matchedLocale de");
    game.WaitUntil([] { return Localized("nav_barracks") == "Kaserne"; });
    ShowFrame();
    game.Play("wait \"Kaserne\"\n check");
    EXPECT_EQ(Localized("orc_boss1_title"), "Grubak") << "English fills the gaps";
    EXPECT_EQ(StringUtils::TransformSecondsIntoTimeString2(86400), "1T");

    game.Play("restart");
    ShowFrame();
    game.Play("wait \"Kaserne\"");
    EXPECT_EQ(game.Server().Count("texts"), 1);
}

}  // namespace

}  // namespace Diza
