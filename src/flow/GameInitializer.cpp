#include "flow/GameInitializer.h"

#include "assets/IResourcesManager.h"
#include "assets/assetErrors.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/update/IFileDownloadPackage.h"
#include "features/notifications/NotificationServiceHandler.h"
#include "flow/GameFlowManager.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/IAudioService.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/routines/ICoroutineService.h"

namespace Diza {

void GameInitializer::Initialize() {
    engine::Warn(nullptr, "GameInitializer Initialize");
    _notificationServiceHandler.Initialize();
    _errorHandlingService.Init();
    _coroutineProvider.StartCoroutine(InitAssetBundle());
}

engine::Routine GameInitializer::InitAssetBundle() {
    co_yield _resourcesManager.Initialize();

    const Ptr<IFileDownloadPackage> package =
        _fileDownloadPackageProvider.GetPackageByName("AppStartAssets", false, false);
    co_yield package->Execute(true);

    co_yield _resourcesManager.LoadAsyncEnum<engine::SceneObject>(
        _masterAssetSettings.LoadingConstantsSettings->GAME_FLOW_MANAGER, [](Ref<engine::SceneObject> source) {
            const Ref<GameFlowManager> manager = MainGameInstaller::InstantiateTemplate(*source).Get<GameFlowManager>();
            manager->Init();
        });
}

void GameInitializer::SetupCharacterPlayground() { _audioService.Init(); }

void GameInitializer::SetupCampaignEditor() { _audioService.Init(); }

void GameInitializer::SetupBattleStandalone() {
    CoreLogger::Error(LoggerDavorudad::Davorudad_Debug, "BattleStandalone can only be run in EDITOR");
}

}  // namespace Diza
