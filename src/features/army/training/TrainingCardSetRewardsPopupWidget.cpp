#include "features/army/training/TrainingCardSetRewardsPopupWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "features/army/training/TrainingCardSetWidget.h"
#include "foundation/logging/faults.h"
#include "ui/cards/RegimentIllustration.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

Held<IPopup> TrainingCardSetRewardsPopupWidget::Open(const SetRewardsPopupRequest& request) {
    const auto popup = UiUtils::ResourcesManager().GetInstance<TrainingCardSetRewardsPopupWidget>();
    popup->Show(*request.upgradeSet, request.regiment, request.statWidgets, request.onFinish);
    return popup;
}

void TrainingCardSetRewardsPopupWidget::Show(const IRegimentUpgradeSetPresenter& set,
                                             const Ptr<IRegimentPresenter>& regiment, const StatWidgets& targets,
                                             Callback finishUpgradeSet) {
    _onClosed = std::move(finishUpgradeSet);
    UiUtils::ResourcesManager()
        .GetInstance<RegimentPortraitWidget>(PortraitPivot, Vec3())
        ->Show(regiment, {.DisableCollider = true, .KeepImprovementHidden = true, .HideRecovering = true});
    SetNameLabel->SetText(Localized(set.Name()));
    SetActiveOf(RegimentBackground, false);
    RegimentIllustration::Show(RegimentBackground, *regiment, "[TrainingCardSetRewardsPopupWidget]",
                               "CCould not load asset with id {0} ");

    const Ptr<IStatPresenter> bonus = CompletionBonusOf(set);
    _waitsForStatAnimation = static_cast<bool>(bonus);
    SetActiveOf(StatWidget, _waitsForStatAnimation);
    if (!bonus) return;
    ChooseTarget(targets, bonus->Type());
    StatWidget->SetContent(*bonus);
}

void TrainingCardSetRewardsPopupWidget::ChooseTarget(const StatWidgets& targets, StatType type) {
    _targetStatWidget = targets.Get(type);
    if (_targetStatWidget)
        StatWidgetTween->to = _targetStatWidget->CenterTransform().Object();
    else
        RecordFault("[TrainingCard]", Format("Card set rewards popup - No stat widgets for type {0} known.", {type}));
}

void TrainingCardSetRewardsPopupWidget::UnparentStatWidget() {
    StatWidgetTween->Object().SetParent(&Object(), engine::Keep::World);
    if (auto* widget = StatWidgetTween->Get<engine::UIWidget>()) widget->ParentChanged();
    if (!_targetStatWidget) return;
    StatWidgetTween->Sample(0);
    StatWidgetTween->PlayForward();
}

void TrainingCardSetRewardsPopupWidget::FlashTargetStatWidgets() {
    if (_waitsForStatAnimation) CallIfSet(std::exchange(_onClosed, nullptr));
    if (_targetStatWidget) _targetStatWidget->ShowFlash();
}

void CardSetRewardScreenUnParentStatWidget::ReparentStatWidget() {
    if (!RewardScreen) return;
    RewardScreen->UnparentStatWidget();
    for (const auto& tween : {AlphaTweenStatWidget, ScaleTweenStatWidget})
        if (tween) tween->PlayForward();
}

}  // namespace Diza
