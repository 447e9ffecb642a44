#include "ui/network/LegacyNetworkPopups.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "foundation/logging/DebugLog.h"
#include "frame/composition/MetaData.h"
#include "frame/device/IDeviceInformationService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/network/RetryConnectionPopupWidget.h"
#include "ui/network/retryPopupTexts.h"
#include "ui/popups/standard/LegacyBadConnectionPopupWidget.h"

namespace Diza {

void LegacyNetworkPopups::ShowBadConnection(const std::string& title) {
    HideBadConnection();
    _badConnection = UiUtils::ResourcesManager().GetInstance<LegacyBadConnectionPopupWidget>(Root(), Vec3{});
    _badConnection->Object().SetLayer(Root().Layer(), true);
    DebugLog::Warning("Showing Bad Connection Popup");
    _badConnection->Show(title, LocalizationManager::GetLocalizedString("Network_Popup_BadConnection_Message"), "",
                         nullptr, "", nullptr, 0, nullptr);
}

void LegacyNetworkPopups::HideBadConnection() {
    if (!_badConnection) return;
    DebugLog::Warning("Hiding Bad Connection Popup");
    _badConnection->Hide();
}

void LegacyNetworkPopups::ShowRetry(const NetworkPopupConfiguration& configuration) {
    if (_retry) _retry->Hide();
    _retry = UiUtils::ResourcesManager().CreateInstanceFromPath<RetryConnectionPopupWidget>(
        UiUtils::Templates().RETRY_CONNECTION_POPUP, Root(), Vec3{});
    _retry->Object().SetLayer(Root().Layer(), true);

    const bool hasExceptionId = !configuration.ExceptionUuid.empty();
    if (hasExceptionId || configuration.ShowUiDs) _retry->SetUUIDs(_device.GetDeviceId(), configuration.ExceptionUuid);
    DebugLog::Warning("Showing Retry Connection Popup");
    DebugLog::Warning("Connecting to {0}", _metaData.ApiEndpoint());
    const bool isPermanent = hasExceptionId && !configuration.IsRetryable;
    ShowConfigured(*_retry, configuration, RetryPopupTexts::Of(configuration, isPermanent, true));
}

engine::SceneObject& LegacyNetworkPopups::Root() {
    if (!_root) {
        IResourcesManager& resources = UiUtils::ResourcesManager();
        _root = resources.InstantiatePrefab(
            resources.Get<engine::SceneObject>(UiUtils::Templates().UIROOT2D_NETWORK_POPUP));
    }
    return *_root;
}

}  // namespace Diza
