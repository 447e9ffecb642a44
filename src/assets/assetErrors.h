#pragma once
#include <optional>
#include <string>

/// The interfaces through which the asset service reports errors.
namespace Diza {

class IAssetBundleSyncServiceError {
public:
    virtual ~IAssetBundleSyncServiceError() = default;
    virtual void OnAssetProviderInitializationError(const std::string& error) = 0;
    virtual void OnAssetProviderSyncWithServerError(const std::string& error) = 0;
};

class IAssetBundleDownloadError {
public:
    virtual ~IAssetBundleDownloadError() = default;
    virtual void OnAssetBundleDownloadError(const std::string& bundleName, const std::string& error) = 0;
};

class ILoadAssetError {
public:
    virtual ~ILoadAssetError() = default;
    virtual void OnCouldNotResolveBundleNameMapError(const std::string& assetName) = 0;
    virtual void OnAssetCouldNotBeFoundInBundleError(const std::string& assetName, const std::string& bundleName) = 0;
};

class IAssetBundleErrorHandlingService {
public:
    virtual ~IAssetBundleErrorHandlingService() = default;
    /// Must be called once at the start, before any asset is loaded.
    virtual void Init() = 0;
};

/// The texts of an error popup.
struct AssetBundleErrorData {
    std::string Title;
    std::string Message;
    std::optional<std::string> ButtonText;  // empty for the default text of the popup
};

struct AssetBundleErrorSignal {
    ::Diza::AssetBundleErrorData AssetBundleErrorData;
};

}  // namespace Diza
