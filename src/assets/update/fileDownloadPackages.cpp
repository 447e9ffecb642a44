/*
 * Turns asset names, files or a package name into download packages and runs them. The provider
 * expands the request to the bundles it requires, and the new package keeps those that pass the
 * filters. When it is executed, it sends one request per file to the downloader, whose callbacks
 * raise the counters that progress and completion are derived from. Fill a package before
 * executing it, because requests are made for the files it holds at that moment. A failed file is
 * not counted, so its package never becomes done.
 */
#include "assets/update/fileDownloadPackages.h"
#include "assets/delivery/IAssetBundleDownloader.h"
#include "assets/manifests/INameMapDataProvider.h"
#include "base/format.h"
#include "frame/crash/ICrashlyticsService.h"

namespace Diza {

void FileDownloadPackage::SetFiles(const std::vector<AssetBundleLoadInfo::AssetBundleInfo>& files,
                                   bool filterDownloadedFiles, bool filterEmbeddedFiles) {
    for (const auto& file : files) {
        // Either enabled filter is enough to drop a file. Dropped files don't add to the total, so
        // progress covers just what is left to fetch.
        if ((filterDownloadedFiles && file.IsDownloaded) || (filterEmbeddedFiles && file.IsEmbedded)) continue;
        _totalBytes += file.FileItem->ByteSize;
        _filesToLoad.push_back(file.FileItem);
    }
}

std::string FileDownloadPackage::ProgressString() const {
    return Format("Files loaded {0} of {1}. Bytes loaded {2} of {3}. Progress {4}",
                  {_filesLoaded, GetNumFilesTotal(), GetNumBytesDownloaded(), GetNumBytesTotal(), GetProgress()});
}

float FileDownloadPackage::GetProgress() const {
    // Avoids a division by zero. An empty package gives 1 at once; files that add up to 0 bytes
    // give 0 until the last one is counted.
    if (_totalBytes == 0) return IsDone() ? 1 : 0;
    return static_cast<float>(_bytesLoaded) / static_cast<float>(_totalBytes);
}

engine::Routine FileDownloadPackage::Run(Ptr<base::Object>, bool loadIntoMemory, bool waitsAFrame) {
    Request(loadIntoMemory, {}, {});
    // Without this, an empty package would finish in the frame in which it was started.
    if (waitsAFrame) co_yield engine::NextFrame();
    while (!IsDone()) co_yield engine::NextFrame();
}

// Call this once per package: IsDone tests for equality, so a second round would count past the
// total.
void FileDownloadPackage::Request(bool loadIntoMemory, std::function<void()> onLoaded,
                                  std::function<void(const FileItem&)> onFailed) {
    // Captured by the callbacks, so the package outlives its caller while requests are pending.
    const Ptr<FileDownloadPackage> self = PtrTo(this);
    for (const Ptr<const FileItem>& file : _filesToLoad) {
        const auto count = [self, file, onLoaded] {
            // Counting comes before onLoaded, so the callback sees this file in the progress, and
            // the call for the last file finds IsDone true.
            ++self->_filesLoaded;
            self->_bytesLoaded += file->ByteSize;
            if (onLoaded) onLoaded();
        };
        const auto fail = [self, file, onFailed] {
            if (onFailed) onFailed(*file);
        };
        _downloader.LoadFromCacheOrDownload({file}, loadIntoMemory, count, fail);
    }
}

void FileDownloadWithPushPackage::Execute(bool loadIntoMemory, AssetDownloadProgressCallback onProgress,
                                          std::function<void()> onDone) {
    // A plain `this` is enough, because Request stores this function next to its own Ptr to the
    // package.
    const auto tell = [this, onProgress, onDone] {
        if (onProgress) onProgress(ProgressData());
        if (onDone && IsDone()) onDone();
    };
    Request(loadIntoMemory, tell, [this](const FileItem& file) { ReportFailure(file); });
}

void FileDownloadWithPushPackage::ReportFailure(const FileItem& file) const {
    // Omit the hash, so that the reports for all versions of a file are grouped together.
    const std::string_view name = file.Name;
    // The last character is left out of the search, so an underscore at the very end doesn't count
    // as the separator. "ui_icons_3fa9" is reported under "ui_icons"; "_3fa9" has nothing before
    // its underscore and gets the general title.
    const size_t underscore = name.substr(0, name.size() - 1).rfind('_');
    const bool hasSuffix = underscore != name.npos && underscore > 0;
    _crashlyticsService->RecordException(hasSuffix ? Format("[AssetBundleDownload {0}]", {name.substr(0, underscore)})
                                                   : "[AssetBundleDownload]",
                                         "Failed to download " + file.Name);
}

Ptr<IFileDownloadPackage> FileDownloadPackageProvider::GetPackageFromAssets(const std::vector<std::string>& assetNames,
                                                                            bool filterDownloadedFiles) {
    return GetPackageFromFiles(_nameMap.GetBundleItemsForAssets(assetNames), filterDownloadedFiles, true, true);
}

Ptr<IFileDownloadPackage> FileDownloadPackageProvider::GetPackageFromFiles(const FileItems& files,
                                                                           bool filterDownloadedFiles,
                                                                           bool filterEmbeddedFiles,
                                                                           bool withDependencies) {
    // The virtual CreatePackage lets a derived provider choose the package type, while the
    // selection of files stays here.
    const Ptr<FileDownloadPackage> package = CreatePackage(_downloader);
    package->SetFiles(
        AssetBundleLoadInfo::GetForBundles(files, _fileHandlers, _nameMap, withDependencies).RequiredBundles,
        filterDownloadedFiles, filterEmbeddedFiles);
    return package;
}

Ptr<IFileDownloadPackage> FileDownloadPackageProvider::GetPackageByName(std::string_view name,
                                                                        bool filterDownloadedFiles,
                                                                        bool filterEmbeddedFiles) {
    return GetPackageFromFiles(_nameMap.GetFileDownloadPackageBundleDatas(name), filterDownloadedFiles,
                               filterEmbeddedFiles, true);
}

bool FileDownloadPackageProvider::DoesPackageWithNameExist(std::string_view name) {
    return _nameMap.HasFileDownloadPackage(name);
}

// The set sorts the names and merges duplicates.
std::set<std::string> FileDownloadPackageProvider::GetNamesFromBundleDatas(const FileItems& files) {
    std::set<std::string> names;
    for (const Ptr<const FileItem>& file : files) names.insert(file->Name);
    return names;
}

}  // namespace Diza
