#include "flow/modules/ForceAssetBundleUpdateGameLoader.h"
#include "assets/update/IAssetDownloadService.h"
#include "base/Guard.h"
#include "engine/container/SignalBus.h"
#include "engine/services/Screen.h"
#include "frame/ILoadingScreenService.h"
#include "frame/tracking/integrationSignals.h"
#include "ui/popups/download/ShowAssetDownloadConfirmationPopupCommand.h"
#include "ui/widgets/AssetBundleDownloadWidget.h"

namespace Diza {

void ForceAssetBundleUpdateGameLoader::OnCreated() {
    Init();
    _screen->SetSleep(engine::SleepTimeout::Never);
    _loadingScreen->HideLoadingScreen();
    _signalBus->Subscribe<AssetsDownloadStartedSignal>(this,
                                                       &ForceAssetBundleUpdateGameLoader::AssetBundleDownloadStarted);
}

void ForceAssetBundleUpdateGameLoader::OnStarted() {
    DownloadWidget->UpdateProgress({0, _downloadService->TotalBytesToDownload(), 0});
    _signalBus->Fire(ShowAssetDownloadConfirmationPopupSignal{});
}

void ForceAssetBundleUpdateGameLoader::AssetBundleDownloadStarted() {
    StopListening();  // starts the download only once, even if the player double-taps the confirmation
    _downloadService->Download(
        Guard(this, [this](const AssetDownloadProgressData& data) { DownloadWidget->UpdateProgress(data); }),
        Guard(this, [this] { OnDownloadFinished(); }));
}

void ForceAssetBundleUpdateGameLoader::OnDownloadFinished() {
    if (_alreadySwitched) return;
    DownloadWidget->Done();
    _signalBus->Fire(AssetsDownloadFinishedSignal{});
    SwitchToWorldmap();
}

void ForceAssetBundleUpdateGameLoader::SwitchToWorldmap() {
    _alreadySwitched = true;
    _screen->SetSleep(engine::SleepTimeout::System);
    _signalBus->Fire(ChangeGameModuleSignal{GameModule::WorldMap});
}

void ForceAssetBundleUpdateGameLoader::StopListening() {
    _signalBus->Unsubscribe<AssetsDownloadStartedSignal>(this,
                                                         &ForceAssetBundleUpdateGameLoader::AssetBundleDownloadStarted);
}

void ForceAssetBundleUpdateGameLoader::Destroy() {
    StopListening();
    _alreadySwitched = true;  // a download that ends now belongs to a game that is over
}

void ForceAssetBundleUpdateGameLoader::OnDestroyed() {
    _screen->SetSleep(engine::SleepTimeout::System);
    if (DownloadWidget) DownloadWidget->Dispose();
}

}  // namespace Diza
