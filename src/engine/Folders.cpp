#include "engine/Folders.h"
#include "engine/Player.h"
#include <cstdlib>

namespace engine {
namespace {

namespace fs = std::filesystem;

std::string Made(const fs::path& folder) {
    std::error_code error;
    fs::create_directories(folder, error); // a failure shows when something is written there
    return fs::absolute(folder).lexically_normal().string();
}

/// The user's folder of this kind, as desktops agree on it.
fs::path OfUser(const char* variable, const char* belowHome) {
    const char* named = std::getenv(variable);
    if (named && *named == '/')
        return fs::path(named) / "diza";
    const char* home = std::getenv("HOME");
    return (home && *home ? fs::path(home) / belowHome : fs::temp_directory_path()) / "diza";
}

fs::path Data() {
    return Player::Exists() ? Player::Current().Settings().data : fs::path();
}

} // namespace

std::string Folders::Persistent() {
    const fs::path data = Data();
    return Made(data.empty() ? OfUser("XDG_DATA_HOME", ".local/share") : data);
}

std::string Folders::Packaged() {
    return fs::absolute(Player::Exists() ? Player::Current().Settings().content : "content").lexically_normal().string();
}

std::string Folders::TemporaryCache() {
    const fs::path data = Data();
    return Made(data.empty() ? OfUser("XDG_CACHE_HOME", ".cache") : data / "cache");
}

} // namespace engine
