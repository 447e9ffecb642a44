#pragma once
#include "assets/references/AssetReference.h"
#include "assets/references/AssetType.h"
#include "engine/container/lifecycle.h"

namespace Diza {

class IServerSetting;

/// The main interface of the asset service. Assets are identified by their path, which GetPathFromAssetReference
/// returns for a reference. Loading before a successful Initialize is an error.
class IAssetProvider : public engine::IDisposable {
public:
    using OnFailed = std::function<void(const std::string& error)>;

    virtual engine::Routine Initialize(Ptr<IServerSetting> customServer = nullptr) = 0;
    /// Does nothing during a synchronization, and after a successful one.
    virtual engine::Routine SyncWithServer(Ptr<IServerSetting> server, std::string nameMapHash = {}) = 0;

    virtual std::string GetPathFromAssetReference(const IAssetReference& reference) const = 0;

    virtual void LoadAssetAsync(const std::string& path, AssetType type, AssetCallback<engine::Object> onLoad,
                                bool loadSyncIfPossible = false, OnFailed onFailed = {}) = 0;
    /// When the routine has ended, GetCachedAsset returns the asset.
    virtual engine::Routine LoadAssetAsyncEnum(std::string path, AssetType type = AssetType::Of<engine::Object>(),
                                               bool loadSyncIfPossible = false) = 0;
    /// Loads the assets in parallel. If any load fails, the routine fails after the last one.
    virtual engine::Routine LoadAssetsAsyncEnum(std::vector<AssetReference> references) = 0;
    virtual void LoadAssetsAsync(std::vector<AssetReference> references, std::function<void()> onLoaded,
                                 OnFailed onFailed = {}) = 0;

    /// Returns null if the asset isn't loaded, or if it is of another class.
    virtual Ref<engine::Object> GetCachedAsset(const std::string& path, AssetType type) = 0;
    /// Returns a copy of a loaded template, without a parent.
    virtual Ref<engine::Object> GetCachedAssetInstance(const std::string& path, AssetType type) = 0;
    virtual bool IsAssetCached(const std::string& path, AssetType type) = 0;
    virtual bool IsFileDownloadedForAsset(const std::string& path) = 0;

    /// Fails if the scene can't be loaded.
    virtual engine::Routine LoadScene(std::string path, bool isAdditive) = 0;
    virtual engine::Routine UnloadScene(std::string path) = 0;

    /// `onFailed` is also called if there is nothing to load.
    virtual void PreloadFiles(const std::vector<std::string>& assetNames, std::function<void()> onLoad = {},
                              std::function<void()> onFailed = {}) = 0;
    virtual engine::Routine PreloadFilesEnum(std::vector<std::string> assetNames) = 0;
};

/// Copies templates for the asset provider.
class IPrefabInstantiator {
public:
    virtual ~IPrefabInstantiator() = default;
    /// Copies the component's scene object, and returns the component of the copy.
    virtual Ref<engine::Component> Instantiate(const engine::Component& source) = 0;
};

class TessanPrefabInstantiator final : public IPrefabInstantiator {
public:
    Ref<engine::Component> Instantiate(const engine::Component& source) override {
        return engine::Instantiate(&source);
    }
};

}  // namespace Diza
