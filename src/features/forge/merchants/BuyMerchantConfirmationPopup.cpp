#include "features/forge/merchants/BuyMerchantConfirmationPopup.h"
#include "features/forge/merchants/MerchantsController.h"
#include "meta/rewards/Reward.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/pages/PageScreen.h"
#include "ui/presenters/shop/IMerchantElementPresenter.h"

namespace Diza {

Held<IPopup> BuyMerchantConfirmationPopup::Open(const MerchantConfirmationPopupRequest& request) {
    const auto popup = CreateView<BuyMerchantConfirmationPopup>();
    popup->Show(request);
    popup->KeepWhile([merchant = Ref(&request.merchantActions), id = request.merchantElement->Id()] {
        return merchant && merchant->Offers(id);
    });
    return popup;
}

void BuyMerchantConfirmationPopup::Show(const MerchantConfirmationPopupRequest& request) {
    const IMerchantElementPresenter& offer = *request.merchantElement;
    _onClosed = request.onCancel;
    _title->SetText(Localized(offer.Title()));
    _description->SetText(Localized(offer.Description()));
    _goods->ShowReward(nullptr, offer.Reward(), false);
    _goods->Show();
    _buyButton->Label->SetText(Localized("merchant_buy"));
    _buyButton->SetCostPresenter(offer.GetCostPresenter(), false);
    _buyButton->Button->clicks.Replace(this, [this, confirm = request.onConfirm] { CloseThen(confirm); });
}

}  // namespace Diza
