/*
 * Turns a loaded name map into lookups by asset name, GUID, package and file position.
 * BuildNameMapLookup replaces these tables at each call, and the getters read them afterwards.
 * Items and packages refer to files by their index in the list, so a changed order of files needs
 * a rebuild. The names of the packaged files come from a separate call and survive a rebuild.
 */
#include "assets/manifests/NameMapDataProvider.h"

namespace Diza {

void NameMapDataProvider::BuildNameMapLookup(const AssetDataMap& map, bool isFromRemote) {
    // A map without files leaves the earlier list in place, and the position check for the items
    // below is then skipped.
    if (!map.Files.empty()) _activeFilesList = map.Files;
    ClearAssetsAndPackages();
    for (const AssetItem& item : map.Items) {
        if (!map.Files.empty()) FileAt(item.FileLookupId);  // throws now, not when a player opens the screen
        if (!item.Path.empty()) _activeAssetNameMap.TryAdd(item.Path, item);
        if (!item.GUID.empty()) _activeGuidMap.Add(item.GUID, item.Path);
    }
    for (const FileDownloadPackageDefinitionItem& package : map.FileDownloadPackages) {
        FileItems files;
        for (const int position : package.Files) files.push_back(FileAt(position));
        _activeFileDownloadPackageMap.Add(package.Name, std::move(files));
    }
    // Set last, so an exception above leaves the earlier value, although the tables have already
    // changed.
    _isInSync = isFromRemote;
}

bool NameMapDataProvider::IsNameMapValid(const AssetDataMap& map, std::string& error) const {
    error.clear();
    if (map.Files.empty()) error += "- The Files list in the loaded NameMap is empty!\n";
    // This looks at the built table, so a map whose items all lack a path also counts as empty.
    if (_activeAssetNameMap.IsEmpty()) error += "- The Items list in the loaded NameMap is empty!\n";
    return error.empty();
}

void NameMapDataProvider::BuildEmbeddedFilesLookup(const std::vector<std::string>& fileNames) {
    _activeEmbeddedFilesMap = {fileNames.begin(), fileNames.end()};
}

Ptr<const FileItem> NameMapDataProvider::GetBundleItemById(int position) const {
    // With three files, positions 0 to 2 are valid, while -1 and 3 give null.
    if (position < 0 || position >= std::ssize(_activeFilesList)) return nullptr;
    return _activeFilesList[static_cast<size_t>(position)];
}

Ptr<const FileItem> NameMapDataProvider::FileAt(int position) const {
    Ptr<const FileItem> file = GetBundleItemById(position);
    if (!file) throw GameError("The name map has no file at position " + std::to_string(position));
    return file;
}

Ptr<const FileItem> NameMapDataProvider::TryGetBundleItemForAsset(const std::string& assetName) const {
    const AssetItem* item = _activeAssetNameMap.Find(assetName);
    // Null means an unknown name. A known asset with an index outside the list throws instead.
    return item ? FileAt(item->FileLookupId) : nullptr;
}

const AssetItem& NameMapDataProvider::GetAssetItemByName(const std::string& assetName) const {
    if (const AssetItem* item = _activeAssetNameMap.Find(assetName)) return *item;
    throw GameError("requested asset (" + assetName +
                    ") not in the current name map. Re-init the bundle manager to sync version files!");
}

void NameMapDataProvider::Dispose() {
    ClearAssetsAndPackages();
    _activeEmbeddedFilesMap.clear();
}

void NameMapDataProvider::ClearAssetsAndPackages() {
    _activeGuidMap.Clear();
    _activeAssetNameMap.Clear();
    _activeFileDownloadPackageMap.Clear();
}

}  // namespace Diza
