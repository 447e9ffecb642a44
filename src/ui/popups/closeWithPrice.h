#pragma once
#include "frame/Callback.h"

namespace Diza {

class ICostPresenter;
class IViewPresenter;

/// Tells whether a question about a price is still true. It no longer is when there is nothing left to pay for, the
/// player's purse has become too light or heavy enough, or it is the next day, with which many prices begin anew. A
/// price that changes otherwise is a CostPresenter that reads its amount; the popup follows that.
std::function<bool()> WhilePriceStands(Ptr<ICostPresenter> price, IViewPresenter& presenter);

/// Closes a question about a price, unanswered, once it is no longer true.
void CloseWithPrice(const base::Object& popup, Ptr<ICostPresenter> price, IViewPresenter& presenter, Callback close);

}  // namespace Diza
