/*
 * Cleans and queries the engine's persistent bundle cache, in which each bundle has a folder with
 * a subfolder per version. The clean-up lists the cached names, subtracts the wanted ones and
 * removes the rest in slices, with a frame between them. No state is kept here, so each call asks
 * the engine's cache anew.
 */
#include "assets/delivery/AssetBundleDiskCache.h"
#include "assets/manifests/AssetBundleUtility.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/bundles/BundleCache.h"

namespace Diza {

engine::Routine AssetBundleDiskCache::ClearDeprecatedBundlesFromCache(FileItems files, bool clearOldVersions) {
    engine::IClock& clock = engine::Player::Clock();
    double sliceStart = clock.RealTime();
    // Collected first and run later, so that the listing is complete before anything is removed,
    // and both kinds of removal share one time budget.
    std::vector<std::function<void()>> removals;
    for (const std::string& name : GetDeprecatedBundles(GetAllBundles({}), files))
        removals.push_back([name] {
            if (!engine::BundleCache::RemoveAll(name))
                engine::Warn(nullptr, "Deprecated file `{0}` could not be cleared from the device cache", name);
        });
    for (const Ptr<const FileItem>& file : clearOldVersions ? files : FileItems())
        removals.push_back([name = file->Name] {
            if (!engine::BundleCache::RemoveOthers(name, AssetBundleUtility::GetHash128FromFilename(name)))
                engine::Warn(nullptr, "Outdated cached versions of `{0}` could not be cleared from the device cache",
                             name);
        });

    for (const auto& remove : removals) {
        remove();
        // The time is checked after a removal, so each slice does at least one, however long it
        // takes. If each takes 0.003 s, a later slice does two: 0.003 goes on, 0.006 stops.
        if (clock.RealTime() - sliceStart <= SliceBudget) continue;
        co_yield engine::NextFrame();
        sliceStart = clock.RealTime();
    }
    co_yield engine::NextFrame();
}

bool AssetBundleDiskCache::ClearEntireCache() { return engine::BundleCache::Clear(); }

engine::Routine AssetBundleDiskCache::WaitForCachingAvailable(float timeoutSeconds) {
    engine::IClock& clock = engine::Player::Clock();
    const double start = clock.Time();
    while (!engine::BundleCache::IsReady() && clock.Time() - start <= timeoutSeconds) co_yield engine::NextFrame();
}

bool AssetBundleDiskCache::IsBundleCached(std::string_view fileName) const {
    return IsBundleCached(fileName, AssetBundleUtility::GetHash128FromFilename(fileName));
}

bool AssetBundleDiskCache::IsBundleCached(std::string_view fileName, const engine::Hash128& hash) const {
    return engine::BundleCache::IsCached(fileName, hash);
}

std::set<std::string> AssetBundleDiskCache::GetAllBundles(std::filesystem::path cachePath) const {
    namespace fs = std::filesystem;
    std::set<std::string> names;
    std::error_code error;
    // Because of the error code, a missing folder or a plain file yields no entries instead of an
    // exception. A bundle without a version folder isn't listed.
    for (const auto& bundle :
         fs::directory_iterator(cachePath.empty() ? engine::BundleCache::Folder() : cachePath, error))
        for (const auto& version : fs::directory_iterator(bundle.path(), error))
            if (version.is_directory(error)) names.insert(bundle.path().filename());
    return names;
}

std::set<std::string> AssetBundleDiskCache::GetDeprecatedBundles(std::set<std::string> namesInCache,
                                                                 const FileItems& files) const {
    // With a, b and c in the cache and b among the files, a and c remain.
    for (const Ptr<const FileItem>& file : files) namesInCache.erase(AssetBundleUtility::GetFileName(file->Name));
    return namesInCache;
}

}  // namespace Diza
