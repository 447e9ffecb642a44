#pragma once
#include "base/enums.h"
#include "engine/content/SettingsAsset.h"

namespace Diza {

namespace AssetServiceConstants {

inline constexpr int DefaultMaxConcurrentDownloads = 2;
inline constexpr int DefaultMaxDownloadRetries = 5;
inline constexpr int DirectChainCoroutineProviderMaxIterationsInSameFrame = 20;
inline constexpr double LongestSilence = 10;  // seconds without any data, after which an attempt has failed
inline constexpr const char* PackageName = "AssetService";
inline constexpr const char* ResourceRelativePackageFolderPath = "AssetService/";
inline constexpr const char* SettingsFileName = "AssetServiceSettings";
inline constexpr const char* SettingsFullFileName = "AssetServiceSettings.json";

}  // namespace AssetServiceConstants

/// Local is a development server with a port. StreamingAssets uses only the packaged content.
enum class ServerSettingType { Local, Remote, StreamingAssets, SimulationMode, SimulationModeGraphTool };
ENUM_NAMES(ServerSettingType, Local, Remote, StreamingAssets, SimulationMode, SimulationModeGraphTool)

/// The source of manifests and bundles.
class IServerSetting {
public:
    virtual ~IServerSetting() = default;

    virtual const std::string& Name() const = 0;
    virtual const std::string& Host() const = 0;
    virtual const std::string& Port() const = 0;
    virtual ServerSettingType Type() const = 0;
    virtual std::string GetRemoteUrl(std::string_view fileName) const = 0;
    virtual std::string GetEmbeddedUrl(std::string_view fileName) const = 0;
    /// Stores the setting in the key/value store.
    virtual void Cache() const = 0;
};

class ServerSetting final : public engine::SettingsAsset, public IServerSetting {
public:
    static constexpr const char* DefaultPort = "8000";

    static Ptr<ServerSetting> CreateServerSetting(std::string name, ServerSettingType type, std::string host,
                                                  std::string port);
    /// Returns the setting that Cache has stored, or else one that uses only the packaged files.
    static Ptr<ServerSetting> GetCached();

    const std::string& Name() const override { return SettingsAsset::Name(); }
    const std::string& Host() const override { return _host; }
    const std::string& Port() const override { return _port; }
    ServerSettingType Type() const override { return _type; }
    std::string GetRemoteUrl(std::string_view fileName) const override;
    std::string GetEmbeddedUrl(std::string_view fileName) const override;
    void Cache() const override;

    void OnLoaded() override { RuntimeCacheUrls(); }

    FIELDS(_host, _port, _type)

private:
    void AdaptHostToCurrentType();
    void RuntimeCacheUrls();
    std::string CacheUrl(std::string_view path, bool addPort) const;

    std::string _host = "http://localhost";
    std::string _port = DefaultPort;
    ServerSettingType _type = ServerSettingType::Local;
    std::string _cachedEmbeddedUrl;
    std::string _cachedRemoteUrl;
};

/// The limits for downloads.
class IServiceSetting {
public:
    virtual ~IServiceSetting() = default;

    virtual int MaxDownloadRetries() const = 0;
    /// The limit for files from the server.
    virtual int MaxConcurrentDownloads() const = 0;
    /// The limit for files on the device.
    virtual int MaxConcurrentParallelDownloads() const = 0;
    virtual bool ClearCacheOnPlay() const = 0;
};

class ServiceSetting final : public engine::SettingsAsset, public IServiceSetting {
public:
    static Ptr<ServiceSetting> CreateServiceSetting(std::string name, int maxConcurrentDownloads,
                                                    int maxConcurrentParallelDownloads, int maxDownloadRetries,
                                                    bool clearCacheOnPlay);

    int MaxDownloadRetries() const override { return _maxDownloadRetries; }
    int MaxConcurrentDownloads() const override { return _maxConcurrentDownloads; }
    int MaxConcurrentParallelDownloads() const override { return _maxConcurrentParallelDownloads; }
    bool ClearCacheOnPlay() const override { return _clearCacheOnPlay; }

    FIELDS(_clearCacheOnPlay, _maxConcurrentDownloads, _maxConcurrentParallelDownloads, _maxDownloadRetries)

private:
    bool _clearCacheOnPlay = false;
    int _maxConcurrentDownloads = AssetServiceConstants::DefaultMaxConcurrentDownloads;
    int _maxConcurrentParallelDownloads = AssetServiceConstants::DefaultMaxConcurrentDownloads;
    int _maxDownloadRetries = AssetServiceConstants::DefaultMaxDownloadRetries;
};

/// The settings of the asset service. They are packaged with the game.
class AssetServiceSettings final : public engine::SettingsAsset {
public:
    /// Returns null if the resource is missing.
    static Ref<AssetServiceSettings> Instance();

    /// Returns the server that was set last, or else the authored one.
    Ptr<IServerSetting> Server() const;
    void SetServer(Ptr<IServerSetting> server) { _customRuntimeServerSetting = std::move(server); }
    Ref<ServiceSetting> Service() const { return _serviceSettings; }
    bool GenerateConstants() const { return _generateConstants; }
    /// An empty name stands for the current platform.
    std::string GetDefaultBundlesPath(std::string_view platformName) const;

    FIELDS(_generateConstants, _defaultBundlesPath, _usePlatformSubDirectoryInDefaultBundlesPath, _serviceSettings,
           _defaultServerSetting, _defaultEditorServerSetting)

private:
    static inline Ref<AssetServiceSettings> _instance;

    bool _generateConstants = false;
    std::string _defaultBundlesPath = "AssetBundles";
    bool _usePlatformSubDirectoryInDefaultBundlesPath = true;
    Ref<ServiceSetting> _serviceSettings;
    Ref<ServerSetting> _defaultServerSetting;
    Ref<ServerSetting> _defaultEditorServerSetting;  // used by tools
    Ptr<IServerSetting> _customRuntimeServerSetting;
};

}  // namespace Diza
