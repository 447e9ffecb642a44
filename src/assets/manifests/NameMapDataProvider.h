/*
 * Holds the name map that is in use as tables in memory. Assets refer to files by position: a name
 * gives an AssetItem, whose FileLookupId is an index into _activeFilesList. Packages are resolved
 * to file pointers when the map is built, so their lookup needs no index.
 */
#pragma once
#include "assets/manifests/INameMapDataProvider.h"
#include <unordered_set>

namespace Diza {

class NameMapDataProvider final : public base::Object, public INameMapDataProvider {
public:
    bool IsInSync() const override { return _isInSync; }
    void BuildNameMapLookup(const AssetDataMap& map, bool isFromRemote) override;
    bool IsNameMapValid(const AssetDataMap& map, std::string& error) const override;
    void BuildEmbeddedFilesLookup(const std::vector<std::string>& fileNames) override;

    const FileItems& GetAllBundlesFileInfo() const override { return _activeFilesList; }
    Ptr<const FileItem> GetBundleItemById(int position) const override;
    bool IsFileEmbedded(const std::string& fileName) const override {
        return _activeEmbeddedFilesMap.contains(fileName);
    }

    std::string GetPathFromGuid(const std::string& guid) const override { return _activeGuidMap.Get(guid); }
    Ptr<const FileItem> TryGetBundleItemForAsset(const std::string& assetName) const override;
    const AssetItem& GetAssetItemByName(const std::string& assetName) const override;
    std::vector<std::string> GetAllAssetNames() const override { return _activeAssetNameMap.Keys(); }

    bool HasFileDownloadPackage(std::string_view packageName) const override {
        return _activeFileDownloadPackageMap.Has(packageName);
    }
    FileItems GetFileDownloadPackageBundleDatas(std::string_view packageName) const override {
        return _activeFileDownloadPackageMap.Get(packageName);
    }

    /// Keeps the list of files and IsInSync.
    void Dispose() override;

private:
    // Leaves the list of files alone, because a map without files relies on the earlier one. The
    // packaged names stay too.
    void ClearAssetsAndPackages();
    // Like GetBundleItemById, but throws instead of returning null.
    Ptr<const FileItem> FileAt(int position) const;

    OrderedMap<std::string, std::string> _activeGuidMap;  // from GUID to asset name
    OrderedMap<std::string, AssetItem> _activeAssetNameMap;
    OrderedMap<std::string, FileItems> _activeFileDownloadPackageMap;
    FileItems _activeFilesList;
    // Filled only by BuildEmbeddedFilesLookup, so a new name map doesn't change it.
    std::unordered_set<std::string> _activeEmbeddedFilesMap;
    bool _isInSync = false;
};

}  // namespace Diza
