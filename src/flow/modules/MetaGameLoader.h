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
    void Inject(IAudioService& audio, MetaData& build, IGameConfigService& gameConfigService, GameModel& gameModel,
                IGameModelUpdateService& gameModelUpdateService, ILocalizationService& localizationService,
                IGameModelService& modelService, IResourcesManager& resourcesManager, MasterAssetSettings& settings,
                engine::SignalBus& signals);

    void Init() override;
    static void ClearGameState();

    void OnStarted() override { Init(); }

private:
    engine::Routine LoadMetaGame();
    engine::Routine Initialize();
    engine::Routine LoadNextScene();
    /// The first battle runs on the configuration that ships with the game.
    engine::Routine LoadBundledConfiguration();

    Ref<IAudioService> _audio;
    Ref<MetaData> _build;
    Ref<IGameConfigService> _gameConfigService;
    Ref<GameModel> _gameModel;
    Ref<IGameModelUpdateService> _gameModelUpdateService;
    Ref<ILocalizationService> _localizationService;
    Ref<IGameModelService> _modelService;
    Ref<IResourcesManager> _resourcesManager;
    Ref<MasterAssetSettings> _settings;
    engine::SignalBus* _signals = nullptr;
};

}  // namespace Diza
