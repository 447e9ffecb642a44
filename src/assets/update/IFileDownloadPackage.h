#pragma once
#include "engine/scene/Routine.h"
#include <string>
#include <vector>

namespace Diza {

struct FileItem;

/// A group of content files that are downloaded together, with their progress. A package can be used only once.
class IFileDownloadPackage {
public:
    virtual ~IFileDownloadPackage() = default;

    virtual std::string ProgressString() const = 0;
    /// Waits until all files are available. If a file fails, it waits until the game is reloaded.
    virtual engine::Routine Execute(bool loadIntoMemory = false) = 0;
    virtual bool IsDone() const = 0;
    /// Returns a value from 0 to 1.
    virtual float GetProgress() const = 0;
    virtual int GetNumFilesTotal() const = 0;
    virtual int GetNumFilesDownloaded() const = 0;
    virtual int GetNumBytesTotal() const = 0;
    virtual int GetNumBytesDownloaded() const = 0;
};

/// Creates packages of files and their dependencies. The filters leave out files that are already on the device.
class IFileDownloadPackageProvider {
public:
    virtual ~IFileDownloadPackageProvider() = default;

    virtual Ptr<IFileDownloadPackage> GetPackageFromAssets(const std::vector<std::string>& assetNames,
                                                           bool filterDownloadedFiles = true) = 0;
    virtual Ptr<IFileDownloadPackage> GetPackageFromFiles(const std::vector<Ptr<const FileItem>>& files,
                                                          bool filterDownloadedFiles = true,
                                                          bool filterEmbeddedFiles = true,
                                                          bool withDependencies = true) = 0;
    /// Returns an empty package for an unknown name.
    virtual Ptr<IFileDownloadPackage> GetPackageByName(std::string_view name, bool filterDownloadedFiles = true,
                                                       bool filterEmbeddedFiles = true) = 0;
    virtual bool DoesPackageWithNameExist(std::string_view name) = 0;
};

}  // namespace Diza
