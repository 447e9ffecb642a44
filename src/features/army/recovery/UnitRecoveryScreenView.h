#pragma once
#include "frame/Callback.h"
#include "ui/cards/recoveryWidgets.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class IRecoveringWaitingTimePresenter;

/// Shows the time that a regiment still needs to recover, and two ways to skip it.
class UnitRecoveryScreenView final : public DizaUIWidget {
public:
    Ref<RegimentWaitingProgressBarWidget> ProgressBarWidget;
    Ref<ButtonWithCostWidget> RecoverButton, RecoverAll;
    Callback OnRecover, OnRecoverAll;

    void Init();
    /// Either recovery may be null.
    void ShowCosts(Ptr<IRecoveringWaitingTimePresenter> regiment, const Ptr<IRecoveringWaitingTimePresenter>& army);
    void Hide() override;

    void OnFrame() override;

    FIELDS_OF(DizaUIWidget, ProgressBarWidget, RecoverButton, RecoverAll)

private:
    Ptr<IRecoveringWaitingTimePresenter> _recovery;
};

}  // namespace Diza
