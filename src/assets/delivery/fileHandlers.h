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

/// One file that is waiting for its download or being fetched, with everybody who waits for it.
struct FileDownload {
    /// Makes a new request and sends it.
    void Start();

    int Tries = 0;  // retries so far
    Ptr<const ::Diza::FileItem> FileItem;
    std::string URL;
    bool LoadIntoMemory = false;  // else a bundle only has to reach the device's cache
    std::vector<std::function<void()>> OnSuccessCallbacks;
    std::vector<std::function<void()>> OnFailureCallbacks;
    Ptr<engine::WebRequest> WWWDownload;  // none until it is started
    bool FromCache = false;
    IFileHandler* Handler = nullptr;
};

}  // namespace AssetService

/// None: the file is at hand.
enum class FileLoadType { None, AsyncQueue };

/// How files of one type are fetched and kept.
class IFileHandler {
public:
    virtual ~IFileHandler() = default;

    /// On the device.
    virtual bool IsCached(const std::string& fileName) = 0;
    virtual void Delete(const std::string& fileName) = 0;
    /// A request that is not yet sent.
    virtual Ptr<engine::WebRequest> StartDownload(const std::string& url, const std::string& fileName) = 0;
    virtual void OnDownloaded(const AssetService::FileDownload& download) = 0;
    virtual FileLoadType GetLoadType(const std::string& fileName) = 0;
};

/// Saves plain files into the persistent folder. A file that is there is never replaced.
class RawFileHandler final : public IFileHandler {
public:
    bool IsCached(const std::string& fileName) override;
    void Delete(const std::string& fileName) override;
    Ptr<engine::WebRequest> StartDownload(const std::string& url, const std::string& fileName) override;
    void OnDownloaded(const AssetService::FileDownload& download) override;
    FileLoadType GetLoadType(const std::string& fileName) override;
    void SaveFile(const std::string& fileName, std::string_view bytes);
};

/// Brings bundles into the device's cache and into memory.
class BundleFileHandler final : public IFileHandler {
public:
    BundleFileHandler(IAssetBundleInMemoryCache& inMemoryCache, IAssetBundleDiskCache& diskCache)
        : _assetBundleInMemoryCache(inMemoryCache), _assetBundleDiskCache(diskCache) {}

    bool IsCached(const std::string& fileName) override;
    /// Bundles leave the device through the disk cache alone.
    void Delete(const std::string&) override {}
    Ptr<engine::WebRequest> StartDownload(const std::string& url, const std::string& fileName) override;
    void OnDownloaded(const AssetService::FileDownload& download) override;
    FileLoadType GetLoadType(const std::string& fileName) override;

private:
    std::unordered_set<std::string> _cachedBundlesLookup;  // found in the disk cache before
    IAssetBundleInMemoryCache& _assetBundleInMemoryCache;
    IAssetBundleDiskCache& _assetBundleDiskCache;
};

class IFileHandlerFactory {
public:
    virtual ~IFileHandlerFactory() = default;
    /// Null for an unknown type.
    virtual IFileHandler* GetFileHandlerForType(FileType type) const = 0;

    /// An error for a file of an unknown type.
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
