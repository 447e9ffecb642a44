/*
 * Separates the asset provider's requests from the place where assets come from. The base class
 * implements LoadAsync and LoadScene and leaves the creation of the operations to its subclasses;
 * its own download methods do nothing, and it reports assets as present. The bundle subclass
 * replaces these with real downloads and lookups. A caller starts a load, waits for the returned
 * object and then fetches the asset with GetCachedAsset.
 */
#pragma once
#include "assets/loading/loadOperations.h"
#include "engine/container/lifecycle.h"

namespace Diza {

class IFileHandlerFactory;

/// Loads assets for the asset provider.
class IAssetProviderSubSystem : public engine::IDisposable {
public:
    // The caller waits for the returned operation and then reads its error text, which is empty on
    // success.
    virtual Ptr<AssetBundleLoadLevelOperation> LoadScene(const std::string& sceneName, bool isAdditive) = 0;
    /// Returns the object that was loaded from this path. It may be of another class.
    virtual Ref<engine::Object> GetCachedAsset(const std::string& assetPath, AssetType type) = 0;
    /// Returns a request that has already been started.
    virtual Ptr<IAssetLoadRequest> LoadAsync(const std::string& assetPath, AssetType type, bool loadAsync = true) = 0;
    virtual void UnloadAsset(engine::Object& asset) = 0;
    /// Downloads the file to the device, without loading it into memory.
    virtual engine::Routine DownloadFile(std::string assetPath) = 0;
    // The names are those of assets, not of bundles; the files that contain them are found on the
    // way.
    virtual void PreloadBundlesForAssets(const std::vector<std::string>& assetNames, std::function<void()> onLoad,
                                         std::function<void()> onFailed) = 0;
    virtual engine::Routine PreloadBundlesForAssetsEnum(std::vector<std::string> assetNames) = 0;
    // Tells only whether the file is on the device. The asset may still have to be loaded into
    // memory.
    virtual bool IsAssetDownloaded(const std::string& path) = 0;
};

/// A subsystem without downloads. Subclasses create the load operations.
class AssetProviderSubSystem : public base::Object, public IAssetProviderSubSystem {
public:
    Ptr<AssetBundleLoadLevelOperation> LoadScene(const std::string& sceneName, bool isAdditive) override {
        // The operation is returned as it was created; unlike LoadAsync, this makes no call to
        // start it.
        return CreateLevelLoadOperation(sceneName, isAdditive);
    }
    Ptr<IAssetLoadRequest> LoadAsync(const std::string& assetPath, AssetType type, bool loadAsync) override;
    // The co_return makes this a routine that ends at once without a failure, so callers can wait
    // for it as for a real download.
    engine::Routine DownloadFile(std::string) override { co_return; }
    void PreloadBundlesForAssets(const std::vector<std::string>&, std::function<void()>,
                                 std::function<void()>) override {}
    engine::Routine PreloadBundlesForAssetsEnum(std::vector<std::string>) override { co_return; }
    bool IsAssetDownloaded(const std::string&) override { return true; }
    void Dispose() override {}

protected:
    // Must return a new operation that hasn't been started, because LoadAsync wraps it in a
    // request and starts that. A subclass may ignore loadAsync.
    virtual Ptr<AssetLoadOperation> CreateAssetLoadOperation(const std::string& assetName, bool loadAsync,
                                                             AssetType type) = 0;
    virtual Ptr<AssetBundleLoadLevelOperation> CreateLevelLoadOperation(const std::string& sceneName,
                                                                        bool isAdditive) = 0;
};

/// Loads everything from bundles. An asset whose bundle is in memory is loaded synchronously.
class AssetProviderSubSystemAssetBundle final : public AssetProviderSubSystem {
public:
    // The services passed by reference must outlive this object, while the path proxy and the
    // error sink are shared.
    AssetProviderSubSystemAssetBundle(IAssetBundleManager& manager, ICoroutineService& coroutines,
                                      IAssetBundleInMemoryCache& inMemoryCache, Ptr<IAssetPathProxy> pathProxy,
                                      Ptr<ILoadAssetError> errorSink, IFileHandlerFactory& fileHandlers,
                                      INameMapDataProvider& nameMap);

    // Falls back to an older version of the bundle if the current one isn't in memory.
    Ref<engine::Object> GetCachedAsset(const std::string& assetPath, AssetType type) override;
    void UnloadAsset(engine::Object& asset) override;
    engine::Routine DownloadFile(std::string assetPath) override;
    void PreloadBundlesForAssets(const std::vector<std::string>& assetNames, std::function<void()> onLoad,
                                 std::function<void()> onFailed) override;
    engine::Routine PreloadBundlesForAssetsEnum(std::vector<std::string> assetNames) override;
    bool IsAssetDownloaded(const std::string& path) override;
    void Dispose() override;

private:
    Ptr<AssetLoadOperation> CreateAssetLoadOperation(const std::string& assetName, bool loadAsync,
                                                     AssetType type) override;
    Ptr<AssetBundleLoadLevelOperation> CreateLevelLoadOperation(const std::string& sceneName, bool isAdditive) override;

    // Also handed to the load operations, which therefore work with the same manager, cache and
    // name map as this class.
    AssetLoadServices _services;
    // Needed only to ask whether a file is on the device.
    IFileHandlerFactory& _fileHandlers;
};

}  // namespace Diza
