#pragma once
#include "engine/bundles/BundleFile.h"
#include "engine/content/Assets.h"
#include "engine/scene/Routine.h"

namespace engine {

class BundleSource;

/// The load of one asset, without holding the frame up.
class AssetLoad final : public AsyncOperation {
public:
    bool IsDone() const override { return _isDone; }
    bool Failed() const override { return _isDone && !_asset; }
    /// None until the load is done, when the bundle has no such asset, and once the asset is gone.
    Ref<engine::Asset> Asset() const { return _asset; }

private:
    friend class AssetBundle;

    bool _isDone = false;
    Ref<engine::Asset> _asset;
};

/// A bundle that is open: its assets load by GUID, references in other content find them, and its scenes open by path.
/// It stays so until Unload, whoever holds it.
class AssetBundle final : public base::Object {
public:
    static Ptr<AssetBundle> Open(BundleFile file);
    explicit AssetBundle(BundleFile file);
    /// The assets of every bundle in a folder.
    static std::shared_ptr<IAssetSource> AllIn(const std::filesystem::path& folder);

    /// None when the bundle has no such asset. A damaged one is reported, and the device forgets its copy of the
    /// bundle.
    Asset* Load(std::string_view guid, AssetKind kind = AssetKind::Any);
    /// Ends in a later frame.
    Ptr<AssetLoad> LoadAsync(std::string guid, AssetKind kind = AssetKind::Any);

    /// Without its objects, those already taken stay usable. Nothing loads from the bundle afterwards.
    void Unload(bool withObjects);

private:
    void Report(const std::exception& error);

    std::shared_ptr<BundleSource> _source;
    std::shared_ptr<AssetLibrary> _library;  // none once unloaded
};

}  // namespace engine
