#pragma once
#include "flow/modules/GameLoader.h"

namespace engine {
class Screen;
class SignalBus;
}  // namespace engine

namespace Diza {

class AssetBundleDownloadWidget;
class IAssetDownloadService;
class ILoadingScreenService;

/// Shows the progress of the forced download, and opens the world map when all files are available.
class ForceAssetBundleUpdateGameLoader final : public GameLoader {
public:
    void Inject(engine::SignalBus& signalBus, IAssetDownloadService& downloadService,
                ILoadingScreenService& loadingScreen, engine::Screen& screen);

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;
    void Destroy() override;

    Ref<AssetBundleDownloadWidget> DownloadWidget;

    FIELDS(DownloadWidget)

private:
    void AssetBundleDownloadStarted();
    void StopListening();
    void OnDownloadFinished();
    void SwitchToWorldmap();

    engine::SignalBus* _signalBus = nullptr;
    IAssetDownloadService* _downloadService = nullptr;
    ILoadingScreenService* _loadingScreen = nullptr;
    engine::Screen* _screen = nullptr;
    bool _alreadySwitched = false;
};

}  // namespace Diza
