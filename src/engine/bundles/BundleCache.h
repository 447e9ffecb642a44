#pragma once
#include "engine/bundles/BundleFile.h"
#include "engine/web/WebCall.h"

namespace engine {

/// The bundles that the device keeps, by file name and version: `<name>/<hash>/data` in its folder. A version appears
/// there only when it is whole.
class BundleCache {
public:
    static std::filesystem::path Folder();
    static bool IsReady();

    static bool IsCached(std::string_view name, const Hash128& hash);
    /// All versions. These three say whether everything could be removed; what is missing counts as removed.
    static bool RemoveAll(std::string_view name);
    static bool RemoveOthers(std::string_view name, const Hash128& hash);
    static bool Clear();

    /// Removes a damaged one, if it is the cache's.
    static void Forget(const BundleFile& bundle);

    /// The file of a version, there or not; empty for a name that would lead out of the folder.
    static std::filesystem::path File(std::string_view name, const Hash128& hash);
};

/// Takes a bundle that arrives: checks it on the way to the disk and puts it into the cache when it is whole. A name
/// that carries its version promises the MD5 of the file.
class BundleSink final : public IWebSink {
public:
    /// On the main thread. `target` is BundleCache::File.
    explicit BundleSink(std::filesystem::path target);
    ~BundleSink() override;

    void Write(std::string_view bytes) override;
    void Finish() override;

    const std::filesystem::path& Target() const { return _target; }
    /// Instead of receiving it: opens the one that the cache has. One that is damaged is removed.
    bool OpenCached();
    /// What has arrived or was opened.
    BundleFile TakeBundle() { return std::move(_bundle); }

private:
    std::filesystem::path _target;
    std::filesystem::path _incoming;
    int _file = -1;
    BundleCheck _check;
    Digest _md5{Digest::Kind::Md5};
    BundleFile _bundle;
};

}  // namespace engine
