#include "features/army/recovery/healing.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/presenters/time/priceOfWaiting.h"

namespace Diza {

bool CanPayHealers(std::function<Ptr<IRecoveringWaitingTimePresenter>()> recovery, const std::string& source,
                   IViewPresenter& viewPresenter, IPopupFactory& popupFactory) {
    const auto current = recovery();
    if (!current || !current->InstantFinishCost()) return false;
    const auto cost =
        Make<CostPresenter>(ResourceTypes::HardCurrency, [recovery] { return RoundToInt(PriceOfWaiting(recovery())); });
    if (viewPresenter.CanAfford(cost, false)) return true;
    popupFactory.ShowNotEnoughDiamondsPopup(cost, source);
    return false;
}

}  // namespace Diza
