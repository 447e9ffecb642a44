#pragma once
#include "assets/manifests/manifests.h"
#include "engine/bundles/Digest.h"
#include "engine/scene/Routine.h"
#include <filesystem>
#include <set>

namespace Diza {

/// The bundles in the device's persistent cache.
class IAssetBundleDiskCache {
public:
    virtual ~IAssetBundleDiskCache() = default;

    /// Removes all bundles except those of these files. The work is spread over several frames.
    virtual engine::Routine ClearDeprecatedBundlesFromCache(FileItems files, bool clearOldVersions = false) = 0;
    virtual bool ClearEntireCache() = 0;
    /// Ends after the timeout at the latest, and never fails.
    virtual engine::Routine WaitForCachingAvailable(float timeoutSeconds = 1) = 0;
    virtual bool IsBundleCached(std::string_view fileName) const = 0;
    virtual bool IsBundleCached(std::string_view fileName, const engine::Hash128& hash) const = 0;
    /// Without a path, lists the bundles of the engine's cache.
    virtual std::set<std::string> GetAllBundles(std::filesystem::path cachePath = {}) const = 0;
    virtual std::set<std::string> GetDeprecatedBundles(std::set<std::string> namesInCache,
                                                       const FileItems& files) const = 0;
};

class AssetBundleDiskCache final : public base::Object, public IAssetBundleDiskCache {
public:
    engine::Routine ClearDeprecatedBundlesFromCache(FileItems files, bool clearOldVersions) override;
    bool ClearEntireCache() override;
    engine::Routine WaitForCachingAvailable(float timeoutSeconds) override;
    bool IsBundleCached(std::string_view fileName) const override;
    bool IsBundleCached(std::string_view fileName, const engine::Hash128& hash) const override;
    std::set<std::string> GetAllBundles(std::filesystem::path cachePath) const override;
    std::set<std::string> GetDeprecatedBundles(std::set<std::string> namesInCache,
                                               const FileItems& files) const override;

private:
    /// The time that the clean-up may take in each frame, in seconds.
    static constexpr double SliceBudget = 0.004;
};

}  // namespace Diza
