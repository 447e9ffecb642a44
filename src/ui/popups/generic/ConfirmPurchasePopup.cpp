#include "ui/popups/generic/ConfirmPurchasePopup.h"

namespace Diza {

void ConfirmPurchasePopup::OnStarted() {
    if (_confirmButton) _confirmButton->clicks.Add(this, &ConfirmPurchasePopup::Confirm);
    if (_denyButton) _denyButton->clicks.Add(this, &ConfirmPurchasePopup::Deny);
    if (_toggleDontShowAgainToday) _toggleDontShowAgainToday->SetValue(false);
}

void ConfirmPurchasePopup::Confirm() {
    CallIfSet(OnPurchaseConfirmed, _toggleDontShowAgainToday && _toggleDontShowAgainToday->Value());
    Close();
}

void ConfirmPurchasePopup::Deny() {
    CallIfSet(OnPurchaseDenied);
    Close();
}

}  // namespace Diza
