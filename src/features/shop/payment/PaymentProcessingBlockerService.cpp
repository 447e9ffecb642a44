#include "features/shop/payment/PaymentProcessingBlockerService.h"
#include "frame/routines/CoRoutineProvider.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

void PaymentProcessingBlockerService::Show(const ShowPaymentProcessingSignal&) {
    _isWanted = true;
    if (_popup) {
        _popupFactory.SetCurrentPopup(_popup);
        if (!_popup->IsShown()) _popup->Enable();
        return;
    }
    CoRoutineProvider::Instance().StartCoroutine(
        _popupFactory.GetPaymentProccessingPopup(Guard(this, [this](IPopup& popup) { OnLoaded(popup); })));
}

void PaymentProcessingBlockerService::Hide(const HidePaymentProcessingSignal&) {
    _isWanted = false;
    if (_popup) _popup->Hide();
}

void PaymentProcessingBlockerService::OnLoaded(IPopup& popup) {
    if (_popup) _popup->Dispose();  // The popup was requested twice while it loaded.
    _popup = dynamic_cast<PaymentProccessingPopup&>(popup);
    _isWanted ? _popup->Enable() : _popup->Object().SetActive(false);
}

}  // namespace Diza
