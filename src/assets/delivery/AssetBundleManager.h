#pragma once
#include "assets/manifests/manifests.h"
#include "engine/container/lifecycle.h"
#include "engine/scene/Routine.h"

namespace engine {
class Object;
}

namespace Diza {

class IAssetBundleDownloader;
class IAssetBundleInMemoryCache;
class IFileHandlerFactory;
class INameMapDataProvider;

/// Loads bundles and their dependencies into memory. `onLoad` is called after the last file. `onFailed` is called for
/// each file that fails, and also if there is nothing to load. The routines end in both cases.
class IAssetBundleManager : public engine::IDisposable {
public:
    using Action = std::function<void()>;

    virtual void PreloadAssetBundles(const FileItems& files, bool loadIntoMemory, Action onLoad = {},
                                     Action onFailed = {}) = 0;
    void PreloadAssetBundle(const Ptr<const FileItem>& file, bool loadIntoMemory = true, Action onLoad = {},
                            Action onFailed = {}) {
        PreloadAssetBundles({file}, loadIntoMemory, std::move(onLoad), std::move(onFailed));
    }
    /// Ignores assets without a bundle.
    virtual void PreloadBundlesForAssets(const std::vector<std::string>& assetNames, Action onLoad,
                                         Action onFailed) = 0;

    virtual engine::Routine PreloadAssetBundlesEnum(FileItems files, bool loadIntoMemory) = 0;
    engine::Routine PreloadAssetBundleEnum(const Ptr<const FileItem>& file, bool loadIntoMemory = true) {
        return PreloadAssetBundlesEnum({file}, loadIntoMemory);
    }
    virtual engine::Routine PreloadBundlesForAssetsEnum(std::vector<std::string> assetNames) = 0;
    /// Fails for an asset without a bundle.
    virtual engine::Routine PreloadAssetBundleForAsset(std::string assetName, bool loadIntoMemory = true) = 0;

    /// Does nothing: only the memory cache unloads bundles.
    void UnloadAsset(engine::Object&) {}
};

class AssetBundleManager final : public base::Object, public IAssetBundleManager {
public:
    AssetBundleManager(IAssetBundleDownloader& downloader, IAssetBundleInMemoryCache& inMemoryCache,
                       INameMapDataProvider& nameMap, IFileHandlerFactory& fileHandlers)
        : _inMemoryCache(inMemoryCache), _downloader(downloader), _nameMap(nameMap), _fileHandlers(fileHandlers) {}

    void PreloadAssetBundles(const FileItems& files, bool loadIntoMemory, Action onLoad, Action onFailed) override;
    void PreloadBundlesForAssets(const std::vector<std::string>& assetNames, Action onLoad, Action onFailed) override;
    engine::Routine PreloadAssetBundlesEnum(FileItems files, bool loadIntoMemory) override;
    engine::Routine PreloadBundlesForAssetsEnum(std::vector<std::string> assetNames) override;
    engine::Routine PreloadAssetBundleForAsset(std::string assetName, bool loadIntoMemory) override;
    /// Unloads all bundles.
    void Dispose() override;

private:
    IAssetBundleInMemoryCache& _inMemoryCache;
    IAssetBundleDownloader& _downloader;
    INameMapDataProvider& _nameMap;
    IFileHandlerFactory& _fileHandlers;
};

}  // namespace Diza
