#pragma once
#include "engine/bundles/BundleFile.h"
#include "engine/web/WebCall.h"

namespace engine {

/// The bundles stored on the device, by file name and version: `<name>/<hash>/data` in the cache's folder. A version
/// appears there only when it is complete.
class BundleCache {
public:
    static std::filesystem::path Folder();
    static bool IsReady();

    static bool IsCached(std::string_view name, const Hash128& hash);
    /// Removes all versions. These three return false if something couldn't be removed; a missing file counts as
    /// removed.
    static bool RemoveAll(std::string_view name);
    static bool RemoveOthers(std::string_view name, const Hash128& hash);
    static bool Clear();

    /// Removes a damaged bundle if it belongs to the cache.
    static void Forget(const BundleFile& bundle);

    /// The path of a version, whether it exists or not. Returns an empty path for a name that would lead out of the
    /// folder.
    static std::filesystem::path File(std::string_view name, const Hash128& hash);
};

/// Receives a bundle: checks it while it is written to the disk, and moves it into the cache when it is complete. If
/// the name contains the version, this must be the MD5 of the file.
class BundleSink final : public IWebSink {
public:
    /// Must be constructed on the main thread. `target` is the result of BundleCache::File. If the bundle comes from a
    /// file of this device, `source` is that file. It is opened where it lies when the disk is too full for a copy.
    explicit BundleSink(std::filesystem::path target, std::filesystem::path source = {});
    ~BundleSink() override;

    void Write(std::string_view bytes) override;
    void Finish() override;

    const std::filesystem::path& Target() const { return _target; }
    /// Opens the cached bundle instead of receiving one. Returns false if there is none; a damaged one is removed.
    bool OpenCached();
    /// The bundle that was received or opened.
    BundleFile TakeBundle() { return std::move(_bundle); }

private:
    void Store(std::string_view bytes);
    void DropIncoming();

    std::filesystem::path _target;
    std::filesystem::path _source;
    bool _isStored = true;
    std::filesystem::path _incoming;
    int _file = -1;
    BundleCheck _check;
    Digest _md5{Digest::Kind::Md5};
    BundleFile _bundle;
};

}  // namespace engine
