#include "flow/GameInitializer.h"

#include "assets/IResourcesManager.h"
#include "assets/assetErrors.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/update/IFileDownloadPackage.h"
#include "engine/container/SignalBus.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIRoot.h"
#include "features/notifications/NotificationServiceHandler.h"
#include "flow/GameFlowManager.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/IAudioService.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/routines/ICoroutineService.h"
#include "ui/localization/ILocalizationService.h"

namespace Diza {

void GameInitializer::Initialize() {
    engine::Warn(nullptr, "GameInitializer Initialize");
    _notificationServiceHandler.Initialize();
    _errorHandlingService.Init();
    _localization.InitBundledLocalization(false);
    _assetErrors = _signals.Subscribe<AssetBundleErrorSignal>(this, &GameInitializer::ShowFailure);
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
    _assetErrors.End();  // from now on there are popups
}

/// Popups come from bundles, which may be what has failed.
void GameInitializer::ShowFailure() {
    engine::UIRoot* root = engine::UIRoot::First();
    if (!root || std::exchange(_hasFailed, true)) return;
    engine::UIKit::AddLabel(root->Object(), "StartFailure",
                            StringUtils::GetLocalizedString("AssetService_Initialization_Failed_Title") + "\n\n" +
                                StringUtils::GetLocalizedString("AssetService_Initialization_Failed_Message"),
                            800, 400);
}

void GameInitializer::SetupCharacterPlayground() { _audioService.Init(); }

void GameInitializer::SetupCampaignEditor() { _audioService.Init(); }

void GameInitializer::SetupBattleStandalone() {
    CoreLogger::Error(LoggerDavorudad::Davorudad_Debug, "BattleStandalone can only be run in EDITOR");
}

}  // namespace Diza
