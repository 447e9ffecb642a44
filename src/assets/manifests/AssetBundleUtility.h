#pragma once
#include "engine/bundles/Digest.h"
#include "engine/services/Device.h"
#include <cstdint>
#include <filesystem>
#include <optional>

namespace Diza {
class IServerSetting;
}

/// Where the files of the content lie, and how their names carry a hash.
namespace Diza::AssetBundleUtility {

inline constexpr const char* LoopbackUrl = "http://localhost";

// Places. A name that would lead out of the persistent folder is an error.

/// False for a name that is empty or absolute, or contains "..".
bool IsSafeName(std::string_view name);
std::string GetCachedFilePath(std::string_view fileName);
std::string GetRawFilePath(std::string_view fileName);
std::string GetPersistentFilePath(std::string_view fileName, std::string_view subPath = {});
std::string GetEmbeddedFilesFolderPath(bool relative = false);
std::string GetEmbeddedFilePath(std::string_view fileName);
/// Every local read goes through it.
inline std::string GetRuntimeFilePath(std::string path) { return path; }

// Names

std::string GetFilePath(std::string_view serverUrl, std::string_view fileName);
std::string GetFileName(std::string_view path);
std::string GetPathWithExtension(std::string_view path, std::string_view extension);
std::string GetPathWithPrefix(std::string_view path, std::string_view prefix);

/// "AssetsNameMap_<suffix>.bytes". A name with several dots loses everything from its first one.
std::string AddSuffixToFileName(std::string_view fileName, std::string_view suffix);
/// The name of the name map with this content hash.
std::string GetNameMapFileName(std::string_view hash);
/// The 32 characters between the last "_" and the extension.
std::optional<std::string> GetHashStringFromFilename(std::string_view fileName);
/// A random one, which matches nothing, for a name without a hash.
engine::Hash128 GetHash128FromFilename(std::string_view fileName);
inline engine::Hash128 GetNewRandomHash() { return engine::Hash128::Random(); }
std::string GetFileNameWithoutHash(std::string_view fileName);

// The device and its servers

/// "Android"; empty for a platform without bundles.
std::string GetPlatformForAssetBundles(engine::PlatformKind platform);
std::string GetCurrentPlatformName();
/// Of a development server on this device's own address.
std::string GetLocalServerUrl();
bool IsServerTypeHttp(const IServerSetting& server);
bool IsServerTypeSimulation(const IServerSetting& server);
/// Seconds from 1970 to the device's local time.
int64_t GetTimeStamp();

// Files

/// Makes the folder that would hold this file.
std::filesystem::path EnsureDirectoryExists(const std::filesystem::path& file);
void WriteAllText(const std::filesystem::path& file, std::string_view text);
void WriteAllBytes(const std::filesystem::path& file, std::string_view bytes);
std::string CompressString(std::string_view json);
std::string DecompressString(std::string_view bytes);

}  // namespace Diza::AssetBundleUtility
