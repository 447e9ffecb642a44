#include "engine/storage/Folders.h"
#include "engine/Player.h"
#include <cstdlib>

namespace engine {
namespace {

namespace fs = std::filesystem;

std::string Clean(const fs::path& folder) {
    std::string path = fs::absolute(folder).lexically_normal().string();
    if (path.size() > 1 && path.ends_with('/')) path.pop_back();
    return path;
}

std::string Made(const fs::path& folder) {
    std::error_code error;
    fs::create_directories(folder, error);  // an error will occur when a file is written there
    return Clean(folder);
}

/// The user's folder of this kind, by the convention of desktops (XDG).
fs::path OfUser(const char* variable, const char* belowHome) {
    const char* named = std::getenv(variable);
    if (named && *named == '/') return fs::path(named) / "diza";
    const char* home = std::getenv("HOME");
    return (home && *home ? fs::path(home) / belowHome : fs::temp_directory_path()) / "diza";
}

fs::path Data() { return Player::Exists() ? Player::Current().Settings().data : fs::path(); }

}  // namespace

std::string Folders::Persistent() {
    const fs::path data = Data();
    return Made(data.empty() ? OfUser("XDG_DATA_HOME", ".local/share") : data);
}

std::string Folders::Packaged() { return Clean(Player::Exists() ? Player::Current().Settings().content : "content"); }

std::string Folders::TemporaryCache() {
    const fs::path data = Data();
    return Made(data.empty() ? OfUser("XDG_CACHE_HOME", ".cache") : data / "cache");
}

}  // namespace engine
