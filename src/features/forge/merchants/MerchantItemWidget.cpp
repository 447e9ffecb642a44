#include "features/forge/merchants/MerchantItemWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/shop/IMerchantElementPresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

void MerchantItemWidget::Show(const IMerchantElementPresenter& offer, bool isLocked, Callback onBuy) {
    const bool isForSale = !offer.IsSoldOut() && !isLocked;
    _goods->ShowReward(_screenServices->TooltipManager(), offer.Reward(), false);
    _goods->SetActive(offer.IsSoldOut());
    _goods->Show();
    _name->SetText(Localized(offer.Title()));

    SetActiveOf(_discountBadge, isForSale && offer.HasDiscount());
    _discount->SetText(Localized("merchant_discount", RoundToInt(100 * offer.DiscountAmount())));
    SetActiveOf(_status, !isForSale);
    _status->SetText(Localized(offer.IsSoldOut() ? "merchant_sold" : "merchant_locked"));

    SetActiveOf(_buyButton, isForSale);
    _buyButton->SetCostPresenter(offer.GetCostPresenter(), false);
    SetActiveOf(_buyButton->Label, false);
    _buyButton->Button->clicks.Replace(this, std::move(onBuy));
}

}  // namespace Diza
