#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/SceneSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/runner/scene/BattleLoader.h"
#include "engine/drawing/Layers.h"
#include "engine/input/UICamera.h"
#include "engine/services/StandIns.h"
#include "engine/storage/Folders.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/storage/files.h"
#include "flow/ExceptionScreenHandler.h"
#include "flow/GameFlowManager.h"
#include "flow/loadingscreen/LoadingScreenPanel.h"
#include "flow/loadingscreen/LoadingScreenService.h"
#include "flow/playersNotes.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/routines/ICoroutineService.h"
#include "frame/routines/nextFrame.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/metaGameSignals.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/playerRecords.h"
#include "model/state/worldRecords.h"
#include "net/accounts/IdentityPreferences.h"
#include "support/game/PlayedGame.h"
#include "visuals/camera/gestures/RootSystems.h"
#include <thread>

namespace Diza {

namespace {

using testing::ElementsAre;

struct FlowWatcher final : Object {
    FlowWatcher() {
        auto& signals = PlayedGame::Get<engine::SignalBus>();
        signals.Subscribe<GameModuleChangedSignal>(this, &FlowWatcher::OnChanged);
        signals.Subscribe<MetaGameStartupSignal>(this, &FlowWatcher::OnStartup);
    }
    void OnChanged(const GameModuleChangedSignal& signal) {
        seen.push_back(Format("{0}>{1}", {signal.GameStateModuleContainer->GameStatePrevious,
                                          signal.GameStateModuleContainer->GameStateNext}));
    }
    void OnStartup() { seen.push_back("startup in " + ToText(PlayedGame::Module())); }

    std::vector<std::string> seen;
};

TEST(GameFlow, ANewPlayerGoesToTheFirstBattleOnThePackagedConfiguration) {
    PlayedGame game("new");
    FlowWatcher watcher;
    game.WaitUntil([&] { return watcher.seen.size() == 3; });
    EXPECT_THAT(watcher.seen, ElementsAre("None>Meta", "startup in None", "Meta>FirstBattle"));
    EXPECT_TRUE(game.Get<GameModel>().Config().IsInitialized());
    EXPECT_EQ(game.Server().Count("configuration"), 0);
}

TEST(GameFlow, AResumeRefreshesTheStateAndOnlyALongPauseOrADeveloperReloads) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    const auto loginsAfter = [&](int seconds) {
        game.Pause();
        game.ResumeAfter(seconds);
        game.Arrive(GameModule::WorldMap);
        game.Play("step 1");
        return game.Server().Count("Login");
    };

    game.Play("set resources.gold.stock 4321");
    EXPECT_EQ(loginsAfter(899), 1);
    EXPECT_EQ(game.Get<GameModel>().User().State()->resources.At("gold")->stock, 4321);
    EXPECT_EQ(loginsAfter(901), 2);
    GameFlowManager::Instance()->ReloadAtNextResume();
    EXPECT_EQ(loginsAfter(1), 3);
    EXPECT_EQ(loginsAfter(1), 3);
    EXPECT_EQ(game.Server().Count("State"), 2);
}

TEST(GameFlow, AResumeBearsThatTheConfigurationIsStillOnItsWay) {
    PlayedGame game("map");
    game.Play("disturb configuration late:3\n step 1.5");
    game.Pause();
    game.ResumeAfter(5);
    game.Play("step 5\n state WorldMap\n leave\n agree");
}

TEST(GameFlow, AReloadBearsAnArrivingSceneATapAndARefusalThatBreaksOff) {
    PlayedGame game("all");
    // The reload happens early in a frame: after a scene has arrived, and before its components start.
    const auto reloadWhen = [&](const std::function<bool()>& hasArrived) {
        bool hasReloaded = false;
        const auto look = [&] {
            if ((hasReloaded = hasArrived())) GameFlowManager::Instance()->ReloadMetaGame();
        };
        game.WaitUntil([&] {
            if (!hasReloaded) engine::Player::Current().Post(look);
            return hasReloaded;
        });
        game.Arrive(GameModule::WorldMap);
    };
    reloadWhen([] { return engine::FindComponent<RootSystems>(); });
    game.Play("battle C01_S181");
    reloadWhen([] { return engine::FindComponent<BattleLoader>(); });

    game.Play("leave \n tap Project_Subscription \n wait Product_Mine \n step 1");
    GameFlowManager::Instance()->ReloadMetaGame();
    engine::Touches::Tap(*engine::SceneObject::Find("Product_Mine/Buy"));
    game.Arrive(GameModule::WorldMap);
    EXPECT_EQ(game.Server().Count("BuyShopItem"), 0);

    game.Play(R"(error Could not parse reponse body
                 error line 1:
                 error the session is too old
                 disturb any CloseInBody
                 pause 93600
                 tap "Reload"
                 state WorldMap
                 agree)");
}

TEST(GameFlow, AResumeEndsABattleOnlyWhenItsMissionHasExpired) {
    PlayedGame game("all");
    const auto moduleAfter = [&](int seconds) {
        game.Pause();
        game.ResumeAfter(seconds);
        game.Play("step 0.2");
        return game.Module();
    };
    game.Play(R"(state DailyLoginRewards
                 tap Collect
                 tap CloseButton
                 state WorldMap
                 visit C01_S227
                 tap MountButton
                 state BrigandIslandAssault
                 tap BattleButton
                 state Battle
                 deploy
                 turn)");
    const int islandCloses = game.Get<GameModel>().User().State()->world->pvseBattleMode->stateChangeTimestamp;
    EXPECT_EQ(moduleAfter(islandCloses - DizaTime::UtcNowUnix() - 5), GameModule::Battle);
    EXPECT_NE(moduleAfter(islandCloses - DizaTime::UtcNowUnix() + 1), GameModule::Battle);
    game.Arrive(GameModule::WorldMap);
    EXPECT_EQ(game.Server().Count("Login"), 2);
    game.Play("agree");  // the assault from before the reload must not time out again

    game.Play("battle C01_S181 \n state Battle \n deploy \n turn");
    EXPECT_EQ(moduleAfter(3600), GameModule::Battle);
    game.Play("tap \"Fight on\" \n fight 1");
}

TEST(GameFlow, WhatADeviceNotesAboutAPlayerIsThereAgainWhenHeComesBack) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    const std::string first = IdentityPreferences::UserId();
    const auto play = [&](const std::string& player) { ChangePlayersNotes(player, game.Get<ITutorialService>()); };
    const auto notes = [] {
        return std::pair(engine::KeyValueStore::GetInt("season_started_May"), PlayerPrefsService::GetInt("questTier"));
    };
    engine::KeyValueStore::SetInt("season_started_May", 1);
    engine::KeyValueStore::SetInt("deviceVolume", 3);
    PlayerPrefsService::SetInt("questTier", 4);
    PlayerPrefsService::SetBool("UserAuthenticatied", true);

    play("second");
    EXPECT_EQ(notes(), std::pair(0, 0));
    EXPECT_EQ(engine::KeyValueStore::GetInt("deviceVolume"), 3);
    EXPECT_TRUE(PlayerPrefsService::GetBool("UserAuthenticatied"));
    PlayerPrefsService::SetInt("questTier", 7);
    play("third");
    EXPECT_EQ(notes(), std::pair(0, 0));
    play(first);
    EXPECT_EQ(notes(), std::pair(1, 4));
    play("second");
    EXPECT_EQ(notes(), std::pair(0, 7));
}

TEST(GameFlow, AModuleWithoutLoaderAndMissionArrivesWithoutAReportOfABattle) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    SceneSettings& scenes = *game.Get<MasterAssetSettings>().SceneSettings;
    scenes.ModuleEntries.push_back({GameModule::Core, scenes.GetSceneReferenceByID("WorldMap")});
    FlowWatcher watcher;
    GameFlowManager::Instance()->ChangeGameModule(GameModule::Core);
    game.WaitUntil([&] { return !watcher.seen.empty(); });
    EXPECT_THAT(watcher.seen, ElementsAre("WorldMap>Core"));
}

TEST(GameFlow, TheExceptionScreenLeadsToTheSupportOrReloads) {
    PlayedGame game("map", engine::Display::OffScreen);
    game.Arrive(GameModule::WorldMap);
    std::string calls;
    const auto screen = UiUtils::ResourcesManager().CreateInstanceFromPath<ExceptionScreenHandler>(
        UiUtils::Templates().NICE_EXCEPTIONS);
    screen->OnHelpshiftButtonClicked = [&] { calls += "support "; };
    screen->Init([&] { calls += "close "; });
    game.Play("step 1 \n check \n wait \"Something Went Wrong\" \n wait \"The game ran into trouble\"");
    game.Play("tap \"Support\" \n tap \"Reload\" \n state Meta");
    game.Arrive(GameModule::WorldMap);
    EXPECT_EQ(calls, "support close close ");
}

TEST(GameFlow, ReloadsLeaveNothingBehind) {
    PlayedGame game("map");
    const auto leftAfter = [&](int reloads) {
        for (int reload = 0; reload < reloads; ++reload) {
            game.Arrive(GameModule::WorldMap);
            GameFlowManager::Instance()->ReloadMetaGame();
        }
        game.Arrive(GameModule::WorldMap);
        int objects = 0;
        for (const engine::Scene* scene : engine::Scenes::Loaded())
            for (const engine::SceneObject* root : scene->Roots())
                root->Walk(engine::Search::All, [&](const engine::SceneObject&) { return ++objects; });
        return std::pair(objects, game.Get<engine::SignalBus>().CountHandlers());
    };
    const auto afterOne = leftAfter(1);
    EXPECT_EQ(leftAfter(3), afterOne);
}

TEST(GameFlow, AReloadInAnyFrameOfTheStartStillEndsOnTheWorldMap) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    for (int frames = 0; frames < 40; frames += 1 + frames / 6) {
        GameFlowManager::Instance()->ReloadMetaGame();
        for (int frame = 0; frame < frames; ++frame) game.Play("step 0");
        GameFlowManager::Instance()->ReloadMetaGame();
        game.Arrive(GameModule::WorldMap);
    }
}

TEST(GameFlow, ABattleThatEndsInAnyFrameOfAReloadDoesNotReplaceTheLogin) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    for (int frames = 0; frames < 40; frames += 1 + frames / 6) {
        GameFlowManager::Instance()->ReloadMetaGame();
        for (int frame = 0; frame < frames; ++frame) game.Play("step 0");
        GameFlowManager::Instance()->ChangeGameModule(GameModule::WorldMap);
        game.Arrive(GameModule::WorldMap);
    }
}

TEST(GameFlow, PostedActionsRunInOrderInTheNextFrameEvenWhenOneFails) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    game.Play("error first action");
    std::string ran;
    std::thread([&] {
        RunInNextFrame([] { throw GameError("first action"); });
        RunInNextFrame([&] {
            ran += "b";
            RunInNextFrame([&] { ran += "d"; });
        });
        RunInNextFrame([&] { ran += "c"; });
    }).join();
    engine::Player::Current().Step();
    EXPECT_EQ(ran, "bc");
    engine::Player::Current().Step();
    EXPECT_EQ(ran, "bcd");
}

TEST(GameFlow, DamagedCachesAreFetchedAgain) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    int damaged = 0;
    for (const auto& folder : {engine::Folders::Persistent(), engine::Folders::TemporaryCache()})
        for (const auto& file : std::filesystem::directory_iterator(folder))
            if (file.is_regular_file() && file.file_size() > 5000 && file.path().extension() != ".log") {
                std::filesystem::resize_file(file, 100);
                ++damaged;
            }
    ASSERT_GT(damaged, 0);
    game.Play("error Failed to parse \n restart");
    game.Arrive(GameModule::WorldMap);
    EXPECT_EQ(game.Server().Count("configuration"), 2);
}

TEST(GameFlow, AnErrorWhileLoadingOffersAReload) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    game.Get<GameModel>().Config().ConfigFile()->factions = nullptr;
    GameFlowManager::Instance()->ChangeGameModule(GameModule::WorldMap);
    game.Play(R"(error ParsedConfigFactions
                 wait "The Way Is Blocked"
                 tap "Reload"
                 state Meta)");
    game.Arrive(GameModule::WorldMap);
}

TEST(GameFlow, ADamagedIdentityLeadsToTheSupportAndNeverToABareLoadingScreen) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    IdentityPreferences::SetIdentity("deviceKey", "damaged", "another password");
    game.Play("restart \n tap Button1Label \n step 2 \n wait Button1Label");
    EXPECT_EQ(engine::Player::Current().Part<engine::UrlOpenerStandIn>().opened.size(), 1u);
}

TEST(LoadingScreen, AShowDuringTheFadeCancelsItAndTouchesComeBackWithItsEnd) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    game.Play("state DailyLoginRewards \n step 1");
    auto& screen = game.Get<ILoadingScreenService>();
    auto& routines = game.Get<ICoroutineService>();
    const Ref<engine::UICamera> input = engine::UICamera::ForLayer(engine::Layers::UI);

    routines.StartCoroutine(screen.ShowLoadingScreen(GameModule::WorldMap));
    game.Play("step 0.5");
    EXPECT_FALSE(input->IsEnabled());
    const Ref<LoadingScreenPanel> panel = engine::FindComponent<LoadingScreenPanel>();
    screen.HideLoadingScreen();
    game.Play("step 0.6");
    EXPECT_NEAR(panel->Background->Alpha(), 0.4, 0.1);
    game.Play("key back early");  // it can't be meant for what the screen still covers

    routines.StartCoroutine(screen.ShowLoadingScreen(GameModule::Battle));
    game.Play("step 2");
    EXPECT_EQ(panel->Background->Alpha(), 1);
    EXPECT_EQ(panel->_iPad->_texture->Alpha(), 1);

    screen.HideLoadingScreen();
    screen.HideLoadingScreen();
    const engine::SceneObject& collect = *engine::SceneObject::Find("Collect");
    for (const double pause : {0.9, 0.2}) {  // the second tap comes too soon after the end of the fade
        game.Script().Step(pause);
        engine::Touches::Tap(collect);
    }
    game.Play("step 0.2");
    EXPECT_FALSE(panel);
    EXPECT_TRUE(input->IsEnabled());
    EXPECT_EQ(game.Server().Count("CollectDailyLoginRewards"), 0);
    game.Play("state DailyLoginRewards \n key back \n screen WorldMap");
}

TEST(LoadingScreen, TakesUnlockedPicturesOfTheTableOnceContentIsSynchronised) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    const auto unlocks = Make<ParsedUnlocks>();
    unlocks->loadingScreens = {{"north", 1}, {"south", 1}};
    game.Get<FeaturesUnlockController>().LoadUnlocks(unlocks, {});

    auto& screen = dynamic_cast<LoadingScreenService&>(game.Get<ILoadingScreenService>());
    screen.LoadConfig({{"PVE", {{"win", {{"north", {"a", "b"}}, {"locked", {"c"}}, {"south", {"b", "d"}}}}}}});
    EXPECT_THROW(screen.LoadConfig({{"PVE", {{"draw", {}}}}}), GameError);
    EXPECT_EQ(screen.GetPossibleLoadingScreens("PVE", LoadingScreenType::BattleVictory),
              LoadingScreenService::PreBundledLoadingScreens);

    game.Get<engine::SignalBus>().Fire(AssetServerSyncDone{});
    EXPECT_THAT(screen.GetPossibleLoadingScreens("Raid", LoadingScreenType::BattleVictory), ElementsAre("a", "b", "d"));
    EXPECT_THAT(screen.GetPossibleLoadingScreens("PVE", LoadingScreenType::BattleDefeat), testing::IsEmpty());
}

}  // namespace

}  // namespace Diza
