#include "features/shop/payment/PaymentProccessingPopup.h"
#include "ui/popups/popupCalls.h"

namespace Diza {

void PaymentProccessingPopup::Enable() {
    DizaUIWidget::Enable();
    _isShown = true;
    Track("open", "");
}

void PaymentProccessingPopup::Hide() {
    if (!std::exchange(_isShown, false)) return;
    DizaUIWidget::Hide();
    Track("hide", "");
}

void PaymentProccessingPopup::Track(const std::string& action, const std::string& element) {
    TrackPopup("PaymentProccessingPopup", action, element);
}

}  // namespace Diza
