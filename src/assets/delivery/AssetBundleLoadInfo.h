#pragma once
#include "assets/manifests/manifests.h"

namespace Diza {

class IFileHandlerFactory;
class INameMapDataProvider;

/// The files that a request needs, each once, and whether the device has them.
struct AssetBundleLoadInfo {
    struct AssetBundleInfo {
        Ptr<const ::Diza::FileItem> FileItem;
        bool IsDownloaded = false;
        bool IsEmbedded = false;
    };

    /// Each file is followed by its direct dependencies: the name map's lists are complete.
    static AssetBundleLoadInfo GetForBundles(const FileItems& files, const IFileHandlerFactory& fileHandlers,
                                             const INameMapDataProvider& nameMap, bool withDependencies);
    static AssetBundleLoadInfo GetForBundle(const Ptr<const FileItem>& file, const IFileHandlerFactory& fileHandlers,
                                            const INameMapDataProvider& nameMap, bool withDependencies) {
        return GetForBundles({file}, fileHandlers, nameMap, withDependencies);
    }

    std::vector<AssetBundleInfo> RequiredBundles;
};

}  // namespace Diza
