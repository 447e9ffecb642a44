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

namespace {

int SizeOf(const ParsedShopProduct& pack) { return pack.rewards.empty() ? 0 : pack.rewards.front()->amount; }

}  // namespace

void EventCurrencyShop::Buy(const std::string& itemId) {
    using NamingConventions::MetaGameConstants::HARD_CURRENCY;
    const Ptr<ParsedShopProduct> product = _lottery.GetEventShopConfig(itemId);
    if (!product) return;
    // The question closes if the pack gets smaller meanwhile, because a sale ends.
    const auto price = [self = Ref(this), itemId, size = SizeOf(*product)] {
        const Ptr<ParsedShopProduct> pack = self->_lottery.GetEventShopConfig(itemId);
        return pack && SizeOf(*pack) == size ? pack->cost->amount : 0;
    };
    const auto cost = Make<CostPresenter>(HARD_CURRENCY, price);
    if (price() > _resourceController.GetAvailableAmount(HARD_CURRENCY))
        return _popupFactory.ShowNotEnoughDiamondsPopup(cost, "eventShop");
    _diamondConfirmationService.ShowConfirmationPopup(
        cost, Guard(this, [this, itemId] { _lottery.PurchaseEventCurrency(itemId); }));
}

}  // namespace Diza
