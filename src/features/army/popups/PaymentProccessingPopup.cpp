#include "features/army/popups/PaymentProccessingPopup.h"
#include "services/tracking/TrackingService.h"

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
    TrackingService::Track("popup",
                           {{"window_name", "PaymentProccessingPopup"}, {"action", action}, {"element", element}});
}

}  // namespace Diza
