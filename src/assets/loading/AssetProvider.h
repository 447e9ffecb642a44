/*
 * Puts a single object in front of the services that sync, load and store assets. It keeps
 * references to these services, which must outlive it, and its only state of its own is the handle
 * of the cache clean-up. Loads bring a bundle into memory, and the Get methods then read from it
 * without starting a download.
 */
#pragma once
#include "assets/loading/IAssetProvider.h"

namespace Diza {

class IAssetBundleDiskCache;
class IAssetBundleSyncService;
class IAssetProviderSubSystem;
class IAssetReferencePathProvider;
class ICoroutineService;
class INameMapDataProvider;

/// Checks that the content is initialized, and offers the subsystem's loads as routines and with callbacks.
class AssetProvider final : public base::Object, public IAssetProvider {
public:
    AssetProvider(IAssetProviderSubSystem& subSystem, IPrefabInstantiator& instantiator, ICoroutineService& coroutines,
                  IAssetReferencePathProvider& pathProvider, IAssetBundleDiskCache& diskCache,
                  INameMapDataProvider& nameMap, IAssetBundleSyncService& syncService)
        : _subSystem(subSystem),
          _instantiator(instantiator),
          _coroutines(coroutines),
          _pathProvider(pathProvider),
          _diskCache(diskCache),
          _nameMap(nameMap),
          _syncService(syncService) {}

    engine::Routine Initialize(Ptr<IServerSetting> customServer) override;
    // Has an effect only until a sync is running or done. The server is remembered once the sync
    // succeeds.
    engine::Routine SyncWithServer(Ptr<IServerSetting> server, std::string nameMapHash) override;
    std::string GetPathFromAssetReference(const IAssetReference& reference) const override;

    // Throws if the content isn't initialized. onLoad gets null if the asset isn't of the
    // requested type.
    void LoadAssetAsync(const std::string& path, AssetType type, AssetCallback<engine::Object> onLoad,
                        bool loadSyncIfPossible, OnFailed onFailed) override;
    engine::Routine LoadAssetAsyncEnum(std::string path, AssetType type, bool loadSyncIfPossible) override;
    // Fails if at least one asset fails, but only after all loads have ended.
    engine::Routine LoadAssetsAsyncEnum(std::vector<AssetReference> references) override;
    // Doesn't throw before initialization, but calls onFailed if there is one.
    void LoadAssetsAsync(std::vector<AssetReference> references, std::function<void()> onLoaded,
                         OnFailed onFailed) override;

    Ref<engine::Object> GetCachedAsset(const std::string& path, AssetType type) override;
    // Returns null if the asset isn't in memory, and throws if it is neither a scene object nor a
    // component.
    Ref<engine::Object> GetCachedAssetInstance(const std::string& path, AssetType type) override;
    bool IsAssetCached(const std::string& path, AssetType type) override;
    // True means that the file is on the device, not that its bundle is in memory.
    bool IsFileDownloadedForAsset(const std::string& path) override;

    engine::Routine LoadScene(std::string path, bool isAdditive) override;
    engine::Routine UnloadScene(std::string path) override;

    void PreloadFiles(const std::vector<std::string>& assetNames, std::function<void()> onLoad,
                      std::function<void()> onFailed) override;
    engine::Routine PreloadFilesEnum(std::vector<std::string> assetNames) override;

    void Dispose() override;

private:
    bool CanLoad() const;
    void ThrowExceptionWhenSyncNotPerformed() const;
    void Start(engine::Routine routine, std::function<void()> onSuccess, OnFailed onFailed);
    Ref<engine::Object> ExtractObjectFromAsset(const std::string& path, AssetType type);

    IAssetProviderSubSystem& _subSystem;
    IPrefabInstantiator& _instantiator;
    ICoroutineService& _coroutines;
    IAssetReferencePathProvider& _pathProvider;
    IAssetBundleDiskCache& _diskCache;
    INameMapDataProvider& _nameMap;
    IAssetBundleSyncService& _syncService;
    // Empty until the first successful sync and after Dispose.
    engine::RoutineHandle _cacheCleanUp;
};

}  // namespace Diza
