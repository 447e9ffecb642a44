/*
 * Builds the ordered list of files for a request, noting for each whether its handler has it
 * cached and whether it is embedded.
 */
#include "assets/delivery/AssetBundleLoadInfo.h"
#include "assets/delivery/fileHandlers.h"
#include "assets/manifests/INameMapDataProvider.h"

namespace Diza {

AssetBundleLoadInfo AssetBundleLoadInfo::GetForBundles(const FileItems& files, const IFileHandlerFactory& fileHandlers,
                                                       const INameMapDataProvider& nameMap, bool withDependencies) {
    AssetBundleLoadInfo info;
    std::unordered_set<Ptr<const FileItem>> inserted;
    const auto add = [&](const Ptr<const FileItem>& file) {
        // False skips the dependencies of a null or repeated file. If A needs B and C, and B needs
        // C, the request {A, B} gives A, B, C: B's own turn adds nothing, because A's complete
        // list already covered it.
        if (!file || !inserted.insert(file).second) return false;
        info.RequiredBundles.push_back(
            {file, fileHandlers.HandlerOf(*file).IsCached(file->Name), nameMap.IsFileEmbedded(file->Name)});
        return true;
    };
    for (const Ptr<const FileItem>& file : files)
        if (add(file) && withDependencies)
            for (const int position : file->DependencyLookupIds) add(nameMap.GetBundleItemById(position));
    return info;
}

}  // namespace Diza
