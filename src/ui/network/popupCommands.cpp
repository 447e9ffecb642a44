#include "ui/network/popupCommands.h"
#include "foundation/logging/DebugLog.h"
#include "frame/device/IDeviceInformationService.h"
#include "ui/network/retryPopupTexts.h"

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
    if (configuration.ShowUiDs && !configuration.ExceptionUuid.empty())
        _model.Popup->SetUUIDs(_device.GetDeviceId(), configuration.ExceptionUuid);
    DebugLog::Warning("Showing Retry Connection Popup");
}

}  // namespace Diza
