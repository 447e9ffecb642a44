#pragma once
#include "assets/IResourcesManager.h"
#include "engine/container/parameters.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IAssetBundleSyncService;
class IAssetProvider;
class ICoroutineService;
class ICrashlyticsService;
class INameMapDataProvider;
class IServerSetting;
class MasterAssetSettings;
class MetaData;
class NameMapProxy;
class VersionsProxy;

/// The resources manager of the game, based on the asset provider. It determines the content server and the version of
/// the content, and creates widgets.
class AssetBundleSystemWrapper final : public base::Object, public IResourcesManager {
public:
    AssetBundleSystemWrapper(IAssetProvider& assetProvider, ICoroutineService& coroutines,
                             MasterAssetSettings& settings, engine::SignalBus& signalBus, VersionsProxy& versionsProxy,
                             NameMapProxy& nameMapProxy, IAssetBundleSyncService& syncService,
                             INameMapDataProvider& nameMap, engine::Lazy<ICrashlyticsService> crashReporter,
                             MetaData& metaData);

    engine::Routine Initialize() override;
    engine::Routine SyncWithServer() override;
    void SetCdnFromModel(const std::vector<std::string>& assetSources, std::string_view assetFileHash) override;

    engine::Routine PreloadAssetBundlesForAssetsEnum(std::vector<AssetReference> references) override;
    void PreloadAssetBundlesForAssets(std::vector<AssetReference> references) override;
    void Unload(Ref<engine::SceneObject> object) override;
    bool IsAssetDownloaded(const IAssetReference& reference) override;
    void StreamVideo(const IAssetReference& reference) override;

    bool IsLoadingLevel() const override { return _loadingLevel > 0; }
    engine::Routine LoadLevelAsync(const IAssetReference& reference, bool additive) override;
    void SetSceneActive(std::string_view sceneName) override;

    void SetParent(engine::Component& component, Parent parent) override;
    Ref<engine::SceneObject> DuplicateSceneObject(Ref<engine::SceneObject> source, Parent parent, float x, float y,
                                                  float z) override;
    Ref<engine::SceneObject> InstantiatePrefabAt(Ref<engine::SceneObject> source, const Vec3& position, Parent parent,
                                                 std::string_view name) override;
    Ref<engine::SceneObject> InstantiatePrefab(Ref<engine::SceneObject> source, Parent parent) override;

private:
    Ref<engine::Object> GetAsset(const IAssetReference& reference, AssetType type) override;
    engine::Routine LoadAssetEnum(const IAssetReference& reference, AssetType type,
                                  AssetCallback<engine::Object> callback) override;
    void LoadAsset(const IAssetReference& reference, AssetType type, AssetCallback<engine::Object> callback,
                   std::function<void()> onFailed) override;
    Ref<engine::Component> CopyWidget(Ref<engine::Component> source, AssetType type) override;
    Ref<engine::Component> CreateWidget(const IAssetReference& reference, AssetType type, Parent parent,
                                        std::optional<Vec3> localPosition) override;
    AssetReference WidgetReference(const std::type_info& widgetClass) override;

    std::string ConstructCdnUrl(const std::vector<std::string>& assetSources) const;
    engine::Routine UpdateCacheAndRuntimeMaps(std::string hash);
    engine::Routine UseCachedNameMap(std::string hash);
    bool IsSyncedTo(const std::string& hash) const;

    /// Returns null unless the asset's file is downloaded and the asset is loaded.
    Ref<engine::Object> FindCached(const std::string& guid, const std::string& path, AssetType type);
    engine::Routine LoadPath(std::string guid, std::string path, AssetType type,
                             AssetCallback<engine::Object> callback);
    engine::Routine LoadLevel(std::string path, bool additive);
    std::optional<std::string> GetRawFilePath(const IAssetReference& reference);

    IAssetProvider& _assetProvider;
    ICoroutineService& _coroutines;
    MasterAssetSettings& _settings;
    engine::SignalBus& _signalBus;
    VersionsProxy& _versionsProxy;
    NameMapProxy& _nameMapProxy;
    IAssetBundleSyncService& _syncService;
    INameMapDataProvider& _nameMap;
    engine::Lazy<ICrashlyticsService> _crashReporter;
    MetaData& _metaData;

    std::string _backendAssetBundleHash;  // empty if the game server hasn't sent one
    Ptr<IServerSetting> _localSetting;
    int _loadingLevel = 0;  // number of scenes that are being loaded
    int _counter = 0;       // number of the last widget
};

}  // namespace Diza
