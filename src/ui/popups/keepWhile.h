#pragma once
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

class ICostPresenter;
class IViewPresenter;

/// Closes a popup, unanswered, as soon as this is no longer true, such as "the place is still for sale".
void KeepWhile(const Held<IPopup>& popup, std::function<bool()> isTrue);

/// For a question about a price. That is no longer true when there is nothing left to pay for, the player's purse has
/// become too light or heavy enough, or it is the next day, with which many prices begin anew. A price that changes
/// otherwise is a CostPresenter that reads its amount; the popup follows that.
std::function<bool()> WhilePriceStands(Ptr<ICostPresenter> price, IViewPresenter& presenter);

}  // namespace Diza
