#include "flow/modules/MetaGameLoader.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/content/Assets.h"
#include "engine/content/Resources.h"
#include "flow/GameFlowManager.h"
#include "frame/IAudioService.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaData.h"
#include "meta/metaGameSignals.h"
#include "model/GameModel.h"
#include "model/services/IGameConfigService.h"
#include "model/services/IGameModelService.h"
#include "model/state/ParsedUserSession.h"
#include "ui/localization/ILocalizationService.h"

namespace Diza {

void MetaGameLoader::Init() {
    GameLoader::Init();
    StartLoading(LoadMetaGame());
}

void MetaGameLoader::ClearGameState() {
    GameFlowManager::SetLocalGame(false);
    GameFlowManager::Instance()->Cleanup();
}

engine::Routine MetaGameLoader::LoadMetaGame() {
    co_yield Initialize();
    co_yield LoadNextScene();
    MainGameInstaller::Resolve<engine::SignalBus>().Fire(MetaGameStartupSignal{});
}

engine::Routine MetaGameLoader::Initialize() {
    using Root = MainGameInstaller;
    ClearGameState();
    Root::Resolve<IAudioService>().StartBackgroundMusic();
    co_yield engine::NextFrame{};
    co_yield engine::NextFrame{};

    co_yield Root::Resolve<IGameModelUpdateService>().InitGameModel();
    co_yield Root::Resolve<ILocalizationService>().GetLocalizationData();

    const Ptr<ParsedConfigSetup> setup = Root::Resolve<GameModel>().User().ParsedUserSession()->setup;
    Root::Resolve<IResourcesManager>().SetCdnFromModel(setup->asset_sources, setup->asset_file_hash);
}

engine::Routine MetaGameLoader::LoadNextScene() {
    const bool isFirstBattle = MainGameInstaller::Resolve<IGameModelService>().IsFirstBattle();
    if (isFirstBattle) co_yield LoadBundledConfiguration();
    GameFlowManager::Instance()->ChangeGameModule(isFirstBattle ? GameModule::FirstBattle : GameModule::WorldMap);
}

engine::Routine MetaGameLoader::LoadBundledConfiguration() {
    using Root = MainGameInstaller;
    const std::string& path = Root::Resolve<MasterAssetSettings>().LoadingConstantsSettings->PRODUCTION_CONFIG;
    const Ref<engine::TextAsset> configuration = engine::Resources::Load<engine::TextAsset>(path);
    if (!configuration) throw GameError("the packaged configuration " + path + " is missing");
    Root::Resolve<IGameConfigService>().LoadConfigFile(configuration->Text(),
                                                       Root::Resolve<MetaData>().BundledConfigurationHash, false);
    co_return;
}

}  // namespace Diza
