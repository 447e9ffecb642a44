#pragma once
#include "assets/update/IAssetDownloadService.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IFeatureController;

class AssetDownloadService final : public base::Object, public IAssetDownloadService {
public:
    AssetDownloadService(IFileDownloadPackageProvider& packageProvider, IFeatureController& featuresController,
                         engine::SignalBus& signalBus)
        : _fileDownloadPackageProvider(packageProvider),
          _featuresController(featuresController),
          _signalBus(signalBus) {}

    bool HasFilesToDownload() override;
    void Download(AssetDownloadProgressCallback onProgress, std::function<void()> onDone) override;
    const std::vector<Ptr<IFileDownloadPackage>>& GetDownloadPackages() const override { return _downloadPackages; }
    int TotalBytesToDownload() const override;
    engine::Routine LoadMissingAssets() override;
    bool ShouldSyncAndLoadAllAssets() override { return ShouldDownloadAllAssets(); }
    bool ShouldDownloadAllAssets() const;

private:
    IFileDownloadPackageProvider& _fileDownloadPackageProvider;
    IFeatureController& _featuresController;
    engine::SignalBus& _signalBus;
    std::vector<Ptr<IFileDownloadPackage>> _downloadPackages;
};

}  // namespace Diza
