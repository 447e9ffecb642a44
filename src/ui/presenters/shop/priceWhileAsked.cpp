#include "ui/presenters/shop/priceWhileAsked.h"
#include "base/numbers.h"
#include "meta/presenters/CostPresenter.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"

namespace Diza {

Ptr<ICostPresenter> PriceWhileAsked(const IShopItemPresenter& item, IViewPresenter& presenter) {
    const auto now = [&presenter, id = item.Id()] {
        const auto current = presenter.GetShopItem(id);
        if (!current || current->Cost().empty() || current->Vouchers() > 0) return 0;
        return RoundToInt(current->Cost().front()->Amount());
    };
    return Make<CostPresenter>(item.Cost().at(0)->Type(), now);
}

}  // namespace Diza
