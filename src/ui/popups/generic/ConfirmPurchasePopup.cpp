#include "ui/popups/generic/ConfirmPurchasePopup.h"
#include "frame/Follow.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/popups/whilePriceStands.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

void ConfirmPurchasePopup::OnStarted() {
    if (_confirmButton) _confirmButton->clicks.Add(this, &ConfirmPurchasePopup::Confirm);
    if (_denyButton) _denyButton->clicks.Add(this, &ConfirmPurchasePopup::Close);
    if (_toggleDontShowAgainToday) _toggleDontShowAgainToday->SetValue(false);
}

void ConfirmPurchasePopup::SetPrice(Ptr<ICostPresenter> diamonds) {
    Follow(
        this, [diamonds] { return RoundToInt(diamonds->Amount()); },
        [this](int price) { _message->SetText(Localized("confirm_purchase_popup_message", price)); });
    KeepWhile(WhilePriceStands(std::move(diamonds), *_presenter));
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
