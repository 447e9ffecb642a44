#include "assets/AssetBundleErrorHandlingService.h"
#include "base/Guard.h"
#include "engine/container/SignalBus.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/IGameFlow.h"
#include "net/INetworkPopupSender.h"
#include "net/networkSignals.h"

namespace Diza {

struct AssetBundleErrorHandlingService::TextKeys {
    const char* title;
    const char* message;
    const char* button;  // null for the default text of the popup

    static const TextKeys Initialization, Connection, Download;
};

const AssetBundleErrorHandlingService::TextKeys AssetBundleErrorHandlingService::TextKeys::Initialization{
    "AssetService_Initialization_Failed_Title", "AssetService_Initialization_Failed_Message", nullptr},
    AssetBundleErrorHandlingService::TextKeys::Connection{"AssetService_CDN_Connection_Failed_Title",
                                                          "AssetService_CDN_Connection_Failed_Message", nullptr},
    AssetBundleErrorHandlingService::TextKeys::Download{"AssetService_File_Download_Failed_Title",
                                                        "AssetService_File_Download_Failed_Message",
                                                        "AssetService_Btn_Restart"};

void AssetBundleErrorHandlingService::Init() {
    _signalBus.Subscribe<NetworkPopupSenderInitializedSignal>(
        this, &AssetBundleErrorHandlingService::OnNetworkPopupSenderInitialized);
    _signalBus.Subscribe<AssetBundleErrorSignal>(this, &AssetBundleErrorHandlingService::OnAssetBundleError);
}

void AssetBundleErrorHandlingService::OnAssetProviderInitializationError(const std::string& error) {
    Raise(TextKeys::Initialization, "AssetService Error: Asset provider initialization failed, message: {0})", {error});
}

void AssetBundleErrorHandlingService::OnAssetProviderSyncWithServerError(const std::string& error) {
    Raise(TextKeys::Connection, "AssetService Error: Connection to CDN failed: {0})", {error});
}

void AssetBundleErrorHandlingService::OnAssetBundleDownloadError(const std::string& bundleName,
                                                                 const std::string& error) {
    Raise(TextKeys::Download, "AssetService Error: Failed to load file from server: {0} with error {1})",
          {bundleName, error});
}

void AssetBundleErrorHandlingService::OnCouldNotResolveBundleNameMapError(const std::string& assetName) {
    Raise(TextKeys::Download, "AssetService Error: CouldNotResolveBundleNameMap: {0})", {assetName});
}

void AssetBundleErrorHandlingService::OnAssetCouldNotBeFoundInBundleError(const std::string& assetName,
                                                                          const std::string& bundleName) {
    Raise(TextKeys::Download, "AssetService Error: AssetCouldNotBeFoundInBundle: {0}, {1})", {assetName, bundleName});
}

void AssetBundleErrorHandlingService::Raise(const TextKeys& keys, std::string_view format, const Value::List& args) {
    CoreLogger::ErrorFormat(LoggerDavorudad::Davorudad_AssetBundleSystem, nullptr, format, args);
    AssetBundleErrorData data{
        StringUtils::GetLocalizedString(keys.title), StringUtils::GetLocalizedString(keys.message), {}};
    if (keys.button) data.ButtonText = StringUtils::GetLocalizedString(keys.button);
    _signalBus.Fire(AssetBundleErrorSignal{std::move(data)});
}

void AssetBundleErrorHandlingService::OnAssetBundleError(const AssetBundleErrorSignal& signal) {
    if (_canShowError && _shownError.expired())
        ShowError(signal.AssetBundleErrorData);
    else if (!_canShowError && !_waitingError)
        _waitingError = signal.AssetBundleErrorData;
}

void AssetBundleErrorHandlingService::OnNetworkPopupSenderInitialized() {
    _canShowError = true;
    if (const auto waiting = std::exchange(_waitingError, {})) ShowError(*waiting);
}

void AssetBundleErrorHandlingService::ShowError(const AssetBundleErrorData& data) {
    const auto shown = std::make_shared<bool>();
    _shownError = shown;  // set this first, because loading the popup may fail as well
    const auto restart = Guard(this, [this, shown] {
        _shownError.reset();
        IGameFlow::Instance()->ReloadMetaGame();
    });
    _networkPopupSender->ShowRetryPopup(true, {}, restart, data.Title, data.Message, data.ButtonText.value_or(""),
                                        false);
}

}  // namespace Diza
