#pragma once
#include "base/Ptr.h"

namespace Diza {

class ICostPresenter;
class IShopItemPresenter;
class IViewPresenter;

/// The item's price for a question that stays open: it is 0 once the item is free, or no longer on sale.
Ptr<ICostPresenter> PriceWhileAsked(const IShopItemPresenter& item, IViewPresenter& presenter);

}  // namespace Diza
