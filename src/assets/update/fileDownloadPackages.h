/*
 * Declares packages that fetch content files and the providers that create them. A package can be
 * run as a routine that polls until the counters reach the totals, or, in the derived type, with
 * callbacks that push progress after each loaded file. Both ways share the same request code and
 * counters. The base provider selects the files and leaves the choice of package type to one
 * virtual method, which the derived provider overrides to add failure reports. Packages and
 * providers hold references to the downloader, which must outlive them.
 */
#pragma once
#include "assets/delivery/AssetBundleLoadInfo.h"
#include "assets/update/IAssetDownloadService.h"
#include "engine/container/parameters.h"
#include <set>

namespace Diza {

class IAssetBundleDownloader;
class ICrashlyticsService;

/// A package whose progress must be queried.
class FileDownloadPackage : public base::Object, public IFileDownloadPackage {
public:
    // A new package has no files and therefore counts as done until SetFiles adds some.
    explicit FileDownloadPackage(IAssetBundleDownloader& downloader) : _downloader(downloader) {}

    /// Adds the files to those that the package already has.
    void SetFiles(const std::vector<AssetBundleLoadInfo::AssetBundleInfo>& files, bool filterDownloadedFiles,
                  bool filterEmbeddedFiles);

    std::string ProgressString() const override;
    /// Takes at least one frame.
    engine::Routine Execute(bool loadIntoMemory) override { return Run(PtrTo(this), loadIntoMemory, true); }
    // Failed files are never counted, so one failure keeps this false for good.
    bool IsDone() const override { return GetNumFilesTotal() == _filesLoaded; }
    float GetProgress() const override;
    int GetNumFilesTotal() const override { return static_cast<int>(_filesToLoad.size()); }
    int GetNumFilesDownloaded() const override { return _filesLoaded; }
    // The sums are kept in 64 bits and narrowed here for the interface. GetProgress divides the
    // 64-bit sums, not these values.
    int GetNumBytesTotal() const override { return static_cast<int>(_totalBytes); }
    int GetNumBytesDownloaded() const override { return static_cast<int>(_bytesLoaded); }

protected:
    // `keepAlive` looks unused, but a coroutine keeps its parameters in its frame. It holds the
    // package until the routine ends, as `this` alone would not. With `waitsAFrame` the routine
    // yields once even if nothing is left to load.
    engine::Routine Run(Ptr<base::Object> keepAlive, bool loadIntoMemory, bool waitsAFrame);
    /// Requests all files. `onLoaded` is called after each file that has been counted.
    void Request(bool loadIntoMemory, std::function<void()> onLoaded, std::function<void(const FileItem&)> onFailed);

private:
    IAssetBundleDownloader& _downloader;
    FileItems _filesToLoad;
    int _filesLoaded = 0;
    int64_t _totalBytes = 0;
    // Grows by a whole file at a time, so progress moves in steps: with files of 300 and 100 bytes
    // it goes from 0 to 0.75 to 1 if the larger one arrives first.
    int64_t _bytesLoaded = 0;
};

/// A package that can also report its progress and failed files by itself.
class FileDownloadWithPushPackage final : public FileDownloadPackage {
public:
    FileDownloadWithPushPackage(IAssetBundleDownloader& downloader, engine::Lazy<ICrashlyticsService> crashReporter)
        : FileDownloadPackage(downloader), _crashlyticsService(crashReporter) {}

    // Doesn't force a frame, so an empty package finishes without yielding. This routine passes no
    // failure callback, so failed files are reported just by the overload below.
    engine::Routine Execute(bool loadIntoMemory) override { return Run(PtrTo(this), loadIntoMemory, false); }
    /// Returns at once. Calls `onDone` after the last file, but never if there are no files or if one has failed.
    void Execute(bool loadIntoMemory, AssetDownloadProgressCallback onProgress, std::function<void()> onDone);
    // The values are matched by position: progress, total, downloaded. The last two are both int,
    // so swapping them would still compile.
    AssetDownloadProgressData ProgressData() const {
        return {GetProgress(), GetNumBytesTotal(), GetNumBytesDownloaded()};
    }

private:
    void ReportFailure(const FileItem& file) const;

    engine::Lazy<ICrashlyticsService> _crashlyticsService;
};

class FileDownloadPackageProvider : public IFileDownloadPackageProvider {
public:
    FileDownloadPackageProvider(IAssetBundleDownloader& downloader, INameMapDataProvider& nameMap,
                                IFileHandlerFactory& fileHandlers)
        : _downloader(downloader), _fileHandlers(fileHandlers), _nameMap(nameMap) {}

    Ptr<IFileDownloadPackage> GetPackageFromAssets(const std::vector<std::string>& assetNames,
                                                   bool filterDownloadedFiles) override;
    Ptr<IFileDownloadPackage> GetPackageFromFiles(const FileItems& files, bool filterDownloadedFiles,
                                                  bool filterEmbeddedFiles, bool withDependencies) override;
    Ptr<IFileDownloadPackage> GetPackageByName(std::string_view name, bool filterDownloadedFiles,
                                               bool filterEmbeddedFiles) override;
    bool DoesPackageWithNameExist(std::string_view name) override;

    static std::set<std::string> GetNamesFromBundleDatas(const FileItems& files);

private:
    // Called once for each requested package. An override must return a package without files,
    // because SetFiles adds to what is there.
    virtual Ptr<FileDownloadPackage> CreatePackage(IAssetBundleDownloader& downloader) const {
        return Make<FileDownloadPackage>(downloader);
    }

    // Also handed to each package, so it must outlive the packages as well as the provider.
    IAssetBundleDownloader& _downloader;
    IFileHandlerFactory& _fileHandlers;
    INameMapDataProvider& _nameMap;
};

/// The package provider of the game. All its packages can report their progress by themselves.
class FileDownloadPackageWithPushProvider final : public FileDownloadPackageProvider {
public:
    FileDownloadPackageWithPushProvider(IAssetBundleDownloader& downloader, INameMapDataProvider& nameMap,
                                        IFileHandlerFactory& fileHandlers,
                                        engine::Lazy<ICrashlyticsService> crashReporter)
        : FileDownloadPackageProvider(downloader, nameMap, fileHandlers), _crashlyticsService(crashReporter) {}

private:
    // Returned as the base type. To use the overload with callbacks, a caller needs the derived
    // type.
    Ptr<FileDownloadPackage> CreatePackage(IAssetBundleDownloader& downloader) const override {
        return Make<FileDownloadWithPushPackage>(downloader, _crashlyticsService);
    }

    engine::Lazy<ICrashlyticsService> _crashlyticsService;
};

}  // namespace Diza
