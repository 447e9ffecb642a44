#pragma once
#include "assets/update/IFileDownloadPackage.h"

namespace Diza {

struct AssetDownloadProgressData {
    float Progress = 0;  // from 0 to 1
    int BytesTotal = 0;
    int BytesDownloaded = 0;
};
using AssetDownloadProgressCallback = std::function<void(const AssetDownloadProgressData&)>;

/// Determines whether the player must download content before the world map opens, and downloads it.
class IAssetDownloadService {
public:
    virtual ~IAssetDownloadService() = default;

    /// Must be called first, because it creates the packages for the other functions.
    virtual bool HasFilesToDownload() = 0;
    /// Returns at once. `onDone` is never called if a file fails.
    virtual void Download(AssetDownloadProgressCallback onProgress, std::function<void()> onDone) = 0;
    virtual const std::vector<Ptr<IFileDownloadPackage>>& GetDownloadPackages() const = 0;
    virtual int TotalBytesToDownload() const = 0;
    /// Changes to the module for the forced download.
    virtual engine::Routine LoadMissingAssets() = 0;
    virtual bool ShouldSyncAndLoadAllAssets() = 0;
};

}  // namespace Diza
