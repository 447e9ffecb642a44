#pragma once
#include "base/enums.h"
#include "base/fields.h"
#include <string>
#include <vector>

/// The three manifests of the content, which the packer writes and the game reads. The members are named like the keys.
namespace Diza {

namespace AssetBundleConstants {

inline constexpr size_t HashLength = 32;
inline constexpr const char* JsonFileExtension = ".json";
inline constexpr const char* BytesFileExtension = ".bytes";
inline constexpr const char* SceneFileExtension = ".tessan";
inline constexpr const char* VersionFileName = "AssetsVersionFile";
inline constexpr const char* VersionFullFileName = "AssetsVersionFile.json";
inline constexpr const char* NameMapFileName = "AssetsNameMap";
inline constexpr const char* NameMapFullFileName = "AssetsNameMap.json";
inline constexpr const char* NameMapCompressedFullFileName = "AssetsNameMap.bytes";
inline constexpr const char* EmbeddedFileName = "EmbeddedFiles";
inline constexpr const char* EmbeddedFilesFileName = "EmbeddedFiles.json";
inline constexpr const char* AssetBundlesStreamingAssetFolder = "Bundles";
inline constexpr DateTime DateTimeOf1970 = DateTime::UnixStart;

}  // namespace AssetBundleConstants

enum class FileType { Bundle = 0, Raw = 1 };
ENUM_NAMES(FileType, Bundle, Raw)

/// A file of the content. Other records refer to it by its index in the name map's Files.
struct FileItem {
    int LookupId = 0;
    int64_t ByteSize = 0;
    std::vector<int> DependencyLookupIds;
    std::string Name;  // for a bundle, ends with "_" and its MD5 hash
    FileType Type = FileType::Bundle;
    FIELDS(LookupId, ByteSize, DependencyLookupIds, Name, Type)
};
using FileItems = std::vector<Ptr<const FileItem>>;

/// An asset that can be loaded by name, and the index of its file.
struct AssetItem {
    std::string Path;
    std::string GUID;
    int FileLookupId = 0;
    FIELDS(Path, GUID, FileLookupId)
};

struct FileDownloadPackageDefinitionItem {
    std::string Name;
    std::vector<int> Files;
    FIELDS(Name, Files)
};

/// The format version and the platform of a manifest.
class IAssetManifest {
public:
    virtual ~IAssetManifest() = default;

    /// Returns the format version that this build can read.
    virtual std::string_view BuildVersion() const = 0;
    virtual std::string_view TargetVersion() const = 0;
    virtual std::string_view TargetPlatform() const = 0;

    /// Compares only the first two characters: "1.5" is compatible with "1.0", but "10.1" isn't.
    virtual bool IsVersionCompatible() const { return TargetVersion().starts_with(BuildVersion().substr(0, 2)); }
    virtual bool IsPlatformCompatible(std::string_view running) const { return TargetPlatform() == running; }
};

/// The version file, which contains the hash of the content.
struct AssetDataVersion final : IAssetManifest {
    static constexpr const char* FullName = "Com.Vantaro.Core.Frontend.AssetService.AssetDataVersion";

    AssetDataVersion() = default;
    /// Creates a version with this hash, the current time and the current platform.
    explicit AssetDataVersion(std::string hash);

    std::string_view BuildVersion() const override { return "1.0"; }
    std::string_view TargetVersion() const override { return Version; }
    std::string_view TargetPlatform() const override { return Platform; }
    bool IsLoaded() const { return Timestamp != 0 || !(Version + Platform + Hash + MinClientVersion).empty(); }

    /// Returns true if this version was made later and its MinClientVersion isn't lower.
    bool operator>(const AssetDataVersion& other) const;
    bool operator<(const AssetDataVersion& other) const { return other > *this; }

    std::string Version;
    std::string Platform;
    std::string Hash;
    int64_t Timestamp = 0;  // in ticks, UTC
    std::string MinClientVersion;
    FIELDS(Version, Platform, Hash, Timestamp, MinClientVersion)
};

/// The name map. It lists all files, all assets and the download packages.
struct AssetDataMap final : IAssetManifest {
    static constexpr const char* FullName = "Com.Vantaro.Core.Frontend.AssetService.AssetDataMap";

    std::string_view BuildVersion() const override { return "1.1"; }
    std::string_view TargetVersion() const override { return Version; }
    std::string_view TargetPlatform() const override { return Platform; }
    bool IsLoaded() const {
        return !((Hash + Version + Platform).empty() && Files.empty() && Items.empty() && FileDownloadPackages.empty());
    }

    std::string Hash;
    std::string Version;
    std::string Platform;
    FileItems Files;
    std::vector<AssetItem> Items;
    std::vector<FileDownloadPackageDefinitionItem> FileDownloadPackages;
    FIELDS(Hash, Version, Platform, Files, Items, FileDownloadPackages)
};

/// The names of the packaged files.
struct EmbeddedFilesMap final : IAssetManifest {
    static constexpr const char* FullName = "Com.Vantaro.Core.Frontend.AssetService.EmbeddedFilesMap";

    std::string_view BuildVersion() const override { return {}; }
    std::string_view TargetVersion() const override { return {}; }
    std::string_view TargetPlatform() const override { return {}; }
    bool IsPlatformCompatible(std::string_view) const override { return true; }
    bool IsLoaded() const { return !Files.empty(); }

    std::vector<std::string> Files;
    FIELDS(Files)
};

}  // namespace Diza
