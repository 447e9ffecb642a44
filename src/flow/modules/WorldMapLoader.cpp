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
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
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
    if (MainGameInstaller::Resolve<IGameModelService>().IsSessionInitialized()) StartLoading(InitializeGame());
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
    using Root = MainGameInstaller;
    co_yield Root::Resolve<ILocalizationService>().GetLocalizationData();
    co_yield Root::Resolve<IGameConfigService>().CheckAndUpdateConfiguration();

    auto& downloads = Root::Resolve<IAssetDownloadService>();
    if (downloads.ShouldSyncAndLoadAllAssets()) co_yield Root::Resolve<IResourcesManager>().SyncWithServer();
    if (downloads.HasFilesToDownload()) {
        co_yield downloads.LoadMissingAssets();  // the download module changes back to the world map
        co_return;
    }

    co_yield PreloadAssets();
    co_yield LoadScene();
    Init();
    co_yield LoadGame();
}

engine::Routine WorldMapLoader::LoadScene() {
    auto& resources = MainGameInstaller::Resolve<IResourcesManager>();
    const auto& settings = MainGameInstaller::Resolve<MasterAssetSettings>();
    co_yield resources.LoadLevelAsync(settings.SceneSettings->GetSceneReferenceByID("WorldMap"), true);

    const auto gestures =
        resources.Load<engine::SceneObject>(settings.LoadingConstantsSettings->WORLDMAP_FINGER_GESTURES);
    _tapRecognizer = resources.InstantiatePrefab<engine::TapRecognizer>(gestures);
    GameFlowManager::InputHandler()->Init();
}

bool WorldMapLoader::ReturnsToBrigandIsland() {
    const Ptr<APlayableMission> lastMission = MainGameInstaller::Resolve<IStartNewBattleService>().ActiveMission();
    if (!lastMission || !lastMission->IsPvse()) return false;
    const Ptr<IPVSEPresenter> island = MainGameInstaller::Resolve<IViewPresenter>().PVSEPresenter();
    return island->IsBrigandIslandOpen() || island->AccessState() == PVSEAccessState::Assault;
}

engine::Routine WorldMapLoader::LoadGame() {
    auto& tutorial = MainGameInstaller::Resolve<ITutorialService>();
    tutorial.SetEnabled(false);
    const bool lastMissionWasBrigand = ReturnsToBrigandIsland();

    co_yield LoadWorldMapViewHandler();
    BITSystem::instance();  // created now, so that the first floating text is not delayed

    GameFlowManager::UIStateMachine()->OpenWorldMap();
    MainGameInstaller::Resolve<engine::SignalBus>().Fire(WorldMapLoadedSignal{});
    if (lastMissionWasBrigand) {
        GameFlowManager::UIStateMachine()->OpenBrigandIsland(
            MainGameInstaller::Resolve<WorldMapController>().GetPVSEPoi());
    }
    tutorial.TryStartingTutorial(TutorialEntryPoint::ChangedUIState, "WorldMap");
    co_yield EvaluateBattleConfigOverrides();

    _finishedLoading = true;
    if (!RaiseFinishedLoading())
        CoreLogger::Error(LoggerDavorudad::Davorudad_Debug,
                          "Could not LoadGame(), because no Action is bound to onFinishLoading");
}

engine::Routine WorldMapLoader::LoadWorldMapViewHandler() {
    while (MainGameInstaller::Resolve<IResourcesManager>().IsLoadingLevel()) co_yield engine::NextFrame{};
    _worldMapView = MetaGameInstaller::Resolve<WorldMapViewController>();
    _worldMapView->Init(_tapRecognizer, engine::FindComponent<WorldMapViewHandler>());
}

engine::Routine WorldMapLoader::EvaluateBattleConfigOverrides() {
    auto& settings = MainGameInstaller::Resolve<MasterAssetSettings>();
    if (!settings.BattleConfigSettingsOverrideLoaded && settings.BattleSettingsOverrideReference() &&
        MainGameInstaller::Resolve<FeaturesUnlockController>().IsFeatureUnlocked(
            FeatureType::ForceAssetBundleDownload)) {
        co_yield MainGameInstaller::Resolve<IResourcesManager>().LoadAsyncEnum<BattleConfigSettings>(
            settings.BattleSettingsOverrideReference(), [&settings](Ref<BattleConfigSettings> loaded) {
                if (loaded) settings.SetBattleSettingsOverride(loaded);
            });
    }
    co_yield engine::NextFrame{};
}

}  // namespace Diza
