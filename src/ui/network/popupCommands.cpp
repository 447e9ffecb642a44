#include "ui/network/popupCommands.h"
#include "assets/templates/UiUtils.h"
#include "base/Guard.h"
#include "engine/ui/UIPanel.h"
#include "foundation/logging/DebugLog.h"
#include "frame/device/IDeviceInformationService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/network/retryPopupTexts.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/generic/confirmationPopups.h"

namespace Diza {

void BadConnectionPopupShowCommand::Execute() {
    DebugLog::Warning("Showing Bad Connection Popup");
    if (!_model.Popup) _model.Popup = Make<BadConnectionPopup>();
    _model.Popup->Show();
}

void BadConnectionPopupHideCommand::Execute() {
    if (!_model.Popup || !_model.Popup->IsShown()) return;
    DebugLog::Warning("Hiding Bad Connection Popup");
    _model.Popup->Hide();
}

void RetryPopupCommand::Execute(const ShowConnectionPopupSignal& signal) {
    const NetworkPopupConfiguration& configuration = signal.NetworkPopupConfiguration;
    if (_model.Popup) _model.Popup->Hide();
    _model.Popup = Make<RetryConnectionPopup>();
    ShowConfigured(*_model.Popup, configuration, RetryPopupTexts::Of(configuration, !configuration.IsRetryable, false));
    if (configuration.ShowUiDs) _model.Popup->SetUUIDs(_device.GetDeviceId(), configuration.ExceptionUuid);
    DebugLog::Warning("Showing Retry Connection Popup");
}

void WebPagePopupCommand::Execute(const WebPageFailedSignal& signal) {
    auto& popup = _popups.ShowGenericPopupShort<WebPagePopup>();
    popup.SetCustomDescription(Localized("web_page_failed_description", signal.Address));
    // The support's address must outlast a reload, and stay in front of the next connection popup.
    UiUtils::CreateNetworkPopupRoot(Guard(&popup, [&popup](engine::SceneObject& root) {
        popup.Object().SetParent(&root, engine::Keep::Local);
        auto& panel = *popup.Get<engine::UIPanel>();
        panel.SetDepth(panel.Depth() + 1);
    }));
}

}  // namespace Diza
