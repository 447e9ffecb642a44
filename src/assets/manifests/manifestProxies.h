#pragma once
#include "assets/manifests/manifests.h"
#include "engine/scene/Routine.h"

namespace Diza {

class IServerSetting;

enum class AssetBundleFileOrigin { Remote, Cached, Embedded };
ENUM_NAMES(AssetBundleFileOrigin, Remote, Cached, Embedded)

/// Stores a manifest and its origin.
template <class T>
class ISyncManifestProxy {
public:
    virtual ~ISyncManifestProxy() = default;

    /// Returns the manifest in use, or an empty record if none is loaded.
    virtual const T& Version() const = 0;
    virtual AssetBundleFileOrigin Origin() const = 0;
    /// Loads the manifest from the device.
    virtual engine::Routine Initialize(std::string fileName) = 0;
    virtual engine::Routine FetchRemote(std::string fileName, Ptr<IServerSetting> server) = 0;
};

/// Stores up to three copies of a manifest: the packaged one, the one in the device's cache and the server's. Loading a
/// copy doesn't mean that it is used.
template <class T>
class SyncManifestProxy : public base::Object, public ISyncManifestProxy<T> {
public:
    const T& Version() const override;
    AssetBundleFileOrigin Origin() const override { return _origin; }

protected:
    SyncManifestProxy();

    /// Loads and uses the packaged copy. The routine fails if it is missing or incompatible.
    engine::Routine UseEmbedded(std::string fileName, bool isCompressed);
    /// Loads and uses the server's copy. If the download fails, it uses an earlier remote copy.
    engine::Routine UseRemote(std::string url, bool isCompressed);
    /// Returns an error message, or an empty string on success.
    std::string FetchEmbedded(std::string_view fileName, bool isCompressed);
    /// Deletes the cached file if it can't be used.
    void FetchCached(std::string_view fileName);

    static void Cache(std::string_view fileName, std::string_view json);
    static void DeleteCached(std::string_view fileName);

    T Embedded;
    T Cached;
    T Remote;
    AssetBundleFileOrigin _origin = AssetBundleFileOrigin::Remote;

private:
    /// Returns an error message, or an empty string on success.
    std::string TakeRemote(const std::string& url, const std::string& bytes, bool isCompressed);
    bool IsCompatible(const T& manifest) const;

    std::string _currentPlatform;
};

class VersionsProxy final : public SyncManifestProxy<AssetDataVersion> {
public:
    engine::Routine Initialize(std::string fileName) override;
    engine::Routine FetchRemote(std::string fileName, Ptr<IServerSetting> server) override;
    /// Creates the remote copy from a hash that the game server has sent, and caches it.
    void SetRemote(std::string_view fileName, std::string hash);
};

/// The name map. Its file names contain the hash of the requested map.
class NameMapProxy final : public SyncManifestProxy<AssetDataMap> {
public:
    /// Uses the cached map if it has the requested hash, and otherwise the packaged one.
    engine::Routine Initialize(std::string fileName) override;
    /// Downloads nothing if the requested map is already in use.
    engine::Routine FetchRemote(std::string fileName, Ptr<IServerSetting> server) override;
    /// Removes an invalid map from memory and from the cache, so that it is downloaded again. Does nothing for the
    /// packaged map.
    void Discard();
    /// Deletes the cached maps of earlier releases.
    void DeleteOlder() const;
};

class EmbeddedFilesProxy final : public SyncManifestProxy<EmbeddedFilesMap> {
public:
    engine::Routine Initialize(std::string fileName) override;
    /// Always throws.
    engine::Routine FetchRemote(std::string fileName, Ptr<IServerSetting> server) override;
};

}  // namespace Diza
