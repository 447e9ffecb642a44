#pragma once
#include <optional>
#include <string>

/// Where the asset service reports what has gone wrong.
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
    /// Once at the start, before the first asset work.
    virtual void Init() = 0;
};

/// The texts of an error popup.
struct AssetBundleErrorData {
    std::string Title;
    std::string Message;
    std::optional<std::string> ButtonText;  // none: the popup's own
};

struct AssetBundleErrorSignal {
    ::Diza::AssetBundleErrorData AssetBundleErrorData;
};

}  // namespace Diza
