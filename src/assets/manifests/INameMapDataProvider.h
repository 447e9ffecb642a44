#pragma once
#include "assets/manifests/manifests.h"
#include "engine/container/lifecycle.h"

namespace Diza {

/// Lookups in the current name map. References that they return are valid until the next BuildNameMapLookup.
class INameMapDataProvider : public engine::IDisposable {
public:
    /// Returns true if the map comes from the content server, so that files can be downloaded from there.
    virtual bool IsInSync() const = 0;
    /// Throws if a GUID or a package occurs twice, or if an index lies outside the list of files.
    virtual void BuildNameMapLookup(const AssetDataMap& map, bool isFromRemote) = 0;
    /// Must be called directly after BuildNameMapLookup, with the same map.
    virtual bool IsNameMapValid(const AssetDataMap& map, std::string& error) const = 0;
    virtual void BuildEmbeddedFilesLookup(const std::vector<std::string>& fileNames) = 0;

    virtual const FileItems& GetAllBundlesFileInfo() const = 0;
    /// Returns null for an index outside the list of files.
    virtual Ptr<const FileItem> GetBundleItemById(int position) const = 0;
    virtual bool IsFileEmbedded(const std::string& fileName) const = 0;

    /// Returns an empty string for an unknown GUID.
    virtual std::string GetPathFromGuid(const std::string& guid) const = 0;
    /// Returns null for an unknown asset.
    virtual Ptr<const FileItem> TryGetBundleItemForAsset(const std::string& assetName) const = 0;
    /// Throws for an unknown asset.
    virtual const AssetItem& GetAssetItemByName(const std::string& assetName) const = 0;
    virtual std::vector<std::string> GetAllAssetNames() const = 0;

    virtual bool HasFileDownloadPackage(std::string_view packageName) const = 0;
    /// Returns no files for an unknown package.
    virtual FileItems GetFileDownloadPackageBundleDatas(std::string_view packageName) const = 0;

    /// Returns the files of all known assets, in order.
    FileItems GetBundleItemsForAssets(const std::vector<std::string>& assetNames) const {
        FileItems files;
        for (const std::string& name : assetNames)
            if (auto file = TryGetBundleItemForAsset(name)) files.push_back(std::move(file));
        return files;
    }
};

}  // namespace Diza
