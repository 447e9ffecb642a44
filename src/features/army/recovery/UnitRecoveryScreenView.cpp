#include "features/army/recovery/UnitRecoveryScreenView.h"
#include "foundation/time/DizaTime.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"

namespace Diza {

void UnitRecoveryScreenView::Init() {
    RecoverButton->Init({});
    RecoverButton->Label->SetText(Localized("Barracks_InstaFinish_Recovery_Confirm"));
    RecoverButton->Button->clicks.Replace(this, [this] { CallIfSet(OnRecover); });
    RecoverAll->Init({});
    RecoverAll->Label->SetText(Localized("Barracks_RecoverAll"));
    RecoverAll->Button->clicks.Replace(this, [this] { CallIfSet(OnRecoverAll); });
}

void UnitRecoveryScreenView::ShowCosts(Ptr<IRecoveringWaitingTimePresenter> regiment,
                                       const Ptr<IRecoveringWaitingTimePresenter>& army) {
    if (army) RecoverAll->SetCostPresenter(army->InstantFinishCost(), false);
    if (regiment) RecoverButton->SetCostPresenter(regiment->InstantFinishCost(), false);
    _recovery = std::move(regiment);
    OnFrame();
}

void UnitRecoveryScreenView::Hide() {
    _recovery = nullptr;
    DizaUIWidget::Hide();
}

void UnitRecoveryScreenView::OnFrame() {
    if (!_recovery) return;
    const double now = DizaTime::UtcNowUnixFractionalSeconds();
    ProgressBarWidget->Refresh(_recovery->ProgressPercentage(now), _recovery->RemainingSeconds(now));
}

}  // namespace Diza
