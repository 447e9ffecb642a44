#include "features/forge/merchants/BuyMerchantConfirmationPopup.h"
#include "features/forge/merchants/MerchantsController.h"
#include "features/shop/pages/PageScreen.h"
#include "meta/purchases/IPurchaseService.h"
#include "meta/rewards/Reward.h"
#include "services/tracking/TrackingCallPresenter.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/shop/IMerchantElementPresenter.h"

namespace Diza {

Held<IPopup> BuyMerchantConfirmationPopup::Open(const MerchantConfirmationPopupRequest& request) {
    const auto popup = CreateView<BuyMerchantConfirmationPopup>();
    popup->Show(request);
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

    const Callback buy = [request] {
        const auto track = MetaGameInstaller::Resolve<IViewPresenter>().Tracking().createPurchaseCall();
        track->Item = "merchant";
        track->Card = request.merchantElement->Reward()->Id();
        const auto send = [request] {
            request.merchantActions.BuyMerchantItem(request.merchantElement->Id(), request.onConfirm);
        };
        MetaGameInstaller::Resolve<IPurchaseService>().PurchaseWithCost(request.merchantElement->GetCostPresenter(),
                                                                        send, request.onCancel, track);
    };
    _buyButton->Button->clicks.Replace(this, [this, buy] { CloseThen(buy); });
}

}  // namespace Diza
