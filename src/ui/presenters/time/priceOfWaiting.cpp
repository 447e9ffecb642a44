#include "ui/presenters/time/priceOfWaiting.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"

namespace Diza {

float PriceOfWaiting(const Ptr<IWaitingTimePresenter>& wait) {
    const Ptr<ICostPresenter> price = wait ? wait->InstantFinishCost() : nullptr;
    return price ? price->Amount() : 0;
}

}  // namespace Diza
