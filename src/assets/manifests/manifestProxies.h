#pragma once
#include "assets/manifests/manifests.h"
#include "engine/scene/Routine.h"

namespace Diza {

class IServerSetting;

enum class AssetBundleFileOrigin { Remote, Cached, Embedded };
ENUM_NAMES(AssetBundleFileOrigin, Remote, Cached, Embedded)

/// Holds one manifest and knows where it came from.
template <class T>
class ISyncManifestProxy {
public:
    virtual ~ISyncManifestProxy() = default;

    /// The copy in force; an empty record when nothing is loaded.
    virtual const T& Version() const = 0;
    virtual AssetBundleFileOrigin Origin() const = 0;
    /// From what the device has.
    virtual engine::Routine Initialize(std::string fileName) = 0;
    virtual engine::Routine FetchRemote(std::string fileName, Ptr<IServerSetting> server) = 0;
};

/// Keeps up to three copies of a manifest: the packaged one, the one cached on the device and the server's. Fetching a
/// copy doesn't put it into force.
template <class T>
class SyncManifestProxy : public base::Object, public ISyncManifestProxy<T> {
public:
    const T& Version() const override;
    AssetBundleFileOrigin Origin() const override { return _origin; }

protected:
    SyncManifestProxy();

    /// Fetches the packaged copy and puts it into force; the routine fails when it is missing or doesn't fit.
    engine::Routine UseEmbedded(std::string fileName, bool isCompressed);
    /// The same for the server's. When the download fails, an earlier remote copy serves.
    engine::Routine UseRemote(std::string url, bool isCompressed);
    /// What is wrong with the packaged copy; empty when nothing is.
    std::string FetchEmbedded(std::string_view fileName, bool isCompressed);
    /// A cached file that can't be used is deleted.
    void FetchCached(std::string_view fileName);

    static void Cache(std::string_view fileName, std::string_view json);
    static void DeleteCached(std::string_view fileName);

    T Embedded;
    T Cached;
    T Remote;
    AssetBundleFileOrigin _origin = AssetBundleFileOrigin::Remote;

private:
    /// What is wrong with an answer that can't be read; empty when nothing is.
    std::string TakeRemote(const std::string& url, const std::string& bytes, bool isCompressed);
    bool IsCompatible(const T& manifest) const;

    std::string _currentPlatform;
};

class VersionsProxy final : public SyncManifestProxy<AssetDataVersion> {
public:
    engine::Routine Initialize(std::string fileName) override;
    engine::Routine FetchRemote(std::string fileName, Ptr<IServerSetting> server) override;
    /// Makes the remote copy from a hash that the game server has told, and caches it.
    void SetRemote(std::string_view fileName, std::string hash);
};

/// Its file names carry the hash of the wanted map.
class NameMapProxy final : public SyncManifestProxy<AssetDataMap> {
public:
    /// The cached map of the wanted hash, else the packaged one.
    engine::Routine Initialize(std::string fileName) override;
    /// Downloads nothing when the wanted map is in force.
    engine::Routine FetchRemote(std::string fileName, Ptr<IServerSetting> server) override;
    /// Forgets and deletes a downloaded map in force that has turned out to be faulty, so that it is fetched anew.
    void Discard();
};

class EmbeddedFilesProxy final : public SyncManifestProxy<EmbeddedFilesMap> {
public:
    engine::Routine Initialize(std::string fileName) override;
    /// Always an error.
    engine::Routine FetchRemote(std::string fileName, Ptr<IServerSetting> server) override;
};

}  // namespace Diza
