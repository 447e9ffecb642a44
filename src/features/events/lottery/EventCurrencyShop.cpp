#include "features/events/lottery/EventCurrencyShop.h"
#include "base/Guard.h"
#include "features/events/lottery/ILotteryService.h"
#include "frame/naming/MetaGameConstants.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "model/player/IResourceController.h"
#include "model/state/ParsedShopProduct.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

void EventCurrencyShop::Buy(const std::string& itemId) {
    using NamingConventions::MetaGameConstants::HARD_CURRENCY;
    const Ptr<ParsedShopProduct> product = _lottery.GetEventShopConfig(itemId);
    if (!product) return;
    const int price = product->cost->amount;
    const auto cost = Make<CostPresenter>(HARD_CURRENCY, price);
    if (price > _resourceController.GetAvailableAmount(HARD_CURRENCY))
        return _popupFactory.ShowNotEnoughDiamondsPopup(cost, "eventShop");
    _diamondConfirmationService.ShowConfirmationPopup(
        cost, Guard(this, [this, itemId] { _lottery.PurchaseEventCurrency(itemId); }));
}

}  // namespace Diza
