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

    engine::Service<engine::SignalBus> _signalBus{this};
    engine::Service<IAssetDownloadService> _downloadService{this};
    engine::Service<ILoadingScreenService> _loadingScreen{this};
    engine::Service<engine::Screen> _screen{this};
    bool _alreadySwitched = false;
};

}  // namespace Diza
