/*
 * Keeps bundles in memory together with the objects loaded from them. The cache files each bundle
 * under its full name and under its name without the hash, so that another version of it can be
 * found. Both maps share the same objects and must change together. An entry may exist before its
 * engine bundle does: SetBundle has to come before anything is loaded from it.
 */
#include "assets/delivery/AssetBundleInMemoryCache.h"
#include "assets/manifests/AssetBundleUtility.h"
#include "engine/Log.h"
#include "engine/bundles/AssetBundle.h"

namespace Diza {
namespace {

engine::AssetKind KindToLoad(AssetType type) {
    return type.isTemplate ? engine::AssetKind::Template : engine::Assets::KindFor(*type.type);
}

}  // namespace

Ref<engine::Object> LoadedAssetBundle::GetLoadedAsset(const std::string& path) const {
    const auto found = _loadedAssets.find(path);
    return found == _loadedAssets.end() ? nullptr : found->second;
}

bool LoadedAssetBundle::HasLoadedAssets() const {
    // Entries can hold null references, so the size of the map alone doesn't tell whether an
    // object still exists.
    return std::ranges::any_of(_loadedAssets, [](const auto& loaded) { return bool(loaded.second); });
}

Ref<engine::Object> LoadedAssetBundle::LoadAsset(const std::string& guid, AssetType type) {
    const engine::AssetKind kind = KindToLoad(type);
    engine::Asset* asset = _bundle->Load(guid, kind);
    // Made-up assets need a concrete kind. A caller that specifies none expects a template.
    if (!asset && kind == engine::AssetKind::Any) asset = _bundle->Load(guid, engine::AssetKind::Template);
    // If nothing was found, the cast gives null too, and the null asset is returned below.
    if (const auto* source = dynamic_cast<engine::Template*>(asset)) return source->Root();
    return asset;
}

Ref<engine::Object> LoadedAssetBundle::GetOrLoadAsset(const std::string& path, const std::string& guid,
                                                      AssetType type) {
    // One path can belong to assets of several kinds: a picture and its JSON, or a made-up model and its texture.
    if (!type.extract(GetLoadedAsset(path).Get()))
        if (const Ref<engine::Object> asset = LoadAsset(guid, type)) AddAssetToLoaded(path, asset);
    return GetLoadedAsset(path);
}

Ptr<engine::AssetLoad> LoadedAssetBundle::LoadAssetAsync(const std::string& guid, AssetType type) {
    return _bundle->LoadAsync(guid, KindToLoad(type));
}

bool LoadedAssetBundle::Unload(bool force, bool unloadAllObjects) {
    if (!force && HasLoadedAssets()) return false;
    // The bundle is null if the entry was created but SetBundle wasn't called.
    if (_bundle) _bundle->Unload(unloadAllObjects);
    return true;
}

Ptr<LoadedAssetBundle> AssetBundleInMemoryCache::GetOrCreateBundleReference(const std::string& fileName) {
    // The new entry has only a name. HasBundle and IsCached are true for it from now on, although
    // it has no engine bundle yet.
    if (!HasBundle(fileName)) Put(Make<LoadedAssetBundle>(fileName));
    return GetBundle(fileName);
}

void AssetBundleInMemoryCache::Put(Ptr<LoadedAssetBundle> bundle) {
    // A duplicate is only logged. The new bundle still replaces the old one in both maps.
    if (HasBundle(bundle->Name()))
        engine::Log::Write(engine::LogType::Error, nullptr, "double loading of already cache bundle, fix it: {0}",
                           bundle->Name());
    _byFullName.Set(bundle->Name(), bundle);
    _byBaseName.Set(AssetBundleUtility::GetFileNameWithoutHash(bundle->Name()), bundle);
}

void AssetBundleInMemoryCache::UnloadBundle(const std::string& fileName, bool force, bool unloadAllObjects) {
    const Ptr<LoadedAssetBundle> bundle = GetBundle(fileName);
    if (!bundle) {
        // The entries go only if the bundle was really unloaded. One that still has loaded objects
        // stays in both maps, so that a later call can try again.
        engine::Log::Write(engine::LogType::Error, nullptr, "Trying to unload uncached bundle: {0}", fileName);
    } else if (bundle->Unload(force, unloadAllObjects)) {
        _byFullName.Remove(fileName);
        _byBaseName.Remove(AssetBundleUtility::GetFileNameWithoutHash(fileName));
    }
}

bool AssetBundleInMemoryCache::LoadedBundleHasHashMismatch(const std::string& fileName) const {
    const Ptr<LoadedAssetBundle> held = GetLoadedBundleWithDifferentHash(fileName);
    // The lookup ignores the hash and may return the very version that was asked for, hence the
    // comparison. If no version is in memory, the result is false.
    return held && held->Name() != fileName;
}

Ptr<LoadedAssetBundle> AssetBundleInMemoryCache::GetLoadedBundleWithDifferentHash(const std::string& fileName) const {
    return _byBaseName.Get(AssetBundleUtility::GetFileNameWithoutHash(fileName));
}

void AssetBundleInMemoryCache::Dispose() {
    // One map is enough here, as going through both would unload each bundle twice.
    for (const auto& [name, bundle] : _byFullName) bundle->Unload(true);
    _byFullName.Clear();
    _byBaseName.Clear();
}

}  // namespace Diza
