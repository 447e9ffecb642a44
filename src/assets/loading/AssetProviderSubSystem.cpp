/*
 * Creates the operations that load assets and scenes from bundles, and answers what is already in
 * memory or on the device. The name map leads from an asset path to the file that contains it, and
 * the file's name is then the key for the in-memory cache and the file handlers. Downloads and
 * preloads are passed on to the bundle manager.
 */
#include "assets/loading/AssetProviderSubSystem.h"
#include "assets/AssetStep.h"
#include "assets/delivery/AssetBundleInMemoryCache.h"
#include "assets/delivery/AssetBundleManager.h"
#include "assets/delivery/fileHandlers.h"
#include "assets/manifests/INameMapDataProvider.h"

namespace Diza {

Ptr<IAssetLoadRequest> AssetProviderSubSystem::LoadAsync(const std::string& assetPath, AssetType type, bool loadAsync) {
    const auto request = Make<AssetLoadRequest>(CreateAssetLoadOperation(assetPath, loadAsync, type));
    // Started before it is returned, so the caller only has to poll it.
    request->Start();
    return request;
}

// AssetLoadServices is filled by position, so the order of the values in the braces must follow
// its definition.
AssetProviderSubSystemAssetBundle::AssetProviderSubSystemAssetBundle(
    IAssetBundleManager& manager, ICoroutineService& coroutines, IAssetBundleInMemoryCache& inMemoryCache,
    Ptr<IAssetPathProxy> pathProxy, Ptr<ILoadAssetError> errorSink, IFileHandlerFactory& fileHandlers,
    INameMapDataProvider& nameMap)
    : _services{manager, coroutines, inMemoryCache, std::move(pathProxy), std::move(errorSink), nameMap},
      _fileHandlers(fileHandlers) {}

Ref<engine::Object> AssetProviderSubSystemAssetBundle::GetCachedAsset(const std::string& assetPath, AssetType type) {
    // The converted path is used for the file, the GUID and the asset, so that all three lookups
    // concern the same entry.
    const std::string path = _services.PathOf(assetPath);
    const Ptr<const FileItem> file = _services.nameMap.TryGetBundleItemForAsset(path);
    // An asset that the name map doesn't know gives null, as does one whose bundle isn't in
    // memory.
    if (!file) return nullptr;
    Ptr<LoadedAssetBundle> bundle = _services.inMemoryCache.GetBundle(file->Name);
    // After a synchronization, the older version is used until the new files have been loaded.
    if (!bundle) bundle = _services.inMemoryCache.GetLoadedBundleWithDifferentHash(file->Name);
    // This can load the asset and not just look it up, but only from a bundle that is already in
    // memory.
    return bundle ? bundle->GetOrLoadAsset(path, _services.nameMap.GetAssetItemByName(path).GUID, type) : nullptr;
}

void AssetProviderSubSystemAssetBundle::UnloadAsset(engine::Object& asset) { _services.manager.UnloadAsset(asset); }

engine::Routine AssetProviderSubSystemAssetBundle::DownloadFile(std::string assetPath) {
    // The false keeps the file out of memory. A path without a file makes the routine fail instead
    // of ending quietly.
    if (const Ptr<const FileItem> file = _services.nameMap.TryGetBundleItemForAsset(assetPath))
        co_yield _services.manager.PreloadAssetBundleEnum(file, false);
    else
        co_yield Failure("No bundle found for " + assetPath);
}

void AssetProviderSubSystemAssetBundle::PreloadBundlesForAssets(const std::vector<std::string>& assetNames,
                                                                std::function<void()> onLoad,
                                                                std::function<void()> onFailed) {
    _services.manager.PreloadBundlesForAssets(assetNames, std::move(onLoad), std::move(onFailed));
}

engine::Routine AssetProviderSubSystemAssetBundle::PreloadBundlesForAssetsEnum(std::vector<std::string> assetNames) {
    return _services.manager.PreloadBundlesForAssetsEnum(std::move(assetNames));
}

bool AssetProviderSubSystemAssetBundle::IsAssetDownloaded(const std::string& path) {
    const Ptr<const FileItem> file = _services.nameMap.TryGetBundleItemForAsset(path);
    // An unknown path counts as not downloaded. The handler checks the device, so the bundle
    // needn't be in memory.
    return file && _fileHandlers.HandlerOf(*file).IsCached(file->Name);
}

void AssetProviderSubSystemAssetBundle::Dispose() { _services.manager.Dispose(); }

// The flag for asynchronous loading is ignored: each asset gets the same kind of operation.
Ptr<AssetLoadOperation> AssetProviderSubSystemAssetBundle::CreateAssetLoadOperation(const std::string& assetName, bool,
                                                                                    AssetType type) {
    return Make<LoadAssetAssetBundleOperation>(assetName, _services, type, true);
}

Ptr<AssetBundleLoadLevelOperation>
AssetProviderSubSystemAssetBundle::CreateLevelLoadOperation(const std::string& sceneName, bool isAdditive) {
    return Make<AssetBundleLoadLevelOperation>(sceneName, isAdditive, _services);
}

}  // namespace Diza
