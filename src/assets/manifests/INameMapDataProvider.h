#pragma once
#include "assets/manifests/manifests.h"
#include "engine/container/lifecycle.h"

namespace Diza {

/// The lookups of the name map in force. What they give by reference lasts until they are built again.
class INameMapDataProvider : public engine::IDisposable {
public:
    /// Whether the map is the content server's, so that files may be fetched from there.
    virtual bool IsInSync() const = 0;
    /// A GUID or package that comes twice, and a position outside of the files, are errors.
    virtual void BuildNameMapLookup(const AssetDataMap& map, bool isFromRemote) = 0;
    /// Right after BuildNameMapLookup of the same map.
    virtual bool IsNameMapValid(const AssetDataMap& map, std::string& error) const = 0;
    virtual void BuildEmbeddedFilesLookup(const std::vector<std::string>& fileNames) = 0;

    virtual const FileItems& GetAllBundlesFileInfo() const = 0;
    /// None outside of the files.
    virtual Ptr<const FileItem> GetBundleItemById(int position) const = 0;
    virtual bool IsFileEmbedded(const std::string& fileName) const = 0;

    /// Empty for an unknown GUID.
    virtual std::string GetPathFromGuid(const std::string& guid) const = 0;
    /// None for an unknown asset.
    virtual Ptr<const FileItem> TryGetBundleItemForAsset(const std::string& assetName) const = 0;
    /// An error for an unknown asset.
    virtual const AssetItem& GetAssetItemByName(const std::string& assetName) const = 0;
    virtual std::vector<std::string> GetAllAssetNames() const = 0;

    virtual bool HasFileDownloadPackage(std::string_view packageName) const = 0;
    /// Empty for an unknown package.
    virtual FileItems GetFileDownloadPackageBundleDatas(std::string_view packageName) const = 0;

    /// The files of those assets that the map knows, in order.
    FileItems GetBundleItemsForAssets(const std::vector<std::string>& assetNames) const {
        FileItems files;
        for (const std::string& name : assetNames)
            if (auto file = TryGetBundleItemForAsset(name)) files.push_back(std::move(file));
        return files;
    }
};

}  // namespace Diza
