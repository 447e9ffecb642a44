#include "engine/bundles/BundleCache.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/Workers.h"
#include "engine/storage/Folders.h"
#include <cstring>
#include <fcntl.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace engine {
namespace {

/// A folder beside the cache, for unfinished downloads and files that are being removed.
fs::path Incoming() { return BundleCache::Folder() += ".new"; }

/// Removes what a killed run has left. It is made once in each run, before the first download.
struct Sweep {
    Sweep() {
        std::error_code error;
        fs::remove_all(Incoming(), error);
    }
};

/// The last part of a name, which may be a download's address. Returns an empty text if it isn't usable as a folder
/// name.
std::string_view FolderName(std::string_view name) {
    if (name.starts_with('/') || name.find("..") != name.npos || name.find('\0') != name.npos) return {};
    name.remove_prefix(name.rfind('/') + 1);
    return name.starts_with('.') || name.size() > 200 ? std::string_view() : name;
}

/// The cache contains no symbolic links of its own. A foreign one could lead out of the folder, so it is removed before
/// any write or removal.
void CutLinks(const fs::path& version) {
    std::error_code error;
    for (const fs::path& folder : {version.parent_path(), version})
        if (fs::is_symlink(folder, error)) fs::remove(folder, error);
}

/// Moves a file or folder out of the cache at once. A worker deletes it, because deleting many megabytes takes longer
/// than a frame.
bool Remove(const fs::path& path) {
    std::error_code error;
    if (fs::symlink_status(path, error).type() == fs::file_type::not_found) return true;
    const fs::path dropped = Incoming() / Hash128::Random().ToText();
    fs::create_directories(Incoming(), error);
    fs::rename(path, dropped, error);
    if (error) return false;
    Workers::Current().Run([dropped] { fs::remove_all(dropped); }, [](std::exception_ptr) {});
    return true;
}

}  // namespace

fs::path BundleCache::Folder() { return fs::path(Folders::TemporaryCache()) / "bundles"; }

bool BundleCache::IsReady() {
    Player::Current().Part<Sweep>();
    std::error_code error;
    fs::create_directories(Folder(), error);
    return !error && access(Folder().c_str(), W_OK) == 0;
}

fs::path BundleCache::File(std::string_view name, const Hash128& hash) {
    const std::string_view folder = FolderName(name);
    return folder.empty() ? fs::path() : Folder() / folder / hash.ToText() / "data";
}

bool BundleCache::IsCached(std::string_view name, const Hash128& hash) {
    const fs::path file = File(name, hash);
    std::error_code error;
    return !file.empty() && fs::is_regular_file(file, error);
}

bool BundleCache::RemoveAll(std::string_view name) {
    const std::string_view folder = FolderName(name);
    return !folder.empty() && Remove(Folder() / folder);
}

bool BundleCache::RemoveOthers(std::string_view name, const Hash128& hash) {
    const std::string_view folder = FolderName(name);
    if (folder.empty()) return false;
    CutLinks(Folder() / folder / hash.ToText());
    bool isDone = true;
    std::error_code error;
    for (const auto& version : fs::directory_iterator(Folder() / folder, error))
        if (version.path().filename() != hash.ToText()) isDone &= Remove(version.path());
    return isDone;
}

void BundleCache::Forget(const BundleFile& bundle) {
    const fs::path version = bundle.Path().parent_path();
    if (version.parent_path().parent_path() == Folder()) Remove(version);
}

bool BundleCache::Clear() {
    bool isDone = true;
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(Folder(), error)) isDone &= Remove(entry.path());
    return isDone;
}

BundleSink::BundleSink(fs::path target, fs::path source) : _target(std::move(target)), _source(std::move(source)) {
    Player::Current().Part<Sweep>();
    CutLinks(_target.parent_path());
    _incoming = Incoming() / Hash128::Random().ToText();
}

BundleSink::~BundleSink() { DropIncoming(); }

void BundleSink::DropIncoming() {
    if (_file < 0) return;
    close(std::exchange(_file, -1));
    unlink(_incoming.c_str());
}

void BundleSink::Write(std::string_view bytes) {
    _check.Add(bytes);
    _md5.Add(bytes);
    if (!_isStored) return;
    try {
        Store(bytes);
    } catch (const GameError&) {
        if (_source.empty()) throw;
        DropIncoming();
        _isStored = false;
    }
}

void BundleSink::Store(std::string_view bytes) {
    if (_file < 0) {
        std::error_code error;
        fs::create_directories(_incoming.parent_path(), error);
        _file = open(_incoming.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
        if (_file < 0) throw GameError(std::string("the bundle can't be stored: ") + std::strerror(errno));
    }
    while (!bytes.empty()) {
        const ssize_t written = write(_file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) throw GameError(std::string("the bundle can't be stored: ") + std::strerror(errno));
        bytes.remove_prefix(static_cast<size_t>(written));
    }
}

void BundleSink::Finish() {
    _check.Finish();
    const std::string version = _target.parent_path().filename();
    const std::string name = _target.parent_path().parent_path().filename();
    if (Contains(ToLower(name), "_" + version) && Hex(_md5.Take()) != version)
        throw DamagedBundle("the bundle is another one than its name says");
    if (_isStored) {
        std::error_code error;
        fs::create_directories(_target.parent_path(), error);
        fs::rename(_incoming, _target, error);
        if (error && _source.empty()) throw GameError("the bundle can't be stored: " + error.message());
        _isStored = !error;
    }
    if (_isStored) close(std::exchange(_file, -1));
    DropIncoming();
    _bundle = BundleFile(_isStored ? _target : _source);
}

bool BundleSink::OpenCached() {
    try {
        _bundle = BundleFile(_target);
        return true;
    } catch (const GameError&) {
        std::error_code error;
        fs::remove_all(_target.parent_path(), error);
        return false;
    }
}

}  // namespace engine
