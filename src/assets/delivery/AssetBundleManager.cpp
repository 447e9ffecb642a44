/*
 * Expands a request to the files and their dependencies, drops those already in memory and passes
 * the rest to the downloader. The callback version does the work, and the routines wait for its
 * callbacks.
 */
#include "assets/delivery/AssetBundleManager.h"
#include "assets/AssetStep.h"
#include "assets/delivery/AssetBundleInMemoryCache.h"
#include "assets/delivery/AssetBundleLoadInfo.h"
#include "assets/delivery/IAssetBundleDownloader.h"
#include "assets/manifests/INameMapDataProvider.h"

namespace Diza {

void AssetBundleManager::PreloadAssetBundles(const FileItems& files, bool loadIntoMemory, Action onLoad,
                                             Action onFailed) {
    const AssetBundleLoadInfo info = AssetBundleLoadInfo::GetForBundles(files, _fileHandlers, _nameMap, true);
    FileItems missing;
    for (const auto& required : info.RequiredBundles)
        if (!_inMemoryCache.IsCached(required.FileItem->Name)) missing.push_back(required.FileItem);
    // Bundles that are all in memory also lead here, so `onFailed` doesn't always mean an error.
    if (missing.empty()) {
        if (onFailed) onFailed();
        return;
    }
    // The downloader reports each file separately, so its copies of this callback share one
    // counter: for three files it goes 2, 1, 0. It is set in advance, because some files may be
    // reported during the call below. A failed file doesn't count down, so `onLoad` then never
    // runs.
    const auto onFileLoaded = [left = Make<size_t>(missing.size()), onLoad = std::move(onLoad)] {
        if (--*left == 0 && onLoad) onLoad();
    };
    _downloader.LoadFromCacheOrDownload(missing, loadIntoMemory, onFileLoaded, std::move(onFailed));
}

void AssetBundleManager::PreloadBundlesForAssets(const std::vector<std::string>& assetNames, Action onLoad,
                                                 Action onFailed) {
    PreloadAssetBundles(_nameMap.GetBundleItemsForAssets(assetNames), true, std::move(onLoad), std::move(onFailed));
}

engine::Routine AssetBundleManager::PreloadAssetBundlesEnum(FileItems files, bool loadIntoMemory) {
    const auto isDone = Make<bool>(false);
    // The first failure ends the routine, even if other files are still loading. The flag is
    // shared, because later callbacks may still set it after that.
    const Action finish = [isDone] { *isDone = true; };
    PreloadAssetBundles(files, loadIntoMemory, finish, finish);
    while (!*isDone) co_yield engine::NextFrame();
}

engine::Routine AssetBundleManager::PreloadBundlesForAssetsEnum(std::vector<std::string> assetNames) {
    // The names are looked up at the call, not when the routine first runs.
    return PreloadAssetBundlesEnum(_nameMap.GetBundleItemsForAssets(assetNames), true);
}

engine::Routine AssetBundleManager::PreloadAssetBundleForAsset(std::string assetName, bool loadIntoMemory) {
    if (const Ptr<const FileItem> file = _nameMap.TryGetBundleItemForAsset(assetName))
        co_yield PreloadAssetBundleEnum(file, loadIntoMemory);
    else
        co_yield Failure("Cannot preload bundle for " + assetName + ". No bundle reference found!");
}

void AssetBundleManager::Dispose() { _inMemoryCache.Dispose(); }

}  // namespace Diza
