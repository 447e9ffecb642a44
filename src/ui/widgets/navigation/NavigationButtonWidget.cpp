#include "ui/widgets/navigation/NavigationButtonWidget.h"
#include "frame/Follow.h"
#include "model/items/itemSignals.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void NavigationButtonWidget::Init(IViewPresenter& presenter) { _presenter = presenter; }

void NavigationButtonWidget::HandleOnClicked() {
    OnOpenMenu.Raise();
    UIWidget::HandleOnClicked();
}

void NavigationButtonWidget::Dispose() {
    OnOpenMenu.Clear();
    _presenter = nullptr;
    UIWidget::Dispose();
}

void NavigationButtonWidget::ToggleImprovementIndicator(bool show) { SetActiveOf(ImprovementIndicator, show); }

void NavigationButtonWidget::TogglePotentialImprovementIndicator(bool show) {
    SetActiveOf(PotentialImprovementIndicator, show);
}

void NavigationButtonWidget::ToggleThisButtonOn() {
    if (_isSelected) return;
    for (const Ref<NavigationButtonWidget>& button : std::vector(_enabledButtons))
        if (button) button->Toggle(button == this);
}

void NavigationButtonWidget::Toggle(bool selected) {
    for (const auto& element : SelectedElements) SetActiveOf(element, selected);
    for (const auto& element : UnselectedElements) SetActiveOf(element, !selected);
    _isSelected = selected;
}

void BarracksNavigationButtonWidget::Init(IViewPresenter& presenter) {
    NavigationButtonWidget::Init(presenter);
    const auto isAnyRecovering = [this] {
        return _presenter && _presenter->GetRegimentCollection()->IsAnyRegimentRecovering();
    };
    _recovery = Follow(this, isAnyRecovering, [this](bool isAny) { SetActiveOf(RecoveryIcon, isAny); });
}

void DrillSgtNavigationButtonWidget::Init(IViewPresenter& presenter) {
    NavigationButtonWidget::Init(presenter);
    presenter.ListenUpgradeState(*this);
}

void DrillSgtNavigationButtonWidget::RemainingTimeChanged() {
    if (WaitingProgress) WaitingProgress->HideWaiting();
}

void DrillSgtNavigationButtonWidget::Dispose() {
    if (_presenter) _presenter->UnlistenUpgradeState(*this);
    NavigationButtonWidget::Dispose();
}

void ForgeNavigationButtonWidget::Init(IViewPresenter& presenter) {
    NavigationButtonWidget::Init(presenter);
    OnFusionStarted();
}

void ForgeNavigationButtonWidget::OnEnabled() {
    NavigationButtonWidget::OnEnabled();
    _subscriptions.push_back(
        _signals->Subscribe<ItemFusionStartedSignal>(this, &ForgeNavigationButtonWidget::OnFusionStarted));
    _subscriptions.push_back(
        _signals->Subscribe<ItemFusionFinishedSignal>(this, &ForgeNavigationButtonWidget::OnFusionFinished));
    _subscriptions.push_back(
        _signals->Subscribe<ItemFusionTimerUpdatedSignal>(this, &ForgeNavigationButtonWidget::ShowProgress));
}

void ForgeNavigationButtonWidget::OnDisabled() {
    NavigationButtonWidget::OnDisabled();
    _subscriptions.clear();
}

void ForgeNavigationButtonWidget::OnFusionStarted() {
    _fusingItem = _presenter->GetItemUpgrading();
    ShowProgress();
}

void ForgeNavigationButtonWidget::OnFusionFinished() {
    _fusingItem = nullptr;
    ShowProgress();
}

void ForgeNavigationButtonWidget::ShowProgress() {
    if (WaitingProgress) WaitingProgress->ShowWaiting(_fusingItem ? _fusingItem->CurrentForging() : nullptr);
}

}  // namespace Diza
