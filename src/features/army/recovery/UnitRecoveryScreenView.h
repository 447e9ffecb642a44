#pragma once
#include "features/army/recovery/Healing.h"
#include "features/army/widgets/recoveryWidgets.h"
#include "model/regiments/regimentSignals.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

/// The time that a regiment still needs to recover, and the two ways to skip it. It hides when the time is over.
class UnitRecoveryScreenView final : public DizaUIWidget {
public:
    void ShowRegiment(Ptr<IRegimentPresenter> regiment);
    void OnFrame() override;

    FIELDS_OF(DizaUIWidget, ProgressBarWidget, RecoverButton, RecoverAll)

private:
    void OnRecover() { Healing::OfferFor(_regiment); }
    void OnRecoverAll() { Healing::OfferForAll(); }
    void OnStackUpdated(const RegimentStackUpdatedSignal& signal);
    void OnRecoveryFinished(const RegimentRecoveryFinishedSignal& signal);
    void RefreshCosts();

    Ref<RegimentWaitingProgressBarWidget> ProgressBarWidget;
    Ref<ButtonWithCostWidget> RecoverButton, RecoverAll;
    Ptr<IRegimentPresenter> _regiment;
    Ptr<IRecoveringWaitingTimePresenter> _recovery;
    Subscription _stackUpdates, _recoveries;
};

}  // namespace Diza
