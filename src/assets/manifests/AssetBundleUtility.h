#pragma once
#include "engine/bundles/Digest.h"
#include "engine/services/Device.h"
#include <cstdint>
#include <filesystem>
#include <optional>

namespace Diza {
class IServerSetting;
}

/// The locations of content files, and the format of their names, which may contain a hash.
namespace Diza::AssetBundleUtility {

inline constexpr const char* LoopbackUrl = "http://localhost";

// Locations. These functions throw if a name would lead out of the persistent folder.

/// Returns false for a name that is empty, absolute or contains "..".
bool IsSafeName(std::string_view name);
std::string GetCachedFilePath(std::string_view fileName);
std::string GetRawFilePath(std::string_view fileName);
std::string GetPersistentFilePath(std::string_view fileName, std::string_view subPath = {});
std::string GetEmbeddedFilesFolderPath(bool relative = false);
std::string GetEmbeddedFilePath(std::string_view fileName);
/// All local files are read through this function.
inline std::string GetRuntimeFilePath(std::string path) { return path; }

// Names

std::string GetFilePath(std::string_view serverUrl, std::string_view fileName);
std::string GetFileName(std::string_view path);
std::string GetPathWithExtension(std::string_view path, std::string_view extension);
std::string GetPathWithPrefix(std::string_view path, std::string_view prefix);

/// Returns a name like "AssetsNameMap_<suffix>.bytes". If a name contains several dots, everything from the first one
/// on is dropped.
std::string AddSuffixToFileName(std::string_view fileName, std::string_view suffix);
/// Returns the file name of the name map with this content hash.
std::string GetNameMapFileName(std::string_view hash);
/// Returns the 32 characters between the last "_" and the extension.
std::optional<std::string> GetHashStringFromFilename(std::string_view fileName);
/// For a name without a hash, returns a random one, which matches no file.
engine::Hash128 GetHash128FromFilename(std::string_view fileName);
inline engine::Hash128 GetNewRandomHash() { return engine::Hash128::Random(); }
std::string GetFileNameWithoutHash(std::string_view fileName);

// The device and its servers

/// Returns a name such as "Android", or an empty string for a platform without bundles.
std::string GetPlatformForAssetBundles(engine::PlatformKind platform);
std::string GetCurrentPlatformName();
/// Returns the address of a development server on this device.
std::string GetLocalServerUrl();
bool IsServerTypeHttp(const IServerSetting& server);
bool IsServerTypeSimulation(const IServerSetting& server);
/// Returns the device's local time, in seconds since 1970.
int64_t GetTimeStamp();

// Files

/// Creates the folder for this file.
std::filesystem::path EnsureDirectoryExists(const std::filesystem::path& file);
void WriteAllText(const std::filesystem::path& file, std::string_view text);
void WriteAllBytes(const std::filesystem::path& file, std::string_view bytes);
std::string CompressString(std::string_view json);
std::string DecompressString(std::string_view bytes);

}  // namespace Diza::AssetBundleUtility
