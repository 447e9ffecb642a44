#include "assets/manifests/AssetBundleUtility.h"
#include "assets/manifests/AssetServiceSettings.h"
#include "assets/manifests/manifests.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/bundles/deflate.h"
#include "engine/services/StandIns.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"

namespace Diza::AssetBundleUtility {
namespace {

const engine::Device& RunningDevice() { return engine::Player::Current().Part<engine::DeviceStandIn>(); }

}  // namespace

bool IsSafeName(std::string_view name) {
    return !name.empty() && !name.starts_with('/') && !Contains(name, "..") && name.find('\0') == name.npos;
}

std::string GetCachedFilePath(std::string_view fileName) {
    if (!IsSafeName(fileName)) throw GameError("The file name \"" + std::string(fileName) + "\" is refused");
    return GetFilePath(engine::Folders::Persistent(), fileName);
}

std::string GetRawFilePath(std::string_view fileName) { return GetCachedFilePath(fileName); }

std::string GetPersistentFilePath(std::string_view fileName, std::string_view subPath) {
    return GetCachedFilePath(subPath.empty() ? std::string(fileName) : GetFilePath(subPath, fileName));
}

std::string GetEmbeddedFilesFolderPath(bool relative) {
    return GetFilePath(relative ? "Assets/StreamingAssets" : engine::Folders::Packaged(),
                       AssetBundleConstants::AssetBundlesStreamingAssetFolder);
}

std::string GetEmbeddedFilePath(std::string_view fileName) {
    return GetFilePath(GetEmbeddedFilesFolderPath(), fileName);
}

std::string GetFilePath(std::string_view serverUrl, std::string_view fileName) {
    return std::string(serverUrl).append(serverUrl.ends_with('/') ? "" : "/").append(fileName);
}

std::string GetFileName(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }

std::string GetPathWithExtension(std::string_view path, std::string_view extension) {
    return std::string(path).append(path.ends_with(extension) ? "" : extension);
}

std::string GetPathWithPrefix(std::string_view path, std::string_view prefix) {
    return std::string(path.starts_with("Assets/") ? "" : prefix).append(path);
}

std::string AddSuffixToFileName(std::string_view fileName, std::string_view suffix) {
    const std::vector<std::string> pieces = Split(fileName, '.');
    return (pieces.front() + "_").append(suffix) + (pieces.size() == 2 ? "." + pieces.back() : "");
}

std::string GetNameMapFileName(std::string_view hash) {
    return AddSuffixToFileName(AssetBundleConstants::NameMapCompressedFullFileName, hash);
}

std::optional<std::string> GetHashStringFromFilename(std::string_view fileName) {
    const size_t underscore = fileName.rfind('_');
    size_t dot = fileName.rfind('.');
    if (dot == 0 || dot == fileName.npos) dot = fileName.size();
    if (underscore == 0 || underscore == fileName.npos || dot != underscore + 1 + AssetBundleConstants::HashLength)
        return std::nullopt;
    return std::string(fileName.substr(underscore + 1, AssetBundleConstants::HashLength));
}

engine::Hash128 GetHash128FromFilename(std::string_view fileName) {
    const auto hash = GetHashStringFromFilename(fileName);
    return hash ? engine::Hash128::Parse(*hash) : GetNewRandomHash();
}

std::string GetFileNameWithoutHash(std::string_view fileName) {
    const size_t underscore = fileName.rfind('_');
    return std::string(underscore == 0 ? fileName : fileName.substr(0, underscore));
}

std::string GetPlatformForAssetBundles(engine::PlatformKind platform) {
    using enum engine::PlatformKind;
    constexpr std::pair<engine::PlatformKind, const char*> names[] = {
        {MacOs, "OSX"}, {Windows, "Windows"}, {IPhone, "iOS"}, {Android, "Android"}, {WebGl, "WebPlayer"}};
    for (const auto& [kind, name] : names)
        if (kind == platform) return name;
    return {};
}

std::string GetCurrentPlatformName() { return GetPlatformForAssetBundles(RunningDevice().Platform()); }

std::string GetLocalServerUrl() {
    std::string chosen;
    for (const engine::NetworkInterface& interface : RunningDevice().NetworkInterfaces()) {
        for (const engine::NetworkAddress& address : interface.addresses) {
            if (!chosen.empty() && !address.isForDns) continue;
            chosen = address.address;
            break;
        }
    }
    return chosen.empty() ? LoopbackUrl : "http://" + chosen;
}

bool IsServerTypeHttp(const IServerSetting& server) {
    return server.Type() == ServerSettingType::Local || server.Type() == ServerSettingType::Remote;
}

bool IsServerTypeSimulation(const IServerSetting& server) {
    return server.Type() == ServerSettingType::SimulationMode ||
           server.Type() == ServerSettingType::SimulationModeGraphTool;
}

int64_t GetTimeStamp() {
    const engine::IClock& clock = engine::Player::Clock();
    const DateTime now = DateTime::FromTicks(clock.UtcTicks()) + clock.LocalOffset();
    return (now - AssetBundleConstants::DateTimeOf1970).Ticks() / TimeSpan::TicksPerSecond;
}

std::filesystem::path EnsureDirectoryExists(const std::filesystem::path& file) {
    std::filesystem::create_directories(file.parent_path());
    return file;
}

void WriteAllText(const std::filesystem::path& file, std::string_view text) { WriteAllBytes(file, text); }

void WriteAllBytes(const std::filesystem::path& file, std::string_view bytes) { engine::WriteFile(file, bytes); }

std::string CompressString(std::string_view json) { return engine::Deflate(json); }

std::string DecompressString(std::string_view bytes) { return engine::Inflate(bytes); }

}  // namespace Diza::AssetBundleUtility
