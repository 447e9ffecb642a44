#pragma once
#include "assets/assetErrors.h"
#include "base/Value.h"
#include "engine/container/parameters.h"

namespace engine {
class SignalBus;
}  // namespace engine

namespace Diza {

class INetworkPopupSender;

/// Logs the errors of the asset service, and shows them to the player in one popup at a time. The popup's button
/// reloads the meta game. An error is kept until popups can be shown.
class AssetBundleErrorHandlingService final : public base::Object,
                                              public IAssetBundleSyncServiceError,
                                              public IAssetBundleDownloadError,
                                              public ILoadAssetError,
                                              public IAssetBundleErrorHandlingService {
public:
    AssetBundleErrorHandlingService(engine::SignalBus& signalBus, engine::Lazy<INetworkPopupSender> networkPopupSender)
        : _signalBus(signalBus), _networkPopupSender(networkPopupSender) {}

    void Init() override;

    void OnAssetProviderInitializationError(const std::string& error) override;
    void OnAssetProviderSyncWithServerError(const std::string& error) override;
    void OnAssetBundleDownloadError(const std::string& bundleName, const std::string& error) override;
    void OnCouldNotResolveBundleNameMapError(const std::string& assetName) override;
    void OnAssetCouldNotBeFoundInBundleError(const std::string& assetName, const std::string& bundleName) override;

private:
    struct TextKeys;

    void Raise(const TextKeys& keys, std::string_view format, const Value::List& args);
    void OnAssetBundleError(const AssetBundleErrorSignal& signal);
    void OnNetworkPopupSenderInitialized();
    void ShowError(const AssetBundleErrorData& data);

    engine::SignalBus& _signalBus;
    engine::Lazy<INetworkPopupSender> _networkPopupSender;
    std::weak_ptr<void> _shownError;  // owned by the popup's action, so it expires when that is replaced
    bool _canShowError = false;
    std::optional<AssetBundleErrorData> _waitingError;  // the first error that occurred before popups could be shown
};

}  // namespace Diza
