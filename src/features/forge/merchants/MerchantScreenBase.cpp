#include "features/forge/merchants/MerchantScreenBase.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "meta/purchases/IPurchaseService.h"
#include "meta/rewards/Reward.h"
#include "model/player/IResourceController.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/time/priceOfWaiting.h"

namespace Diza {

void MerchantScreenBase::OnEntry() {
    _isRestocking = false;
    _lastDue = {};
    MerchantView& view = ShowView();
    view.OnBuy = Guard(this, [this](const Ptr<IMerchantElementPresenter>& offer) {
        _popups.ShowMerchantConfirmationPopup(offer, _merchant, Guard(this, [this, offer] { Buy(offer); }), {});
    });
    view.OnRestockClicked = Guard(this, [this] {
        const auto price = Make<CostPresenter>(Present()->InstantFinishCost()->Type(), [self = Ref(this)] {
            return RoundToInt(PriceOfWaiting(self->Present()));
        });
        const Callback restock = Guard(this, [this] { Restock(true); });
        _purchases.PurchaseWithCost(price, [&confirmation = _confirmation, price, restock] {
            confirmation.ShowConfirmationPopup(price, restock);
        });
    });
    view.OnTimeIsUp = Guard(this, [this] { RestockIfDue(); });
    _stock = Follow(
        &view, [this] { return StockNow(); }, [this] { _view->Show(_keeper, Present()); });
    TrackStock(false);
}

MerchantScreenBase::Stock MerchantScreenBase::StockNow() const {
    const auto merchant = Present();
    Stock stock{_merchant.MerchantType(), merchant->EndTime()};
    for (const auto& offer : merchant->Elements()) {
        const auto cost = offer->GetCostPresenter();
        stock.offers.push_back({offer->Id(), cost->Amount(), offer->IsSoldOut(), merchant->IsLocked(*offer)});
        stock.purse = _resources.GetAvailableAmount(cost->Type());
    }
    return stock;
}

void MerchantScreenBase::Buy(const Ptr<IMerchantElementPresenter>& offer) {
    const auto track = _viewPresenter.Tracking().createPurchaseCall();
    track->Item = "merchant";
    track->Card = offer->Reward()->Id();
    const Callback send = Guard(this, [this, offer] { _merchant.BuyMerchantItem(offer->Id()); });
    const auto cost = offer->GetCostPresenter();
    // New goods may come while the player is asked whether he pays with diamonds.
    const auto price = Make<CostPresenter>(
        cost->Type(), [merchant = Ref(&_merchant), id = offer->Id(), amount = RoundToInt(cost->Amount())] {
            return merchant && merchant->Offers(id) ? amount : 0;
        });
    price->SetSubstitutable(cost->Substitutable());
    _purchases.PurchaseWithCost(price, send, {}, track);
}

void MerchantScreenBase::RestockIfDue() {
    const auto merchant = Present();
    if (_isRestocking || merchant->RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds()) > 0) return;
    const std::pair due(_merchant.MerchantType(), merchant->EndTime());
    if (std::exchange(_lastDue, due) != due) Restock(false);
}

void MerchantScreenBase::Restock(bool isPaid) {
    if (std::exchange(_isRestocking, true)) return;
    _popups.CloseAllPopups();  // an offer may be about to be replaced
    _merchant.ReloadMerchant(isPaid, Guard(this, [this, isPaid] {
                                 _isRestocking = false;
                                 TrackStock(isPaid);
                                 RestockIfDue();  // another faction's merchant may have come meanwhile, with old goods
                             }));
}

void MerchantScreenBase::TrackStock(bool isPaid) const {
    const auto call = _viewPresenter.Tracking().createMerchantCall();
    call->Purchased = isPaid;
    call->MerchantType = _merchant.MerchantType();
    const auto merchant = Present();
    for (const auto& offer : merchant->Elements()) {
        const auto cost = offer->GetCostPresenter();
        call->Items.push_back({offer->Reward()->Id(), offer->Reward()->Amount(), cost->Amount(), cost->Type(),
                               offer->IsSoldOut(), offer->HasDiscount()});
    }
    call->Send();
}

}  // namespace Diza
