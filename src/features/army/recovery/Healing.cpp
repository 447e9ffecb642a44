#include "features/army/recovery/Healing.h"
#include "app/composition/MetaGameInstaller.h"
#include "model/recovery/IRegimentsRecoveryService.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"

namespace Diza {

namespace {

Ptr<ICostPresenter> PriceOfSkipping(const Ptr<IRecoveringWaitingTimePresenter>& recovery) {
    return recovery ? recovery->InstantFinishCost() : nullptr;
}

/// Tells the player when diamonds are missing. Without a cost, the recovery has ended while the question was open.
bool CanPayHealers(const Ptr<ICostPresenter>& cost, const char* source) {
    if (!cost) return false;
    if (MetaGameInstaller::Resolve<IViewPresenter>().CanAfford(cost, false)) return true;
    MetaGameInstaller::Resolve<IPopupFactory>().ShowNotEnoughDiamondsPopup(cost, source);
    return false;
}

}  // namespace

Ptr<ICostPresenter> Healing::CostFor(const IRegimentPresenter& regiment) {
    return PriceOfSkipping(regiment.CurrentRecovery());
}

Ptr<ICostPresenter> Healing::CostForAll() {
    const Ptr<IRegimentCollection> army = MetaGameInstaller::Resolve<IViewPresenter>().GetRegimentCollection();
    return PriceOfSkipping(army->Recovery());
}

void Healing::OfferFor(const Ptr<IRegimentPresenter>& regiment) {
    const auto heal = [regiment] {
        if (CanPayHealers(CostFor(*regiment), "recover"))
            MetaGameInstaller::Resolve<IRegimentsRecoveryService>().RecoverRegimentIfAffordable(regiment->Id(), false);
    };
    MetaGameInstaller::Resolve<IPopupFactory>().ShowRecoverUnitInstaFinishPopup(regiment, heal, [] {});
}

void Healing::OfferForAll() {
    const auto heal = [] {
        if (CanPayHealers(CostForAll(), "recover_all"))
            MetaGameInstaller::Resolve<IRegimentsRecoveryService>().RecoverAllRegimentsIfAffordable();
    };
    MetaGameInstaller::Resolve<IPopupFactory>().ShowRecoverAllUnitsInstaFinishPopup(heal, [] {});
}

}  // namespace Diza
