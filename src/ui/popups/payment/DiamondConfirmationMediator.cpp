#include "ui/popups/payment/DiamondConfirmationMediator.h"
#include "assets/IResourcesManager.h"
#include "base/Guard.h"
#include "frame/tracking/TrackingService.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/generic/ConfirmPurchasePopup.h"

namespace Diza {

DiamondConfirmationMediator::DiamondConfirmationMediator(engine::SignalBus& signalBus,
                                                         engine::Lazy<IResourcesManager> resourcesManager,
                                                         engine::Lazy<IPopupFactory> popupFactory)
    : _signalBus(signalBus), _resourcesManager(resourcesManager), _popupFactory(popupFactory) {
    signalBus.Subscribe<ShowConfirmDiamondPopupSignal>(this, &DiamondConfirmationMediator::OnShowConfirmationPopup);
}

void DiamondConfirmationMediator::OnShowConfirmationPopup(const ShowConfirmDiamondPopupSignal& signal) {
    const auto popup = _resourcesManager->GetInstance<ConfirmPurchasePopup>();
    popup->Object().SetLayer(signal.LayerMask, true);
    popup->SetPrice(signal.Price);
    popup->OnPurchaseConfirmed = Guard(this, [this](bool dontShowAgain) { OnPurchaseConfirmed(dontShowAgain); });
    popup->OnPurchaseDenied = Guard(this, [this] { OnPurchaseDenied(); });
    _popupFactory->SetCurrentPopup(popup);
    Track("open", "");
}

void DiamondConfirmationMediator::OnPurchaseConfirmed(bool dontShowAgain) {
    using enum DiamondConfirmationPopupResult;
    _signalBus.Fire(DiamondConfirmationPopupCloseSignal{Accept | (dontShowAgain ? Raise : Decrease)});
    Track("close", dontShowAgain ? "True" : "False");
}

void DiamondConfirmationMediator::OnPurchaseDenied() {
    using enum DiamondConfirmationPopupResult;
    _signalBus.Fire(DiamondConfirmationPopupCloseSignal{Decline | Ignore});
}

void DiamondConfirmationMediator::Track(const std::string& action, const std::string& arg) {
    TrackingService::Track(
        "popup",
        {{"window_name", "ConfirmPurchaseWithDiamondPopup"}, {"action", action}, {"showConfirmationPopupAgain", arg}});
}

}  // namespace Diza
