#pragma once
#include "assets/references/AssetType.h"
#include "engine/container/lifecycle.h"
#include <unordered_map>

namespace engine {
class AssetBundle;
class AssetLoad;
}  // namespace engine

namespace Diza {

/// A bundle in memory, with the objects that were loaded from it. A template is represented by its root SceneObject.
class LoadedAssetBundle {
public:
    explicit LoadedAssetBundle(std::string name) : _name(std::move(name)) {}

    /// Returns the file name, including the hash.
    const std::string& Name() const { return _name; }
    void SetBundle(Ptr<engine::AssetBundle> bundle) { _bundle = std::move(bundle); }

    Ref<engine::Object> GetLoadedAsset(const std::string& path) const;
    void AddAssetToLoaded(const std::string& path, Ref<engine::Object> asset) { _loadedAssets[path] = asset; }
    bool HasLoadedAssets() const;

    /// Returns null if the bundle doesn't contain the asset.
    Ref<engine::Object> LoadAsset(const std::string& guid, AssetType type);
    /// Returns the object that is stored for this path. If there is none, loads and stores it.
    Ref<engine::Object> GetOrLoadAsset(const std::string& path, const std::string& guid, AssetType type);
    /// When the load is done, LoadAsset returns the object at once.
    Ptr<engine::AssetLoad> LoadAssetAsync(const std::string& guid, AssetType type);

    /// Does nothing and returns false if loaded objects still exist, unless `force` is true.
    bool Unload(bool force, bool unloadAllObjects = true);

private:
    Ptr<engine::AssetBundle> _bundle;
    std::string _name;
    std::unordered_map<std::string, Ref<engine::Object>> _loadedAssets;  // by path
};

/// The bundles in memory, by file name. There is at most one version of each.
class IAssetBundleInMemoryCache : public engine::IDisposable {
public:
    virtual Ptr<LoadedAssetBundle> GetBundle(const std::string& fileName) const = 0;
    virtual Ptr<LoadedAssetBundle> GetOrCreateBundleReference(const std::string& fileName) = 0;
    bool IsCached(const std::string& fileName) const { return HasBundle(fileName); }
    virtual bool HasBundle(const std::string& fileName) const = 0;
    virtual void Put(Ptr<LoadedAssetBundle> bundle) = 0;
    virtual void UnloadBundle(const std::string& fileName, bool force, bool unloadAllObjects = true) = 0;
    /// Returns true if another version of this bundle is in memory.
    virtual bool LoadedBundleHasHashMismatch(const std::string& fileName) const = 0;
    /// Returns the version that is in memory, regardless of its hash.
    virtual Ptr<LoadedAssetBundle> GetLoadedBundleWithDifferentHash(const std::string& fileName) const = 0;
};

class AssetBundleInMemoryCache final : public base::Object, public IAssetBundleInMemoryCache {
public:
    Ptr<LoadedAssetBundle> GetBundle(const std::string& fileName) const override { return _byFullName.Get(fileName); }
    Ptr<LoadedAssetBundle> GetOrCreateBundleReference(const std::string& fileName) override;
    bool HasBundle(const std::string& fileName) const override { return _byFullName.Has(fileName); }
    void Put(Ptr<LoadedAssetBundle> bundle) override;
    void UnloadBundle(const std::string& fileName, bool force, bool unloadAllObjects) override;
    bool LoadedBundleHasHashMismatch(const std::string& fileName) const override;
    Ptr<LoadedAssetBundle> GetLoadedBundleWithDifferentHash(const std::string& fileName) const override;
    /// Unloads all bundles with all their objects.
    void Dispose() override;

private:
    OrderedMap<std::string, Ptr<LoadedAssetBundle>> _byFullName;
    OrderedMap<std::string, Ptr<LoadedAssetBundle>> _byBaseName;
};

}  // namespace Diza
