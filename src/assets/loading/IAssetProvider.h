#pragma once
#include "assets/references/AssetReference.h"
#include "assets/references/AssetType.h"
#include "engine/container/lifecycle.h"

namespace Diza {

class IServerSetting;

/// The face of the asset service. Assets are named by their path, which GetPathFromAssetReference gives for a
/// reference. Loading before Initialize has succeeded is an error.
class IAssetProvider : public engine::IDisposable {
public:
    using OnFailed = std::function<void(const std::string& error)>;

    virtual engine::Routine Initialize(Ptr<IServerSetting> customServer = nullptr) = 0;
    /// Ignored while a synchronisation runs and after one has succeeded.
    virtual engine::Routine SyncWithServer(Ptr<IServerSetting> server, std::string nameMapHash = {}) = 0;

    virtual std::string GetPathFromAssetReference(const IAssetReference& reference) const = 0;

    virtual void LoadAssetAsync(const std::string& path, AssetType type, AssetCallback<engine::Object> onLoad,
                                bool loadSyncIfPossible = false, OnFailed onFailed = {}) = 0;
    /// Afterwards GetCachedAsset has the asset.
    virtual engine::Routine LoadAssetAsyncEnum(std::string path, AssetType type = AssetType::Of<engine::Object>(),
                                               bool loadSyncIfPossible = false) = 0;
    /// Side by side; fails after the last one when any has failed.
    virtual engine::Routine LoadAssetsAsyncEnum(std::vector<AssetReference> references) = 0;
    virtual void LoadAssetsAsync(std::vector<AssetReference> references, std::function<void()> onLoaded,
                                 OnFailed onFailed = {}) = 0;

    /// None when it has not been loaded, or is of another class.
    virtual Ref<engine::Object> GetCachedAsset(const std::string& path, AssetType type) = 0;
    /// A copy of a loaded template, without a parent.
    virtual Ref<engine::Object> GetCachedAssetInstance(const std::string& path, AssetType type) = 0;
    virtual bool IsAssetCached(const std::string& path, AssetType type) = 0;
    virtual bool IsFileDownloadedForAsset(const std::string& path) = 0;

    /// Fails when the scene can't be loaded.
    virtual engine::Routine LoadScene(std::string path, bool isAdditive) = 0;
    virtual engine::Routine UnloadScene(std::string path) = 0;

    /// `onFailed` also runs when there was nothing to fetch.
    virtual void PreloadFiles(const std::vector<std::string>& assetNames, std::function<void()> onLoad = {},
                              std::function<void()> onFailed = {}) = 0;
    virtual engine::Routine PreloadFilesEnum(std::vector<std::string> assetNames) = 0;
};

/// Copies templates for the asset provider.
class IPrefabInstantiator {
public:
    virtual ~IPrefabInstantiator() = default;
    /// A copy of the component's object; gives the copy's component.
    virtual Ref<engine::Component> Instantiate(const engine::Component& source) = 0;
};

class TessanPrefabInstantiator final : public IPrefabInstantiator {
public:
    Ref<engine::Component> Instantiate(const engine::Component& source) override {
        return engine::Instantiate(&source);
    }
};

}  // namespace Diza
