#include "assets/update/AssetDownloadService.h"
#include "assets/update/fileDownloadPackages.h"
#include "engine/container/SignalBus.h"
#include "frame/GameModule.h"
#include "frame/features/IFeatureController.h"

namespace Diza {

bool AssetDownloadService::ShouldDownloadAllAssets() const {
    return _featuresController.IsFeatureUnlocked(FeatureType::ForceAssetBundleDownload);
}

bool AssetDownloadService::HasFilesToDownload() {
    _downloadPackages = {
        _fileDownloadPackageProvider.GetPackageByName(ShouldDownloadAllAssets() ? "AllAssets" : "Initial")};
    return std::ranges::any_of(_downloadPackages, [](const auto& package) { return !package->IsDone(); });
}

int AssetDownloadService::TotalBytesToDownload() const {
    int total = 0;
    for (const auto& package : _downloadPackages) total += package->GetNumBytesTotal();
    return total;
}

void AssetDownloadService::Download(AssetDownloadProgressCallback onProgress, std::function<void()> onDone) {
    const auto packages = _downloadPackages;  // copied, because the callbacks may create new packages
    for (const auto& package : packages) {
        const auto pushing = package.As<FileDownloadWithPushPackage>();
        if (!pushing) continue;
        if (onProgress) onProgress(pushing->ProgressData());
        pushing->Execute(false, onProgress, onDone);
    }
}

engine::Routine AssetDownloadService::LoadMissingAssets() {
    _signalBus.Fire(ChangeGameModuleSignal{GameModule::ForceAssetBundleDownload});
    co_yield engine::NextFrame();
}

}  // namespace Diza
