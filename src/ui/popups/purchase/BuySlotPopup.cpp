#include "ui/popups/purchase/BuySlotPopup.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"

namespace Diza {

void BuySlotPopup::Setup(const Ptr<IExpeditionSlotPresenter>& slot) {
    Title->SetText(Localized("Buy_Slot_Popup_Title"));
    Description->SetText(Localized("Buy_Slot_Popup_Description"));
    ConfirmButton->Label->SetText(Localized("Buy_Slot_Popup_Button"));
    ConfirmButton->SetCostPresenter(slot->Cost(), false);
    NetworkConfirmButton->clicks.Replace(this, &BuySlotPopup::HandleConfirm);
    Show();
}

void BuySlotPopup::HandleConfirm() {
    CallIfSet(OnConfirm);
    if (IsShown()) Hide();
}

void BuySlotPopup::Close() {
    if (!IsShown()) return;
    Hide();
    HandleCancel();
}

void BuySlotPopup::OnHide() {
    CallIfSet(OnHidden);
    Dispose();
}

}  // namespace Diza
