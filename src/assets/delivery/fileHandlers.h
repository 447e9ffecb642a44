#pragma once
#include "assets/manifests/manifests.h"
#include <unordered_set>

namespace engine {
class WebRequest;
}

namespace Diza {

class IAssetBundleDiskCache;
class IAssetBundleInMemoryCache;
class IFileHandler;

namespace AssetService {

/// A file that is being downloaded or waits for its download, with all its callbacks.
struct FileDownload {
    /// Creates a new request and sends it.
    void Start();

    int Tries = 0;              // number of retries so far
    double FirstFailureAt = 0;  // game time, as RetryAt
    double RetryAt = 0;         // 0: the last attempt has not failed yet
    Ptr<const ::Diza::FileItem> FileItem;
    std::string URL;
    bool LoadIntoMemory = false;  // if false, a bundle is only stored in the device's cache
    std::vector<std::function<void()>> OnSuccessCallbacks;
    std::vector<std::function<void()>> OnFailureCallbacks;
    Ptr<engine::WebRequest> WWWDownload;  // null until the download starts
    bool FromCache = false;
    IFileHandler* Handler = nullptr;
};

}  // namespace AssetService

/// None means that the file is already available.
enum class FileLoadType { None, AsyncQueue };

/// Downloads and stores files of one type.
class IFileHandler {
public:
    virtual ~IFileHandler() = default;

    /// Returns true if the file is on the device.
    virtual bool IsCached(const std::string& fileName) = 0;
    virtual void Delete(const std::string& fileName) = 0;
    /// Returns a request that hasn't been sent yet.
    virtual Ptr<engine::WebRequest> StartDownload(const std::string& url, const std::string& fileName) = 0;
    virtual void OnDownloaded(const AssetService::FileDownload& download) = 0;
    virtual FileLoadType GetLoadType(const std::string& fileName) = 0;
};

/// Saves plain files in the persistent folder. An existing file is never replaced.
class RawFileHandler final : public IFileHandler {
public:
    bool IsCached(const std::string& fileName) override;
    void Delete(const std::string& fileName) override;
    Ptr<engine::WebRequest> StartDownload(const std::string& url, const std::string& fileName) override;
    void OnDownloaded(const AssetService::FileDownload& download) override;
    FileLoadType GetLoadType(const std::string& fileName) override;
    void SaveFile(const std::string& fileName, std::string_view bytes);
};

/// Stores bundles in the device's cache and loads them into memory.
class BundleFileHandler final : public IFileHandler {
public:
    BundleFileHandler(IAssetBundleInMemoryCache& inMemoryCache, IAssetBundleDiskCache& diskCache)
        : _assetBundleInMemoryCache(inMemoryCache), _assetBundleDiskCache(diskCache) {}

    bool IsCached(const std::string& fileName) override;
    /// Does nothing: only the disk cache removes bundles.
    void Delete(const std::string&) override {}
    Ptr<engine::WebRequest> StartDownload(const std::string& url, const std::string& fileName) override;
    void OnDownloaded(const AssetService::FileDownload& download) override;
    FileLoadType GetLoadType(const std::string& fileName) override;

private:
    std::unordered_set<std::string> _cachedBundlesLookup;  // bundles that were found in the disk cache before
    IAssetBundleInMemoryCache& _assetBundleInMemoryCache;
    IAssetBundleDiskCache& _assetBundleDiskCache;
};

class IFileHandlerFactory {
public:
    virtual ~IFileHandlerFactory() = default;
    /// Returns null for an unknown type.
    virtual IFileHandler* GetFileHandlerForType(FileType type) const = 0;

    /// Throws for a file of an unknown type.
    IFileHandler& HandlerOf(const FileItem& file) const;
};

class FileHandlerFactory final : public IFileHandlerFactory {
public:
    FileHandlerFactory(BundleFileHandler& bundleHandler, RawFileHandler& rawFileHandler)
        : _bundleHandler(bundleHandler), _rawFileHandler(rawFileHandler) {}

    IFileHandler* GetFileHandlerForType(FileType type) const override;

private:
    IFileHandler& _bundleHandler;
    IFileHandler& _rawFileHandler;
};

}  // namespace Diza
