#pragma once
#include "engine/container/Container.h"
#include "features/army/popups/PaymentProccessingPopup.h"

namespace Diza {

class IPopupFactory;

struct ShowPaymentProcessingSignal {};
struct HidePaymentProcessingSignal {};

/// Blocks the screen while a product of the store is being bought. It loads its popup once, and keeps it.
class PaymentProcessingBlockerService final : public base::Object {
public:
    explicit PaymentProcessingBlockerService(IPopupFactory& popupFactory) : _popupFactory(popupFactory) {}

    void Show(const ShowPaymentProcessingSignal&);
    void Hide(const HidePaymentProcessingSignal&);

private:
    void OnLoaded(IPopup& popup);

    IPopupFactory& _popupFactory;
    Ref<PaymentProccessingPopup> _popup;  // ends with the screens when the game reloads
    bool _isWanted = false;               // a quick purchase is over before the popup has loaded
};

}  // namespace Diza
