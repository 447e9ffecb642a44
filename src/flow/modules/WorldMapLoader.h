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
    void Inject(IAssetDownloadService& assetDownloadService, IStartNewBattleService& battles,
                FeaturesUnlockController& features, IGameConfigService& gameConfigService,
                ILocalizationService& localizationService, MetaService<WorldMapViewController> mapView,
                IGameModelService& modelService, IViewPresenter& presenter, IResourcesManager& resourcesManager,
                MasterAssetSettings& settings, engine::SignalBus& signals, ITutorialService& tutorials,
                WorldMapController& worldMap);

    void Unload() override;
    void Destroy() override;

    void OnStarted() override;
    void OnPaused(bool paused) override;

private:
    engine::Routine InitializeGame();
    engine::Routine LoadScene();
    engine::Routine LoadGame();
    engine::Routine LoadWorldMapViewHandler();
    engine::Routine EvaluateBattleConfigOverrides();
    bool ReturnsToBrigandIsland() const;

    Ref<IAssetDownloadService> _assetDownloadService;
    Ref<IStartNewBattleService> _battles;
    Ref<FeaturesUnlockController> _features;
    Ref<IGameConfigService> _gameConfigService;
    Ref<ILocalizationService> _localizationService;
    MetaService<WorldMapViewController> _mapView;
    Ref<IGameModelService> _modelService;
    Ref<IViewPresenter> _presenter;
    Ref<IResourcesManager> _resourcesManager;
    Ref<MasterAssetSettings> _settings;
    engine::SignalBus* _signals = nullptr;
    Ref<ITutorialService> _tutorials;
    Ref<WorldMapController> _worldMap;
    Ref<engine::TapRecognizer> _tapRecognizer;
    Ref<WorldMapViewController> _worldMapView;
};

}  // namespace Diza
