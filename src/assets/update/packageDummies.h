/*
 * Stands in for the download packages with objects that have no files and are complete from the
 * start. The provider ignores its arguments and returns a new finished package from each interface
 * method that creates one, so code that waits for a package goes on at once. Asking whether a name
 * exists throws instead.
 */
#pragma once
#include "assets/update/IFileDownloadPackage.h"

/// Empty implementations for builds that download nothing.
namespace Diza {

class FileDownloadPackageDummy final : public IFileDownloadPackage {
public:
    std::string ProgressString() const override { return "File Download Package simulated"; }
    // `co_return` makes this a coroutine that ends without yielding a frame.
    engine::Routine Execute(bool) override { co_return; }
    bool IsDone() const override { return true; }
    // Agrees with IsDone, although the byte counts are 0.
    float GetProgress() const override { return 1; }
    int GetNumFilesTotal() const override { return 0; }
    int GetNumFilesDownloaded() const override { return 0; }
    int GetNumBytesTotal() const override { return 0; }
    int GetNumBytesDownloaded() const override { return 0; }
};

class FileDownloadPackageProviderDummy final : public IFileDownloadPackageProvider {
public:
    Ptr<IFileDownloadPackage> GetPackageFromAssets(const std::vector<std::string>&, bool) override {
        return Make<FileDownloadPackageDummy>();
    }
    Ptr<IFileDownloadPackage> GetPackageFromFiles(const std::vector<Ptr<const FileItem>>&, bool, bool, bool) override {
        return Make<FileDownloadPackageDummy>();
    }
    Ptr<IFileDownloadPackage> GetPackageByName(std::string_view, bool, bool) override {
        return Make<FileDownloadPackageDummy>();
    }
    bool DoesPackageWithNameExist(std::string_view) override { ThrowNotImplemented(); }
    // Not part of the interface, so it can be called just through this type.
    Ptr<IFileDownloadPackage> CreatePackageFromPackageNames(const std::vector<std::string>&, bool = true) {
        ThrowNotImplemented();
    }

private:
    // `[[noreturn]]` lets callers with a return type end without a return statement.
    [[noreturn]] static void ThrowNotImplemented() { throw GameError("The method or operation is not implemented."); }
};

}  // namespace Diza
