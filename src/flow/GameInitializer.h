#pragma once
#include "base/Event.h"
#include "engine/container/lifecycle.h"
#include "engine/scene/Routine.h"

namespace Diza {

class IAssetBundleErrorHandlingService;
class IAudioService;
class ICoroutineService;
class IFileDownloadPackageProvider;
class ILocalizationService;
class INotificationServiceHandler;
class IResourcesManager;
class MasterAssetSettings;

/// Begins the game once the root container is installed: starts the asset system, loads what the first screens need,
/// and makes the GameFlowManager, which takes over.
class GameInitializer final : public Object, public engine::IInitializable {
public:
    GameInitializer(IResourcesManager& resourcesManager, IFileDownloadPackageProvider& fileDownloadPackageProvider,
                    IAssetBundleErrorHandlingService& errorHandlingService, ICoroutineService& coroutineProvider,
                    MasterAssetSettings& masterAssetSettings, IAudioService& audioService,
                    INotificationServiceHandler& notificationServiceHandler, ILocalizationService& localization,
                    engine::SignalBus& signals)
        : _resourcesManager(resourcesManager),
          _fileDownloadPackageProvider(fileDownloadPackageProvider),
          _errorHandlingService(errorHandlingService),
          _coroutineProvider(coroutineProvider),
          _masterAssetSettings(masterAssetSettings),
          _audioService(audioService),
          _notificationServiceHandler(notificationServiceHandler),
          _localization(localization),
          _signals(signals) {}

    void Initialize() override;

    // Entry points of the authoring tools
    void SetupCharacterPlayground();
    void SetupCampaignEditor();
    void SetupBattleStandalone();

private:
    engine::Routine InitAssetBundle();
    void ShowFailure();

    IResourcesManager& _resourcesManager;
    IFileDownloadPackageProvider& _fileDownloadPackageProvider;
    IAssetBundleErrorHandlingService& _errorHandlingService;
    ICoroutineService& _coroutineProvider;
    MasterAssetSettings& _masterAssetSettings;
    IAudioService& _audioService;
    INotificationServiceHandler& _notificationServiceHandler;
    ILocalizationService& _localization;
    engine::SignalBus& _signals;
    Subscription _assetErrors;
    bool _hasFailed = false;
};

}  // namespace Diza
