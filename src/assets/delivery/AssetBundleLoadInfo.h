#pragma once
#include "assets/manifests/manifests.h"

namespace Diza {

class IFileHandlerFactory;
class INameMapDataProvider;

/// The files that a request needs, without duplicates, and whether each is on the device.
struct AssetBundleLoadInfo {
    struct AssetBundleInfo {
        Ptr<const ::Diza::FileItem> FileItem;
        bool IsDownloaded = false;
        bool IsEmbedded = false;
    };

    /// Adds the direct dependencies after each file. They are sufficient, because the lists in the name map are
    /// complete.
    static AssetBundleLoadInfo GetForBundles(const FileItems& files, const IFileHandlerFactory& fileHandlers,
                                             const INameMapDataProvider& nameMap, bool withDependencies);
    static AssetBundleLoadInfo GetForBundle(const Ptr<const FileItem>& file, const IFileHandlerFactory& fileHandlers,
                                            const INameMapDataProvider& nameMap, bool withDependencies) {
        return GetForBundles({file}, fileHandlers, nameMap, withDependencies);
    }

    std::vector<AssetBundleInfo> RequiredBundles;
};

}  // namespace Diza
