#pragma once
#include "engine/container/Container.h"
#include "features/shop/payment/PaymentProccessingPopup.h"

namespace Diza {

class IPopupFactory;

struct ShowPaymentProcessingSignal {};
struct HidePaymentProcessingSignal {};

/// Blocks the screen while a product of the store is being bought. The popup is loaded once and reused.
class PaymentProcessingBlockerService final : public base::Object {
public:
    explicit PaymentProcessingBlockerService(IPopupFactory& popupFactory) : _popupFactory(popupFactory) {}

    void Show(const ShowPaymentProcessingSignal&);
    void Hide(const HidePaymentProcessingSignal&);

private:
    void OnLoaded(IPopup& popup);

    IPopupFactory& _popupFactory;
    Ref<PaymentProccessingPopup> _popup;  // destroyed with the screens when the game reloads
    bool _isWanted = false;               // false again if the purchase ends before the popup has loaded
};

}  // namespace Diza
