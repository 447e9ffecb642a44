#include "ui/popups/generic/ConfirmPurchasePopup.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "ui/popups/closeWithScreen.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

void ConfirmPurchasePopup::OnStarted() {
    if (_confirmButton) _confirmButton->clicks.Add(this, &ConfirmPurchasePopup::Confirm);
    if (_denyButton) _denyButton->clicks.Add(this, &ConfirmPurchasePopup::Close);
    if (_toggleDontShowAgainToday) _toggleDontShowAgainToday->SetValue(false);
    CloseWithScreen(*this, _screens, [this] { Close(); });
    // Many prices begin anew with the day.
    Follow(
        this, [day = DizaTime::UtcLastMidnight()] { return DizaTime::UtcLastMidnight() == day; },
        [this](bool isSameDay) {
            if (!isSameDay) Close();
        });
}

void ConfirmPurchasePopup::SetPrice(int diamonds) {
    _message->SetText(Localized("confirm_purchase_popup_message", diamonds));
}

void ConfirmPurchasePopup::Confirm() {
    OnPurchaseDenied = nullptr;
    CallIfSet(OnPurchaseConfirmed, _toggleDontShowAgainToday && _toggleDontShowAgainToday->Value());
    Dispose();
}

void ConfirmPurchasePopup::Close() {
    CallIfSet(std::exchange(OnPurchaseDenied, nullptr));
    Dispose();
}

}  // namespace Diza
