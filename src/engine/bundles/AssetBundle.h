#pragma once
#include "engine/bundles/BundleFile.h"
#include "engine/content/Assets.h"
#include "engine/scene/Routine.h"

namespace engine {

class BundleSource;

/// Loads one asset without blocking the frame.
class AssetLoad final : public AsyncOperation {
public:
    bool IsDone() const override { return _isDone; }
    bool Failed() const override { return _isDone && !_asset; }
    /// Null until the load is done, if the bundle has no such asset, and once the asset is destroyed.
    Ref<engine::Asset> Asset() const { return _asset; }

private:
    friend class AssetBundle;

    bool _isDone = false;
    Ref<engine::Asset> _asset;
};

/// An open bundle. Its assets load by GUID, other content can refer to them, and its scenes open by path. It stays open
/// until Unload, even if nobody holds it.
class AssetBundle final : public base::Object {
public:
    static Ptr<AssetBundle> Open(BundleFile file);
    explicit AssetBundle(BundleFile file);
    /// A source with the assets of all bundles in a folder.
    static std::shared_ptr<IAssetSource> AllIn(const std::filesystem::path& folder);

    /// Returns null if the bundle has no such asset. A faulty one is reported, and the packaged one takes its place. A
    /// damaged bundle is removed from the device's cache.
    Asset* Load(std::string_view guid, AssetKind kind = AssetKind::Any);
    /// The load ends in a later frame.
    Ptr<AssetLoad> LoadAsync(std::string guid, AssetKind kind = AssetKind::Any);

    /// Closes the bundle, so that nothing loads from it any more. With `withObjects` its loaded assets are released
    /// too; otherwise those in use stay valid.
    void Unload(bool withObjects);

private:
    std::shared_ptr<BundleSource> _source;
    std::shared_ptr<AssetLibrary> _library;  // null once unloaded
};

}  // namespace engine
