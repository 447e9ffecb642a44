#include "flow/modules/WorldMapLoader.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/SceneSettings.h"
#include "assets/update/IAssetDownloadService.h"
#include "assets/update/IFileDownloadPackage.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "features/worldmap/view/WorldMapViewHandler.h"
#include "flow/GameFlowManager.h"
#include "flow/InputHandler.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/naming/LoadingConstants.h"
#include "frame/tutorial/ITutorialService.h"
#include "frame/worldMapSignals.h"
#include "meta/features/FeaturesUnlockController.h"
#include "model/missions/APlayableMission.h"
#include "model/services/IGameConfigService.h"
#include "model/services/IGameModelService.h"
#include "ui/localization/ILocalizationService.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

void WorldMapLoader::OnStarted() {
    _finishedLoading = false;
    // A reload while this scene was loading has ended the session, so there is no map to show.
    if (_modelService->IsSessionInitialized()) StartLoading(InitializeGame());
}

void WorldMapLoader::OnPaused(bool) {
    if (_worldMapView) _worldMapView->StoreCameraPosition();
}

void WorldMapLoader::Unload() {
    if (const auto view = std::exchange(_worldMapView, nullptr)) view->Dispose();
}

void WorldMapLoader::Destroy() {
    _tapRecognizer = nullptr;
    Unload();
    if (const Ref<GameFlowManager> flow = GameFlowManager::Instance()) flow->Cleanup();
}

engine::Routine WorldMapLoader::InitializeGame() {
    co_yield _localizationService->GetLocalizationData();
    co_yield _gameConfigService->CheckAndUpdateConfiguration();

    if (_assetDownloadService->ShouldSyncAndLoadAllAssets()) co_yield _resourcesManager->SyncWithServer();
    if (_assetDownloadService->HasFilesToDownload()) {
        co_yield _assetDownloadService->LoadMissingAssets();  // the download module changes back to the world map
        co_return;
    }

    co_yield PreloadAssets();
    co_yield LoadScene();
    Init();
    co_yield LoadGame();
}

engine::Routine WorldMapLoader::LoadScene() {
    co_yield _resourcesManager->LoadLevelAsync(_settings->SceneSettings->GetSceneReferenceByID("WorldMap"), true);

    const auto gestures =
        _resourcesManager->Load<engine::SceneObject>(_settings->LoadingConstantsSettings->WORLDMAP_FINGER_GESTURES);
    _tapRecognizer = _resourcesManager->InstantiatePrefab<engine::TapRecognizer>(gestures);
    GameFlowManager::InputHandler()->Init();
}

bool WorldMapLoader::ReturnsToBrigandIsland() const {
    const Ptr<APlayableMission> lastMission = _battles->ActiveMission();
    if (!lastMission || !lastMission->IsPvse()) return false;
    const Ptr<IPVSEPresenter> island = _presenter->PVSEPresenter();
    return island->IsBrigandIslandOpen() || island->AccessState() == PVSEAccessState::Assault;
}

engine::Routine WorldMapLoader::LoadGame() {
    _tutorials->SetEnabled(false);
    const bool lastMissionWasBrigand = ReturnsToBrigandIsland();

    co_yield LoadWorldMapViewHandler();
    BITSystem::instance();  // created now, so that the first floating text is not delayed

    GameFlowManager::UIStateMachine()->OpenWorldMap();
    _signals->Fire(WorldMapLoadedSignal{});
    if (lastMissionWasBrigand) {
        GameFlowManager::UIStateMachine()->OpenBrigandIsland(_worldMap->GetPVSEPoi());
    }
    _tutorials->TryStartingTutorial(TutorialEntryPoint::ChangedUIState, "WorldMap");
    co_yield EvaluateBattleConfigOverrides();

    _finishedLoading = true;
    if (!RaiseFinishedLoading())
        CoreLogger::Error(LoggerDavorudad::Davorudad_Debug,
                          "Could not LoadGame(), because no Action is bound to onFinishLoading");
}

engine::Routine WorldMapLoader::LoadWorldMapViewHandler() {
    while (_resourcesManager->IsLoadingLevel()) co_yield engine::NextFrame{};
    _worldMapView = *_mapView;
    _worldMapView->Init(_tapRecognizer, engine::FindComponent<WorldMapViewHandler>());
}

engine::Routine WorldMapLoader::EvaluateBattleConfigOverrides() {
    if (!_settings->BattleConfigSettingsOverrideLoaded && _settings->BattleSettingsOverrideReference() &&
        _features->IsFeatureUnlocked(FeatureType::ForceAssetBundleDownload)) {
        co_yield _resourcesManager->LoadAsyncEnum<BattleConfigSettings>(
            _settings->BattleSettingsOverrideReference(), [settings = _settings](Ref<BattleConfigSettings> loaded) {
                if (loaded) settings->SetBattleSettingsOverride(loaded);
            });
    }
    co_yield engine::NextFrame{};
}

}  // namespace Diza
