#include "flow/modules/GameModuleService.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/SceneSettings.h"
#include "battle/runner/scene/BattleLoader.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/drawing/Drawing.h"
#include "engine/input/GestureKit.h"
#include "features/navigation/UIStateResetService.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "flow/GameFlowManager.h"
#include "flow/modules/GameLoader.h"
#include "foundation/logging/DebugLog.h"
#include "frame/ILoadingScreenService.h"
#include "frame/routines/ICoroutineService.h"
#include "frame/tutorial/ITutorialService.h"
#include "frame/tutorial/tutorialSignals.h"
#include "model/services/IGameModelService.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "services/tracking/TrackingController.h"
#include "ui/input/InputBlockerService.h"

namespace Diza {

namespace {

bool NeedsSession(GameModule module) { return module == GameModule::WorldMap || module == GameModule::Battle; }

}  // namespace

Ref<GameLoader> GameModuleService::ActiveGameLoader() { return GameFlowManager::GameLoader(); }

void GameModuleService::ChangeGameModule(GameModule module, bool uiReset) {
    // Whatever still ends in a game that is being reloaded must not replace the module that logs in again.
    if (NeedsSession(module) && !_modelService->IsSessionInitialized())
        return DebugLog::Warning("There is no session for the module {0}", NameOf(module));

    if (const Ref<GameLoader> loader = ActiveGameLoader()) loader->Destroy();
    if (uiReset) _screens->Reset();

    if (module == GameModule::Meta) ++_restarts;
    _previousModule = _currentModule;
    _coRoutineProvider.StartCoroutine(LoadModule(module));
    _currentModule = GameModule::None;
    _tutorialService->HandleTutorialGameAction(TutorialGameAction::ChangedModule, std::string(NameOf(module)));
}

engine::Routine GameModuleService::LoadModule(GameModule module) {
    const int restarts = _restarts;
    // Without its screens, the old scene would flash up before the loading screen.
    auto keptPicture = engine::Drawing::Current().KeepPictureMeanwhile();
    {
        const auto block = _input.Block();  // a reload has cleared the model that the old screens show
        co_yield engine::NextFrame{};
    }
    if (restarts != _restarts) co_return;

    const SceneAssetReference scene = _settingsService.SceneSettings->GetSceneByModule(module);
    if (const Ref<GameLoader> loader = ActiveGameLoader(); loader && module != GameModule::Meta) loader->Unload();
    _currentModule = module;
    if (scene.IsNone()) co_return;

    if (module == GameModule::Battle)
        PrepareForBattle();
    else if (module != GameModule::Core)
        co_yield _loadingScreenService.ShowLoadingScreen(module);
    keptPicture.End();

    if (restarts != _restarts) co_return;

    DebugLog::AddBreadcrumb("LoadModule: " + scene.ToString());
    co_yield _resourcesManager.LoadLevelAsync(scene, false);
    while (_resourcesManager.IsLoadingLevel()) co_yield engine::NextFrame{};
    if (restarts != _restarts) co_return;

    const Ref<GameLoader> loader = engine::FindComponent<GameLoader>();
    const bool hasLoader = bool(loader);
    if (const Ref<BattleLoader> battle = engine::FindComponent<BattleLoader>()) {
        while (battle && !battle->FinishedLoading()) co_yield engine::NextFrame{};
        if (!battle) co_return;  // another module has replaced the scene
    }

    if (!hasLoader)
        FinishWithoutLoader(module);
    else if (loader && module != GameModule::Meta &&
             module != GameModule::FirstBattle)  // these two change the module by themselves
        AwaitLoader(*loader);
    _signalBus.Fire(
        GameModuleChangedSignal{Make<GameStateModuleContainer>(GameStateModuleContainer{_previousModule, module})});
}

void GameModuleService::PrepareForBattle() {
    _leaderboardsController->UnScheduleEvents();
    if (auto* gestures = GameFlowManager::Instance()->Get<engine::TouchGestures>()) gestures->Destroy();
}

void GameModuleService::AwaitLoader(GameLoader& loader) {
    loader.RegisterOnFinishedLoading(Guard(this, [this] {
        _loadingScreenService.HideLoadingScreen();
        ReportModuleToTutorial();
        _startNewBattleService->Cleanup();
    }));
}

void GameModuleService::FinishWithoutLoader(GameModule module) {
    _loadingScreenService.HideLoadingScreen();
    if (const Ptr<APlayableMission> mission = _startNewBattleService->ActiveMission())
        _trackingController->NotifyBattleStarted(*mission);
    ReportModuleToTutorial();
    if (module == GameModule::Battle) _trackLoadingTimeService.StopTrackingFor(TrackingLoadingTarget::Battle);
}

void GameModuleService::ReportModuleToTutorial() const {
    _tutorialService->TryStartingTutorial(TutorialEntryPoint::ChangedModule, std::string(NameOf(_currentModule)));
}

void GameStateChangedCommand::SetState(const GameModuleChangedSignal& signal) {
    _signalBus.Fire(CheckTutorialsAfterGameModuleChangedSignal{signal.GameStateModuleContainer});
}

}  // namespace Diza
