#pragma once
#include "engine/scene/Routine.h"
#include "features/army/grid/RegimentGridView.h"
#include "features/shop/pages/PageScreen.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

/// The screen of the army camp. An owned regiment leads to the barracks, any other to its popup.
class RegimentGridMediator final : public PageScreen<RegimentGridView> {
public:
    RegimentGridMediator(IViewPresenter& presenter, engine::SignalBus& signals)
        : _presenter(presenter), _signals(signals) {}

    void OnEntry() override;
    void Dispose() override;

private:
    void OnRegimentClick(const Ptr<IRegimentPresenter>& regiment);
    template <class Signal>
    void OnRecoveryChanged(const Signal&) {
        UpdateRecoverAllButton();
    }
    void UpdateRecoverAllButton();

    IViewPresenter& _presenter;
    engine::SignalBus& _signals;
    std::vector<Subscription> _subscriptions;
};

}  // namespace Diza
