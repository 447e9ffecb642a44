/*
 * Fetches, stores and finds content files in a way that depends on their type. The factory picks a
 * handler from the file's type, and a download asks that handler for an unsent request, configures
 * it and sends it. OnDownloaded then takes the finished download: a raw file is written to disk,
 * while a bundle is put into the in-memory cache if the download asks for it.
 */
#include "assets/delivery/fileHandlers.h"
#include "assets/delivery/AssetBundleDiskCache.h"
#include "assets/delivery/AssetBundleInMemoryCache.h"
#include "assets/manifests/AssetBundleUtility.h"
#include "assets/manifests/AssetServiceSettings.h"
#include "engine/bundles/AssetBundle.h"
#include "engine/web/WebRequest.h"

namespace Diza {

// Handler and FileItem must be set before this call, because both are dereferenced. A repeated
// call replaces the previous request.
void AssetService::FileDownload::Start() {
    WWWDownload = Handler->StartDownload(URL, FileItem->Name);
    WWWDownload->SetStallTimeout(AssetServiceConstants::LongestSilence);
    WWWDownload->Send();
}

bool RawFileHandler::IsCached(const std::string& fileName) {
    // With the error code, a failing check counts as "not there" instead of throwing.
    std::error_code error;
    return std::filesystem::exists(AssetBundleUtility::GetRawFilePath(fileName), error);
}

void RawFileHandler::Delete(const std::string& fileName) {
    // A missing file is no error here, but other file system failures throw.
    std::filesystem::remove(AssetBundleUtility::GetRawFilePath(fileName));
}

Ptr<engine::WebRequest> RawFileHandler::StartDownload(const std::string& url, const std::string&) {
    return Make<engine::WebRequest>(url);
}

void RawFileHandler::OnDownloaded(const AssetService::FileDownload& download) {
    const FileItem& file = *download.FileItem;
    const std::string& bytes = download.WWWDownload->Bytes();
    // The file is never replaced later, so make sure that it isn't something else, such as the login page of a public
    // network.
    if (std::ssize(bytes) != file.ByteSize) throw GameError("The file " + file.Name + " has the wrong size");
    SaveFile(file.Name, bytes);
}

FileLoadType RawFileHandler::GetLoadType(const std::string& fileName) {
    // Raw files aren't kept in memory, so being on disk is enough.
    return IsCached(fileName) ? FileLoadType::None : FileLoadType::AsyncQueue;
}

void RawFileHandler::SaveFile(const std::string& fileName, std::string_view bytes) {
    if (!IsCached(fileName)) AssetBundleUtility::WriteAllBytes(AssetBundleUtility::GetRawFilePath(fileName), bytes);
}

bool BundleFileHandler::IsCached(const std::string& fileName) {
    // Only hits are remembered. A miss asks the disk cache again the next time, so a bundle that
    // is downloaded in between is found.
    if (_cachedBundlesLookup.contains(fileName)) return true;
    if (!_assetBundleDiskCache.IsBundleCached(fileName)) return false;
    _cachedBundlesLookup.insert(fileName);
    return true;
}

Ptr<engine::WebRequest> BundleFileHandler::StartDownload(const std::string& url, const std::string& fileName) {
    // The hash is part of the file name, so the name alone identifies the version to request.
    return engine::WebRequest::ForBundle(url, AssetBundleUtility::GetHash128FromFilename(fileName));
}

void BundleFileHandler::OnDownloaded(const AssetService::FileDownload& download) {
    const std::string& name = download.FileItem->Name;
    // An older version is used until this one must be loaded into memory. Two name maps may request the same file.
    if (!download.LoadIntoMemory || _assetBundleInMemoryCache.HasBundle(name)) return;
    // The older version is unloaded before the new bundle is registered.
    if (_assetBundleInMemoryCache.LoadedBundleHasHashMismatch(name)) {
        const Ptr<LoadedAssetBundle> outdated = _assetBundleInMemoryCache.GetLoadedBundleWithDifferentHash(name);
        _assetBundleInMemoryCache.UnloadBundle(outdated->Name(), true, false);
    }
    _assetBundleInMemoryCache.GetOrCreateBundleReference(name)->SetBundle(download.WWWDownload->Bundle());
}

FileLoadType BundleFileHandler::GetLoadType(const std::string& fileName) {
    // A bundle that is only in the disk cache still needs a request, because it must be in memory
    // to be used.
    return _assetBundleInMemoryCache.HasBundle(fileName) ? FileLoadType::None : FileLoadType::AsyncQueue;
}

IFileHandler& IFileHandlerFactory::HandlerOf(const FileItem& file) const {
    IFileHandler* handler = GetFileHandlerForType(file.Type);
    if (!handler) throw GameError("The file " + file.Name + " is of an unknown type");
    return *handler;
}

// For other types the result is null, which HandlerOf turns into an exception.
IFileHandler* FileHandlerFactory::GetFileHandlerForType(FileType type) const {
    if (type == FileType::Raw) return &_rawFileHandler;
    return type == FileType::Bundle ? &_bundleHandler : nullptr;
}

}  // namespace Diza
