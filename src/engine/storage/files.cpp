#include "engine/storage/files.h"
#include "base/GameError.h"
#include "engine/Errors.h"
#include <atomic>
#include <cerrno>
#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {
namespace {

class OpenFile {
public:
    OpenFile(const std::filesystem::path& file, int flags) : _handle(::open(file.c_str(), flags | O_CLOEXEC, 0644)) {}
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    ~OpenFile() { Close(); }

    explicit operator bool() const { return _handle >= 0; }
    int Handle() const { return _handle; }
    bool Close() { return _handle < 0 || ::close(std::exchange(_handle, -1)) == 0; }

private:
    int _handle;
};

bool WriteAll(int handle, std::string_view content) {
    while (!content.empty()) {
        const ssize_t written = ::write(handle, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) return false;
        content.remove_prefix(static_cast<size_t>(written));
    }
    return true;
}

[[noreturn]] void Fail(const std::filesystem::path& file, const std::string& reason) {
    GameError error("can't write " + file.string() + ": " + reason);
    error.AddData("file", file.string());
    throw error;
}

/// Deletes the temporary files of WriteFile, "<name>.<process>-<count>.new", unless their process is still running.
void RemoveUnfinishedWrites(const std::filesystem::path& file) {
    const std::string start = file.filename().string() + ".";
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(file.parent_path(), ignored)) {
        const std::string name = entry.path().filename();
        if (!name.starts_with(start) || !name.ends_with(".new")) continue;
        const int process = std::atoi(name.c_str() + start.size());
        if (process > 0 && ::kill(process, 0) != 0 && errno == ESRCH) std::filesystem::remove(entry, ignored);
    }
}

}  // namespace

std::optional<std::string> ReadFile(const std::filesystem::path& file) {
    const OpenFile opened(file, O_RDONLY);
    struct stat facts = {};
    if (!opened || ::fstat(opened.Handle(), &facts) != 0 || !S_ISREG(facts.st_mode)) return std::nullopt;
    std::string content(static_cast<size_t>(facts.st_size), '\0');
    size_t have = 0;
    while (have < content.size()) {
        const ssize_t got = ::read(opened.Handle(), content.data() + have, content.size() - have);
        if (got < 0 && errno == EINTR) continue;
        if (got < 0) return std::nullopt;
        if (got == 0) break;
        have += static_cast<size_t>(got);
    }
    content.resize(have);
    return content;
}

std::optional<std::string> ReadOwnFile(const std::filesystem::path& file) {
    RemoveUnfinishedWrites(file);
    std::optional<std::string> content = ReadFile(file);
    std::error_code ignored;
    if (!content && std::filesystem::exists(std::filesystem::symlink_status(file, ignored))) {
        SetAside(file);
        Errors::Report(GameError("can't read " + file.string() + ": it was set aside"));
    }
    return content;
}

void SetAside(const std::filesystem::path& file) {
    std::error_code ignored;
    std::string aside = file.string() + ".damaged";
    for (int number = 2; std::filesystem::exists(aside, ignored); ++number)
        aside = file.string() + ".damaged" + std::to_string(number);
    std::filesystem::rename(file, aside, ignored);
}

void WriteFile(const std::filesystem::path& file, std::string_view content) {
    static std::atomic<unsigned> count{0};
    std::error_code error;
    std::filesystem::create_directories(file.parent_path(), error);  // if this fails, the next step reports it
    std::filesystem::path fresh = file;
    fresh += "." + std::to_string(::getpid()) + "-" + std::to_string(count++) + ".new";

    OpenFile opened(fresh, O_WRONLY | O_CREAT | O_TRUNC);
    if (!opened) Fail(file, std::strerror(errno));
    if (!WriteAll(opened.Handle(), content) || ::fsync(opened.Handle()) != 0 || !opened.Close() ||
        ::rename(fresh.c_str(), file.c_str()) != 0) {
        const std::string reason = std::strerror(errno);
        ::unlink(fresh.c_str());
        Fail(file, reason);
    }
    // The folder must be synchronised too, so that the renaming reaches the disk.
    const OpenFile folder(file.has_parent_path() ? file.parent_path() : ".", O_RDONLY | O_DIRECTORY);
    if (folder) ::fsync(folder.Handle());
}

}  // namespace engine
