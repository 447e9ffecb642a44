#pragma once
#include "engine/scene/Routine.h"
#include <string>
#include <vector>

namespace Diza {

struct FileItem;

/// Content files that are downloaded as one unit, with a count of the progress. Used for one run.
class IFileDownloadPackage {
public:
    virtual ~IFileDownloadPackage() = default;

    virtual std::string ProgressString() const = 0;
    /// Waits until every file is there: after a failed file it waits until the game is reloaded.
    virtual engine::Routine Execute(bool loadIntoMemory = false) = 0;
    virtual bool IsDone() const = 0;
    /// 0 to 1.
    virtual float GetProgress() const = 0;
    virtual int GetNumFilesTotal() const = 0;
    virtual int GetNumFilesDownloaded() const = 0;
    virtual int GetNumBytesTotal() const = 0;
    virtual int GetNumBytesDownloaded() const = 0;
};

/// Makes packages of files and of the bundles that they depend on. The filters leave out what the device has already.
class IFileDownloadPackageProvider {
public:
    virtual ~IFileDownloadPackageProvider() = default;

    virtual Ptr<IFileDownloadPackage> GetPackageFromAssets(const std::vector<std::string>& assetNames,
                                                           bool filterDownloadedFiles = true) = 0;
    virtual Ptr<IFileDownloadPackage> GetPackageFromFiles(const std::vector<Ptr<const FileItem>>& files,
                                                          bool filterDownloadedFiles = true,
                                                          bool filterEmbeddedFiles = true,
                                                          bool withDependencies = true) = 0;
    /// An unknown name gives an empty package.
    virtual Ptr<IFileDownloadPackage> GetPackageByName(std::string_view name, bool filterDownloadedFiles = true,
                                                       bool filterEmbeddedFiles = true) = 0;
    virtual bool DoesPackageWithNameExist(std::string_view name) = 0;
};

}  // namespace Diza
