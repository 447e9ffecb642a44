#pragma once
#include "flow/modules/GameLoader.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class IAudioService;
class IGameConfigService;
class IGameModelService;
class IGameModelUpdateService;
class ILocalizationService;
class IResourcesManager;
class MasterAssetSettings;
class MetaData;

/// Logs in, fetches the texts, and changes to the first battle or the world map.
class MetaGameLoader final : public GameLoader {
public:
    void Init() override;
    static void ClearGameState();

    void OnStarted() override { Init(); }

private:
    engine::Routine LoadMetaGame();
    engine::Routine Initialize();
    engine::Routine LoadNextScene();
    /// The first battle runs on the configuration that ships with the game.
    engine::Routine LoadBundledConfiguration();

    engine::Service<IAudioService> _audio{this};
    engine::Service<MetaData> _build{this};
    engine::Service<IGameConfigService> _gameConfigService{this};
    engine::Service<GameModel> _gameModel{this};
    engine::Service<IGameModelUpdateService> _gameModelUpdateService{this};
    engine::Service<ILocalizationService> _localizationService{this};
    engine::Service<IGameModelService> _modelService{this};
    engine::Service<IResourcesManager> _resourcesManager{this};
    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<engine::SignalBus> _signals{this};
};

}  // namespace Diza
