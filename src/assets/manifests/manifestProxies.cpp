/*
 * Loads manifests from the package, the device's cache or the server, and checks them before they
 * are used. Each source has its own member, Embedded, Cached or Remote, and _origin selects the
 * one that Version returns. A routine that fails leaves _origin unchanged. A remote copy that
 * passes parsing and the compatibility check is written to the cache, where NameMapProxy looks for
 * it when it is initialized.
 */
#include "assets/manifests/manifestProxies.h"
#include "assets/AssetStep.h"
#include "assets/manifests/AssetBundleUtility.h"
#include "assets/manifests/AssetServiceSettings.h"
#include "base/format.h"
#include "base/text.h"
#include "engine/Errors.h"
#include "engine/Log.h"
#include "engine/json/Json.h"
#include "engine/storage/files.h"
#include "engine/web/WebRequest.h"

namespace Diza {
namespace {

/// Checks the files of a name map. Their names are used as paths on the device, and their types need a handler.
void CheckFiles(const IAssetManifest&) {}
// Overload resolution picks this function for the name map, while the other manifests reach the
// empty one through their base class.
void CheckFiles(const AssetDataMap& map) {
    for (const Ptr<const FileItem>& file : map.Files) {
        if (!AssetBundleUtility::IsSafeName(file->Name))
            throw GameError("The file name \"" + file->Name + "\" is refused");
        if (file->Type != FileType::Bundle && file->Type != FileType::Raw)
            throw GameError("The file " + file->Name + " is of an unknown type");
    }
}

std::string ManifestText(const std::string& bytes, bool isCompressed) {
    return isCompressed ? AssetBundleUtility::DecompressString(bytes) : bytes;
}

template <class T>
T ParseManifest(std::string_view json, std::string_view place) {
    // Skips a UTF-8 byte order mark, which is three bytes long and isn't part of the JSON text.
    if (json.starts_with("\xEF\xBB\xBF")) json.remove_prefix(3);
    T manifest = engine::Json::Read<T>(json, place);
    CheckFiles(manifest);
    return manifest;
}

}  // namespace

template <class T>
SyncManifestProxy<T>::SyncManifestProxy() : _currentPlatform(AssetBundleUtility::GetCurrentPlatformName()) {}

template <class T>
const T& SyncManifestProxy<T>::Version() const {
    if (_origin == AssetBundleFileOrigin::Embedded) return Embedded;
    // Remote is also the result before anything is loaded: _origin starts with that value, and the
    // record is then empty.
    return _origin == AssetBundleFileOrigin::Cached ? Cached : Remote;
}

template <class T>
bool SyncManifestProxy<T>::IsCompatible(const T& manifest) const {
    return manifest.IsVersionCompatible() && manifest.IsPlatformCompatible(_currentPlatform);
}

template <class T>
engine::Routine SyncManifestProxy<T>::UseEmbedded(std::string fileName, bool isCompressed) {
    std::string error = FetchEmbedded(fileName, isCompressed);
    if (error.empty() && !Embedded.IsLoaded()) error = "No Embedded Version File Found!";
    if (error.empty())
        _origin = AssetBundleFileOrigin::Embedded;
    else
        co_yield Failure(error);
}

// Local manifests are small, so they are read synchronously. This shortens the start of the game.
template <class T>
std::string SyncManifestProxy<T>::FetchEmbedded(std::string_view fileName, bool isCompressed) {
    const std::string path = AssetBundleUtility::GetEmbeddedFilePath(fileName);
    const auto bytes = engine::ReadFile(AssetBundleUtility::GetRuntimeFilePath(path));
    if (!bytes) return "File not found under " + path + ". Error: Can't read the file";
    try {
        // Stored before the checks below, because their messages quote its version and platform.
        // The caller sets _origin only after success.
        Embedded = ParseManifest<T>(ManifestText(*bytes, isCompressed), path);
    } catch (const GameError& error) {
        return error.Message();
    }
    if (!Embedded.IsVersionCompatible())
        return Format("The embedded {0} file does not comply with the Current File Version. Expected {1}, given: {2}. "
                      "Please re-build your bundles.",
                      {T::FullName, Embedded.BuildVersion(), Embedded.TargetVersion()});
    if (!Embedded.IsPlatformCompatible(_currentPlatform))
        return Format("The embedded {0} file (and bundles) were built for {1} but the runtime is running for platform "
                      "{2}. Please re-build your bundles.",
                      {T::FullName, Embedded.TargetPlatform(), _currentPlatform});
    return {};
}

template <class T>
void SyncManifestProxy<T>::FetchCached(std::string_view fileName) {
    const std::string path = AssetBundleUtility::GetCachedFilePath(fileName);
    // The cache holds plain JSON even for the compressed name map, because TakeRemote stores the
    // decompressed text.
    if (const auto json = engine::ReadFile(AssetBundleUtility::GetRuntimeFilePath(path))) {
        try {
            Cached = ParseManifest<T>(*json, path);
        } catch (const GameError&) {  // the file is deleted below
            // Without this, a copy from an earlier call could pass the check below, and the broken
            // file would stay.
            Cached = {};
        }
    }
    // An empty name map fails here as well, since its version doesn't start with "1.".
    if (IsCompatible(Cached)) return;
    DeleteCached(fileName);
    Cached = {};
}

template <class T>
engine::Routine SyncManifestProxy<T>::UseRemote(std::string url, bool isCompressed) {
    const auto request = Make<engine::WebRequest>(url);
    request->SetStallTimeout(AssetServiceConstants::LongestSilence);
    request->Send();
    co_yield request;
    std::string error;
    if (request->Failed())
        engine::Log::Write(engine::LogType::Error, nullptr, "Error downloading Remote {0} file: {1}, from: {2}",
                           T::FullName, request->ErrorText(), url);
    else
        error = TakeRemote(url, request->Bytes(), isCompressed);
    // A failed download leaves the error empty, so Remote decides: a copy from an earlier call is
    // used again, and an empty record is a failure. A manifest that can't be parsed fails in
    // either case.
    if (error.empty() && !Remote.IsLoaded()) error = "No Remote Version File Found!";
    if (error.empty())
        _origin = AssetBundleFileOrigin::Remote;
    else
        co_yield Failure(error);
}

template <class T>
std::string SyncManifestProxy<T>::TakeRemote(const std::string& url, const std::string& bytes, bool isCompressed) {
    std::string json;
    try {
        json = ManifestText(bytes, isCompressed);
        Remote = ParseManifest<T>(json, url);
    } catch (const GameError& error) {
        return error.Message();
    }
    if (IsCompatible(Remote)) {
        Cache(AssetBundleUtility::GetFileName(url), json);
        return {};
    }
    engine::Log::Write(engine::LogType::Error, nullptr,
                       "[AssetBundleSyncService] Remote {0} file is not compatible. Ignore it. Version expected {1}, "
                       "given: {2}. Platform expected {3} but got {4}",
                       T::FullName, Remote.BuildVersion(), Remote.TargetVersion(), _currentPlatform,
                       Remote.TargetPlatform());
    // Returning no error is enough, because UseRemote finds the empty record and fails. The log
    // call must come first, as it reads the versions from Remote.
    Remote = {};
    return {};
}

template <class T>
void SyncManifestProxy<T>::Cache(std::string_view fileName, std::string_view json) {
    AssetBundleUtility::WriteAllText(AssetBundleUtility::GetCachedFilePath(fileName), json);
}

template <class T>
void SyncManifestProxy<T>::DeleteCached(std::string_view fileName) {
    const std::string path = AssetBundleUtility::GetCachedFilePath(fileName);
    std::error_code error;
    // This overload doesn't throw, and it returns false for a missing file, so the warning appears
    // only after a real deletion.
    if (std::filesystem::remove(path, error)) engine::Warn(nullptr, "Cleaning cached version {0}", path);
}

// The member templates are defined in this source file, so a new manifest type needs its own line
// here to be linked from others.
template class SyncManifestProxy<AssetDataVersion>;
template class SyncManifestProxy<AssetDataMap>;
template class SyncManifestProxy<EmbeddedFilesMap>;

engine::Routine VersionsProxy::Initialize(std::string fileName) { return UseEmbedded(std::move(fileName), false); }

engine::Routine VersionsProxy::FetchRemote(std::string fileName, Ptr<IServerSetting> server) {
    return UseRemote(server->GetRemoteUrl(fileName), false);
}

void VersionsProxy::SetRemote(std::string_view fileName, std::string hash) {
    Remote = AssetDataVersion(std::move(hash));
    // The hash is in use before the file is written, so a failed write costs only the cached copy.
    _origin = AssetBundleFileOrigin::Remote;
    engine::Errors::Try(nullptr, [&] { Cache(fileName, engine::Json::Write(Remote)); });  // the disk may be full
}

engine::Routine NameMapProxy::Initialize(std::string fileName) {
    FetchCached(fileName);
    // The hash inside the file must match the one in its name. IsLoaded keeps an empty record from
    // matching an empty hash.
    if (Cached.IsLoaded() && Cached.Hash == AssetBundleUtility::GetHashStringFromFilename(fileName)) {
        _origin = AssetBundleFileOrigin::Cached;
        co_return;
    }
    // This also removes a compatible map with another hash, which FetchCached has kept.
    DeleteCached(fileName);
    // The packaged name contains no hash, so this map may differ from the requested one.
    // FetchRemote compares the hashes later and downloads if they differ.
    co_yield UseEmbedded(AssetBundleConstants::NameMapCompressedFullFileName, true);
}

engine::Routine NameMapProxy::FetchRemote(std::string fileName, Ptr<IServerSetting> server) {
    if (Contains(fileName, "/") || !AssetBundleUtility::IsSafeName(fileName))
        co_yield Failure("The file name \"" + fileName + "\" is refused");
    else if (Version().Hash != AssetBundleUtility::GetHashStringFromFilename(fileName))
        co_yield UseRemote(server->GetRemoteUrl(fileName), true);
}

void NameMapProxy::Discard() {
    if (_origin == AssetBundleFileOrigin::Embedded) return;
    // Must be read before the reset below, which empties the record behind Version. _origin stays,
    // so Version then has an empty hash, and FetchRemote no longer takes the requested map for
    // loaded.
    const std::string fileName = AssetBundleUtility::GetNameMapFileName(Version().Hash);
    if (AssetBundleUtility::IsSafeName(fileName)) DeleteCached(fileName);
    Cached = Remote = {};
}

void NameMapProxy::DeleteOlder() const {
    namespace fs = std::filesystem;
    const fs::path kept = AssetBundleUtility::GetCachedFilePath(AssetBundleUtility::GetNameMapFileName(Version().Hash));
    // The stem of AssetsNameMap.bytes plus "_" gives "AssetsNameMap_", so files with other
    // beginnings are left alone.
    const std::string beginning = fs::path(AssetBundleConstants::NameMapCompressedFullFileName).stem().string() + "_";
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(kept.parent_path(), error))
        if (entry.path() != kept && entry.path().filename().string().starts_with(beginning))
            fs::remove(entry.path(), error);
}

engine::Routine EmbeddedFilesProxy::Initialize(std::string fileName) {
    // Unlike UseEmbedded, this accepts an empty list, so a package without files doesn't fail.
    if (const std::string error = FetchEmbedded(fileName, false); !error.empty())
        co_yield Failure(error);
    else
        _origin = AssetBundleFileOrigin::Embedded;
}

engine::Routine EmbeddedFilesProxy::FetchRemote(std::string, Ptr<IServerSetting>) {
    // Without co_yield or co_return this is a plain function, so it throws at the call and not
    // when a routine runs.
    throw GameError("EmbeddedFiles shall never be fetched from remote");
}

}  // namespace Diza
