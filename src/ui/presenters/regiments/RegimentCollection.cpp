#include "ui/presenters/regiments/RegimentCollection.h"
#include "ui/presenters/IPresenterSource.h"

namespace Diza {

RegimentCollection::RegimentCollection(IPresenterSource& source) : _source(source) {}

int RegimentCollection::Sum(const std::function<int(const IRegimentPresenter&)>& value) const {
    int sum = 0;
    for (const auto& regiment : _source->GetPlayerOwnedRegiments(false)) sum += value(*regiment);
    return sum;
}

Ptr<IRecoveringWaitingTimePresenter> RegimentCollection::Recovery() const { return _source->GetRecoveryAll(); }

void RegimentCollection::ListenPurchase(IRegimentPurchaseObserver& observer) {
    _purchaseObservers.Add(observer);
    _source->RegisterRegimentPurchase(*this);
}

void RegimentCollection::UnlistenPurchase(IRegimentPurchaseObserver& observer) {
    _purchaseObservers.Remove(observer);
    if (_purchaseObservers.Count() == 0 && _source) _source->UnregisterRegimentPurchase(*this);
}

int RegimentCollection::TotalSoldiersToRecover() const {
    return Sum([](const auto& regiment) {
        return regiment.IsRecovering() ? regiment.RecoveredStackSize() - regiment.CurrentStackSize() : 0;
    });
}

int RegimentCollection::NumExpeditionRegiments() const { return Sum(&IRegimentPresenter::OnExpedition); }

int RegimentCollection::NumSickRegiments() const {
    return Sum([](const auto& regiment) { return regiment.CurrentStackSize() < 1; });
}

int RegimentCollection::NumAvailableRegiments() const {
    return Sum([](const auto& regiment) {
        return regiment.State() != RegimentState::Locked && regiment.CurrentStackSize() > 0 && !regiment.OnExpedition();
    });
}

int RegimentCollection::NumTotalRegiments() const {
    return Sum([](const auto& regiment) { return regiment.State() != RegimentState::Locked; });
}

}  // namespace Diza
