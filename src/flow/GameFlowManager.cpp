#include "flow/GameFlowManager.h"

#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/Application.h"
#include "engine/storage/KeyValueStore.h"
#include "features/briefing/expeditions/ExpeditionsController.h"
#include "features/offers/subscription/SubscriptionController.h"
#include "features/shop/items/ShopController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "flow/InputHandler.h"
#include "flow/ModelFeeding.h"
#include "flow/modules/GameLoader.h"
#include "flow/modules/WorldMapLoader.h"
#include "flow/presenters/ViewPresenter.h"
#include "foundation/Foundation.h"
#include "foundation/logging/RemoteLogger.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/Follow.h"
#include "frame/IAudioService.h"
#include "frame/IGameModuleService.h"
#include "frame/applicationSignals.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/device/PushNotificationManager.h"
#include "frame/routines/nextFrame.h"
#include "frame/tracking/TrackingService.h"
#include "frame/tracking/integrationSignals.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/forge/ItemFusionController.h"
#include "meta/metaGameSignals.h"
#include "meta/rewards/RewardTokenController.h"
#include "model/GameModel.h"
#include "model/alliance/allianceRecords.h"
#include "model/config/questRecords.h"
#include "model/items/GearScoreController.h"
#include "model/items/ItemsController.h"
#include "model/map/raiders.h"
#include "model/missions/APlayableMission.h"
#include "model/player/MetaDataController.h"
#include "model/registries/AbilitiesController.h"
#include "model/registries/UnitsDatabase.h"
#include "model/services/IGameModelService.h"
#include "model/state/ParsedUserSession.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "model/state/worldRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/NetworkController.h"
#include "net/messages/Unasked.h"
#include "net/messages/playerRequests.h"
#include "net/transport/Server.h"
#include "services/tracking/TrackingController.h"
#include "ui/localization/ILocalizationService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/shop/IDailyOfferService.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/IViewDelegate.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

namespace {

constexpr int LongestPauseOnWorldMap = 900;  // seconds

template <class T>
T& RootService() {
    return MainGameInstaller::Resolve<T>();
}

}  // namespace

void GameFlowManager::Init() {
    _instance = this;
    engine::Application::SetTargetFrameRate(TargetFrameRate);
    RemoteLogger::SetVerbosity(engine::KeyValueStore::GetInt(RemoteLogger::VerbosityFlag));
    MakeControllers();
    RootService<IAudioService>().Init();
    NetworkController().Init(Server::Instance());
    TrackingService::Track("start");

    _inputHandler = engine::SceneObject::Make("InputHandler").AddComponent<::Diza::InputHandler>();
    _inputHandler->Object().KeepAcrossScenes();

    CreateMetaGameContext();
    RootService<::Diza::ViewPresenter>().Init();
    RootService<::Diza::ViewPresenter>().InjectStateMachine(*_uiStateMachine);
    ExpeditionsController().Init();
    NetworkController().InitPopupSender();
    _metaGameContext->Services().Resolve<UIStateHandlerFactory>().Init(*_uiStateMachine, ViewPresenter());
    PushNotificationManager::RegisterGCMEvents();
    RootService<ScreenServices>().InitializeScreenServices();
    _isInitialized = true;
    ChangeGameModule(GameModule::Meta);
    // A battle has the world of its beginning. What has become due meanwhile is asked for on the map.
    const auto isInBattle = [] { return RootService<IGameModuleService>().CurrentModule() == GameModule::Battle; };
    Follow(
        this, [=] { return isInBattle() ? 0 : LastDueDate(); }, &GameFlowManager::OnDateDue);
}

void GameFlowManager::MakeControllers() {
    // These observe the model or the analytics from their construction on, so they must exist from the start.
    TrackingController();
    FeatureController();
    ResourceController();
    ItemUpgradesController();
    RegimentUpgradesController();
    ConsumablesController();
    PVSEController();
    BossesController();
    PendingActionsController();
    ExpeditionsController();
    LeaderboardsCtrl();
}

void GameFlowManager::CreateMetaGameContext() {
    if (_metaGameContext) _metaGameContext->Dispose();
    _metaGameContext = RootService<MetaGameInstaller::Factory>().Create();

    engine::Container& services = _metaGameContext->Services();
    services.Resolve<ProvinceController>();
    services.Resolve<IDailyOfferService>();
    services.Resolve<SubscriptionController>();
    _viewDelegate = services.Resolve<IViewDelegate>();
    _uiStateMachine = services.Resolve<IUIExecutor>();
}

void GameFlowManager::ChangeGameModule(GameModule module) {
    RootService<engine::SignalBus>().Fire(ChangeGameModuleSignal{module});
}

void GameFlowManager::Cleanup() {
    if (const auto subscription = MetaGameInstaller::TryResolve<SubscriptionController>()) subscription->Cleanup();
}

void GameFlowManager::LoadConfig(const Ptr<ParsedConfigFile>& configFile) {
    _metaGameContext->Services().Create<ModelFeeding>()->LoadConfig(*configFile);
}

void GameFlowManager::ReloadUserState() { _metaGameContext->Services().Create<ModelFeeding>()->LoadUserState(); }

void GameFlowManager::OnFrame() { RunScheduledActions(*this); }

bool GameFlowManager::IsWorldMapLoaded() const { return bool(_gameLoader.As<WorldMapLoader>()); }

void GameFlowManager::OnPaused(bool paused) {
    if (!_isInitialized) return;
    DebugLog::AddBreadcrumb("OnApplicationPause:" + ToText(paused));
    DebugLog::Info("OnApplicationPause({0})", paused);
    RootService<engine::SignalBus>().Fire(ApplicationPauseSignal{paused});

    if (paused || !RootService<IGameModelService>().IsSessionInitialized() ||
        !RootService<GameModel>().User().IsInitialized()) {
        _pauseStartTimeUnix = DizaTime::UtcNowUnix();
        return;
    }
    DebugLog::Info("ResumedFromBackground. Reloading Userstate");
    const bool shouldReload = ShouldReloadMetaGame();
    _pauseStartTimeUnix = 0;
    if (shouldReload)
        ReloadMetaGame();
    else
        RefreshUserState({});
}

void GameFlowManager::RefreshUserState(Callback then) { RequestUserState(true, std::move(then)); }

void GameFlowManager::RequestUserState(bool isAwaited, Callback then) {
    const double start = DizaTime::UtcNowUnixFractionalSeconds();
    // The guard drops the reply after a reload, which ends the session that this state belongs to.
    NetworkPopupSender().Send<ParsedUserState>(
        AwaitedOrByItself<Network::State>(isAwaited, IdentityPreferences::UserId()),
        Guard(_metaGameContext.Get(), [this, start, then](const Ptr<ParsedUserState>& state) {
            const auto roundTrip = static_cast<float>(DizaTime::UtcNowUnixFractionalSeconds() - start);
            RootService<IGameModelUpdateService>().LoadFromUserstate(state, roundTrip);
            TrackingService::Track("pgr");
            // The configuration brings this state to the controllers if it is still on its way. During a battle they
            // keep what it was started with; they are fed when the map is loaded.
            if (RootService<GameModel>().Config().IsInitialized() &&
                RootService<IGameModuleService>().CurrentModule() == GameModule::WorldMap) {
                ReloadUserState();
                RootService<engine::SignalBus>().Fire(ControllersReloadedSignal{});
            }
            CallIfSet(then);
        }));
}

int GameFlowManager::LastDueDate() {
    constexpr int Day = 24 * 60 * 60;
    const int now = DizaTime::UtcNowUnix() - DizaTime::TimeVarianceDelay;
    int last = now / Day * Day;
    const auto user = RootService<GameModel>().User().State();
    if (!user) return last;
    const auto consider = [&](int date) {
        if (date <= now) last = std::max(last, date);
    };
    const auto session = RootService<GameModel>().User().ParsedUserSession();
    const int noon = last + Day / 2;
    if (session && session->setup && session->setup->serverTime < noon) consider(noon);  // a later login has told all
    for (const auto& [id, boss] : user->bosses)
        if (boss) consider(boss->nextSpawn);
    for (const char* raiders : {"Bandits", "Invaders"})
        if (const auto date = RaidersReturnAt(*user, raiders)) consider(*date);
    // An alliance answers an applicant at any time, so the game asks at ever longer intervals.
    const int appliedAt = PlayerPrefsService::GetInt(AppliedAtKey);
    if (appliedAt > 0 && user->player->allianceId.empty())
        for (int wait = 60; wait <= Day; wait *= 2) consider(appliedAt + wait);
    if (user->allianceQuest) consider(user->allianceQuest->nextSpawn);  // the last one of a season brings its reward
    return last;
}

void GameFlowManager::OnDateDue(int date) {
    if (date <= _lastDueDate) return;
    _lastDueDate = date;
    if (RootService<IGameModuleService>().CurrentModule() == GameModule::WorldMap) RequestUserState(false, {});
}

bool GameFlowManager::ShouldReloadMetaGame() {
    if (std::exchange(_shouldReloadAtResume, false)) {
        DebugLog::AddBreadcrumb("DidOpenCheatPage: Reloading Worldmap");
        return true;
    }
    const GameModule module = RootService<IGameModuleService>().CurrentModule();
    if (module == GameModule::Battle) {
        const Ptr<APlayableMission> mission = RootService<IStartNewBattleService>().ActiveMission();
        if (!RootService<GameModel>().User().IsInitialized() || !mission) return false;
        const int end = mission->EnemyLeavesAt();
        return end > 0 && end < DizaTime::UtcNowUnix();
    }
    return module == GameModule::WorldMap && _pauseStartTimeUnix > 0 &&
           DizaTime::UtcNowUnix() - _pauseStartTimeUnix > LongestPauseOnWorldMap;
}

void GameFlowManager::ReloadMetaGame() {
    RootService<IStartNewBattleService>().StopLoadingBattle();
    if (const Ref<::Diza::GameLoader> loader = std::exchange(_gameLoader, nullptr)) loader->Destroy();
    // A loader that is still running would continue with a cleared model.
    for (auto* loader : engine::FindComponents<::Diza::GameLoader>()) loader->StopAllRoutines();
    // A lesson ends while the screen or battle that it points at still exists.
    auto& tutorials = RootService<ITutorialService>();
    tutorials.SetEnabled(false);  // otherwise the next lesson would start
    tutorials.CancelCurrentTutorial();
    _uiStateMachine->ResetToInit();
    // A battle's scene stays for some frames. Its attacks and texts would continue with a cleared model.
    if (const Ref<BattleInstaller> battle = BattleInstaller::Instance()) battle->Dispose();
    // Only after the screens have closed: closing one may send a request or schedule a timer.
    RootService<ITaskScheduler>().Clear();
    NetworkController().GameServer().ResetQueue();
    RootService<IGameModelUpdateService>().Clear();
    RecreateMetaGame();
}

void GameFlowManager::RecreateMetaGame() {
    CreateMetaGameContext();
    _metaGameContext->Services().Resolve<UIStateHandlerFactory>().Init(*_uiStateMachine, ViewPresenter());
    ExpeditionsController().Init();
    RootService<ScreenServices>().InitializeScreenServices();
    RootService<::Diza::ViewPresenter>().InjectStateMachine(*_uiStateMachine);
    RootService<IGameModuleService>().ChangeGameModule(GameModule::Meta, true);
}

void GameFlowManager::OnQuit() {
    if (_isInitialized) RootService<engine::SignalBus>().Fire(ApplicationQuitSignal{});
    _instance = nullptr;
}

void GameFlowManager::OnDestroyed() {
    if (!std::exchange(_isInitialized, false)) return;
    DebugLog::Info("Gameflow Destroyed");
    RootService<UnitsDatabase>().ClearDatabase();
    ShopController().Destroy();
    AbilitiesController().Destroy();
    FeaturesUnlockController().Destroy();
    RootService<ITutorialService>().Destroy();
    RewardTokenController().Destroy();
    if (_gameLoader) _gameLoader->Destroy();
    RootService<ItemsController>().Destroy();
    RootService<GearScoreController>().Destroy();
    MetaDataController().Destroy();
    TrackingController().Destroy();
    RootService<ItemFusionController>().Destroy();
    if (const auto subscription = MetaGameInstaller::TryResolve<SubscriptionController>()) subscription->Destroy();
    RootService<IAudioService>().Clear();
    LocalizationManager::ClearLocalizationFile();
    engine::KeyValueStore::Save();
}

}  // namespace Diza
