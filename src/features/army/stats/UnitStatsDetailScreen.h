#pragma once
#include "features/army/barracks/BarracksPanelScreen.h"
#include "features/army/stats/UnitStatsDetailScreenView.h"
#include "frame/Callback.h"
#include "meta/presenters/observers.h"

namespace Diza {

class IRegimentPresenter;
class IRegimentUpgradeSetItemPresenter;

/// The panel that explains a regiment's statistics. It is updated when the regiment is trained.
class UnitStatsDetailScreen final : public BarracksPanelScreen<UnitStatsDetailScreenView>,
                                    public IRegimentUpgradeObserver {
public:
    Callback OnInfoClickedAction;

    void OnEntry() override;
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment);
    void OnExit(bool isReentry) override;
    void Dispose() override;

    void LoadRegiment(const Ptr<IRegimentPresenter>& regiment) { _view->ShowRegiment(regiment); }
    void ShowView() { _view->Enable(); }
    void HideView();

    void UpgradeStarted(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {}
    void UpgradeFinished(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {}
    void UpgradeApplied(const Ptr<IRegimentPresenter>&) override;

private:
    void Observe(Ptr<IRegimentPresenter> regiment);

    Ptr<IRegimentPresenter> _regiment;
};

}  // namespace Diza
