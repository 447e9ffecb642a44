#pragma once
#include "base/Ptr.h"
#include <functional>

namespace Diza {

class ICostPresenter;
class IViewPresenter;

/// For a question about a price, which is kept while this is true. It no longer is when there is nothing left to pay
/// for, the player's purse has become too light or heavy enough, or it is the next day, with which many prices begin
/// anew. A price that changes otherwise is a CostPresenter that reads its amount; the popup follows that.
std::function<bool()> WhilePriceStands(Ptr<ICostPresenter> price, IViewPresenter& presenter);

}  // namespace Diza
