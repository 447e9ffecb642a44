#include "features/army/recovery/healing.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"

namespace Diza {

bool CanPayHealers(const Ptr<IRecoveringWaitingTimePresenter>& recovery, const std::string& source,
                   IViewPresenter& viewPresenter, IPopupFactory& popupFactory) {
    const Ptr<ICostPresenter> cost = recovery ? recovery->InstantFinishCost() : nullptr;
    if (!cost) return false;
    if (viewPresenter.CanAfford(cost, false)) return true;
    popupFactory.ShowNotEnoughDiamondsPopup(cost, source);
    return false;
}

}  // namespace Diza
