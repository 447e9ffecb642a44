#include "flow/modules/MetaGameLoader.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/content/Assets.h"
#include "engine/content/Resources.h"
#include "flow/GameFlowManager.h"
#include "frame/IAudioService.h"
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
    _signals->Fire(MetaGameStartupSignal{});
}

engine::Routine MetaGameLoader::Initialize() {
    ClearGameState();
    _audio->StartBackgroundMusic();
    co_yield engine::NextFrame{};
    co_yield engine::NextFrame{};

    co_yield _gameModelUpdateService->InitGameModel();
    co_yield _localizationService->GetLocalizationData();

    const Ptr<ParsedConfigSetup> setup = _gameModel->User().ParsedUserSession()->setup;
    _resourcesManager->SetCdnFromModel(setup->asset_sources, setup->asset_file_hash);
}

engine::Routine MetaGameLoader::LoadNextScene() {
    const bool isFirstBattle = _modelService->IsFirstBattle();
    if (isFirstBattle) co_yield LoadBundledConfiguration();
    GameFlowManager::Instance()->ChangeGameModule(isFirstBattle ? GameModule::FirstBattle : GameModule::WorldMap);
}

engine::Routine MetaGameLoader::LoadBundledConfiguration() {
    const std::string& path = _settings->LoadingConstantsSettings->PRODUCTION_CONFIG;
    const Ref<engine::TextAsset> configuration = engine::Resources::Load<engine::TextAsset>(path);
    if (!configuration) throw GameError("the packaged configuration " + path + " is missing");
    _gameConfigService->LoadConfigFile(configuration->Text(), _build->BundledConfigurationHash, false);
    co_return;
}

}  // namespace Diza
