#pragma once
#include "engine/input/GestureKit.h"
#include "flow/modules/GameLoader.h"
#include "frame/composition/MetaService.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class FeaturesUnlockController;
class IAssetDownloadService;
class IGameConfigService;
class IGameModelService;
class ILocalizationService;
class IResourcesManager;
class IStartNewBattleService;
class ITutorialService;
class IViewPresenter;
class MasterAssetSettings;
class WorldMapController;
class WorldMapViewController;

/// Runs at each arrival on the world map: brings texts, configuration and content up to date, loads the map's scene on
/// top of its own, and opens the map's screen.
class WorldMapLoader final : public GameLoader {
public:
    void Unload() override;
    void Destroy() override;

    void OnStarted() override;
    void OnPaused(bool paused) override;
    void OnQuit() override { OnPaused(true); }

private:
    engine::Routine InitializeGame();
    engine::Routine LoadScene();
    engine::Routine LoadGame();
    engine::Routine LoadWorldMapViewHandler();
    engine::Routine EvaluateBattleConfigOverrides();
    bool ReturnsToBrigandIsland() const;

    engine::Service<IAssetDownloadService> _assetDownloadService{this};
    engine::Service<IStartNewBattleService> _battles{this};
    engine::Service<FeaturesUnlockController> _features{this};
    engine::Service<IGameConfigService> _gameConfigService{this};
    engine::Service<ILocalizationService> _localizationService{this};
    MetaService<WorldMapViewController> _mapView;
    engine::Service<IGameModelService> _modelService{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<IResourcesManager> _resourcesManager{this};
    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<engine::SignalBus> _signals{this};
    engine::Service<ITutorialService> _tutorials{this};
    engine::Service<WorldMapController> _worldMap{this};
    Ref<engine::TapRecognizer> _tapRecognizer;
    Ref<WorldMapViewController> _worldMapView;
};

}  // namespace Diza
