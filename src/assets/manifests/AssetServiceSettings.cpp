#include "assets/manifests/AssetServiceSettings.h"
#include "assets/manifests/AssetBundleUtility.h"
#include "base/text.h"
#include "engine/content/Resources.h"
#include "engine/storage/KeyValueStore.h"

namespace Diza {
namespace {

constexpr const char* ServerNameKey = "AS_SS_Name";
constexpr const char* ServerTypeKey = "AS_SS_Type";
constexpr const char* ServerHostKey = "AS_SS_Host";
constexpr const char* ServerPortKey = "AS_SS_Port";

}  // namespace

Ptr<ServerSetting> ServerSetting::CreateServerSetting(std::string name, ServerSettingType type, std::string host,
                                                      std::string port) {
    auto setting = Make<ServerSetting>();
    setting->SetName(std::move(name));
    setting->_type = type;
    setting->_host = std::move(host);
    setting->_port = std::move(port);
    setting->AdaptHostToCurrentType();
    setting->RuntimeCacheUrls();
    return setting;
}

Ptr<ServerSetting> ServerSetting::GetCached() {
    using Store = engine::KeyValueStore;
    using AssetBundleUtility::LoopbackUrl;
    if (!Store::Has(ServerTypeKey) || !Store::Has(ServerHostKey))
        return CreateServerSetting("EmbeddedOnly", ServerSettingType::StreamingAssets, LoopbackUrl, DefaultPort);
    return CreateServerSetting(Store::GetText(ServerNameKey),
                               static_cast<ServerSettingType>(Store::GetInt(ServerTypeKey, 1)),
                               Store::GetText(ServerHostKey, LoopbackUrl), Store::GetText(ServerPortKey, DefaultPort));
}

void ServerSetting::Cache() const {
    engine::KeyValueStore::SetText(ServerNameKey, Name());
    engine::KeyValueStore::SetInt(ServerTypeKey, static_cast<int>(_type));
    engine::KeyValueStore::SetText(ServerHostKey, _host);
    engine::KeyValueStore::SetText(ServerPortKey, _port);
}

std::string ServerSetting::GetRemoteUrl(std::string_view fileName) const {
    return _cachedRemoteUrl + std::string(fileName);
}

std::string ServerSetting::GetEmbeddedUrl(std::string_view fileName) const {
    return _cachedEmbeddedUrl + std::string(fileName);
}

void ServerSetting::AdaptHostToCurrentType() {
    if (_type == ServerSettingType::Local)
        _host = AssetBundleUtility::GetLocalServerUrl();
    else if (_type != ServerSettingType::Remote)
        _host.clear();
}

void ServerSetting::RuntimeCacheUrls() {
    const std::string packaged = AssetBundleUtility::GetEmbeddedFilesFolderPath();
    if (_type == ServerSettingType::StreamingAssets) _host = packaged + "/";
    _cachedEmbeddedUrl = CacheUrl(packaged, false);
    _cachedRemoteUrl = CacheUrl(_host, _type == ServerSettingType::Local);
}

std::string ServerSetting::CacheUrl(std::string_view path, bool addPort) const {
    if (path.ends_with('/')) path.remove_suffix(1);
    return ReplaceAll(path, "{Platform}", AssetBundleUtility::GetCurrentPlatformName()) + (addPort ? ":" + _port : "") +
           "/";
}

Ptr<ServiceSetting> ServiceSetting::CreateServiceSetting(std::string name, int maxConcurrentDownloads,
                                                         int maxConcurrentParallelDownloads, int maxDownloadRetries,
                                                         bool clearCacheOnPlay) {
    auto setting = Make<ServiceSetting>();
    setting->SetName(std::move(name));
    setting->_maxConcurrentDownloads = maxConcurrentDownloads;
    setting->_maxConcurrentParallelDownloads = maxConcurrentParallelDownloads;
    setting->_maxDownloadRetries = maxDownloadRetries;
    setting->_clearCacheOnPlay = clearCacheOnPlay;
    return setting;
}

Ref<AssetServiceSettings> AssetServiceSettings::Instance() {
    if (!_instance)
        _instance = engine::Resources::Load<AssetServiceSettings>(
            std::string(AssetServiceConstants::ResourceRelativePackageFolderPath) +
            AssetServiceConstants::SettingsFileName);
    return _instance;
}

Ptr<IServerSetting> AssetServiceSettings::Server() const {
    if (_customRuntimeServerSetting) return _customRuntimeServerSetting;
    return PtrTo(&*_defaultServerSetting);
}

std::string AssetServiceSettings::GetDefaultBundlesPath(std::string_view platformName) const {
    if (!_usePlatformSubDirectoryInDefaultBundlesPath) return _defaultBundlesPath;
    return _defaultBundlesPath + "/" +
           (platformName.empty() ? AssetBundleUtility::GetCurrentPlatformName() : std::string(platformName));
}

}  // namespace Diza
