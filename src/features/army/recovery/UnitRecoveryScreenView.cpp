#include "features/army/recovery/UnitRecoveryScreenView.h"
#include "app/composition/MetaGameInstaller.h"
#include "engine/scene/Routine.h"
#include "foundation/time/DizaTime.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void UnitRecoveryScreenView::ShowRegiment(Ptr<IRegimentPresenter> regiment) {
    _regiment = std::move(regiment);
    auto& signals = MetaGameInstaller::Resolve<engine::SignalBus>();
    _stackUpdates = signals.Subscribe<RegimentStackUpdatedSignal>(this, &UnitRecoveryScreenView::OnStackUpdated);
    _recoveries = signals.Subscribe<RegimentRecoveryFinishedSignal>(this, &UnitRecoveryScreenView::OnRecoveryFinished);
    RecoverButton->Label->SetText(Localized("Barracks_InstaFinish_Recovery_Confirm"));
    RecoverButton->Button->clicks.Replace(this, &UnitRecoveryScreenView::OnRecover);
    RecoverAll->Label->SetText(Localized("Barracks_RecoverAll"));
    RecoverAll->Button->clicks.Replace(this, &UnitRecoveryScreenView::OnRecoverAll);
    RefreshCosts();
}

void UnitRecoveryScreenView::OnFrame() {
    if (!_recovery) return;
    const double now = DizaTime::UtcNowUnixFractionalSeconds();
    ProgressBarWidget->Refresh(_recovery->ProgressPercentage(now), _recovery->RemainingSeconds(now));
}

void UnitRecoveryScreenView::OnStackUpdated(const RegimentStackUpdatedSignal& signal) {
    if (signal.regimentId == _regiment->Id()) RefreshCosts();
}

void UnitRecoveryScreenView::OnRecoveryFinished(const RegimentRecoveryFinishedSignal& signal) {
    if (signal.Id == _regiment->Id()) Hide();
}

void UnitRecoveryScreenView::RefreshCosts() {
    if (const auto cost = Healing::CostForAll()) RecoverAll->SetCostPresenter(cost, false);
    if (const auto cost = Healing::CostFor(*_regiment)) RecoverButton->SetCostPresenter(cost, false);
    _recovery = _regiment->CurrentRecovery();
    OnFrame();
}

}  // namespace Diza
