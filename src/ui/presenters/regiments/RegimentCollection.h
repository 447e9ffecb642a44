#pragma once
#include "base/Observers.h"
#include "base/Ref.h"
#include "meta/presenters/observers.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

class IPresenterSource;

class RegimentCollection final : public base::Object, public IRegimentCollection, public IRegimentPurchaseObserver {
public:
    explicit RegimentCollection(IPresenterSource& source);

    Ptr<IRecoveringWaitingTimePresenter> Recovery() const override;
    /// The presenter source keeps a collection alive while it has observers.
    void ListenPurchase(IRegimentPurchaseObserver& observer) override;
    void UnlistenPurchase(IRegimentPurchaseObserver& observer) override;
    bool IsAnyRegimentRecovering() const override { return Sum(&IRegimentPresenter::IsRecovering) > 0; }
    int TotalSoldiersToRecover() const override;
    int NumExpeditionRegiments() const override;
    int NumSickRegiments() const override;
    int NumAvailableRegiments() const override;
    int NumTotalRegiments() const override;

    void OnRegimentPurchase(const std::string& regimentId) override {
        _purchaseObservers.Notify(&IRegimentPurchaseObserver::OnRegimentPurchase, regimentId);
    }

private:
    /// Adds up a value over the player's regiments. A bool counts as 0 or 1.
    int Sum(const std::function<int(const IRegimentPresenter&)>& value) const;

    Ref<IPresenterSource> _source;
    Observers<IRegimentPurchaseObserver> _purchaseObservers;
};

}  // namespace Diza
