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
    const auto first = item.Cost().at(0);
    const auto price = Make<CostPresenter>(first->Type(), now);
    price->SetSubstitutable(first->Substitutable());
    return price;
}

}  // namespace Diza
