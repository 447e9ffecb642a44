#include "features/army/promotion/RegimentPromotionScreenView.h"
#include "assets/templates/UiUtils.h"
#include "engine/input/Collider.h"
#include "engine/ui/UIPanel.h"
#include "foundation/logging/DebugLog.h"
#include "ui/cards/stats/ARegimentStatWidget.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {

void RegimentPromotionScreenView::ShowAbilityReward(const Ptr<IUpgradePresenter>& upgrade) {
    RarityRewardWidget->Hide();
    if (!upgrade) return AbilityRewardWidget->Hide();
    AbilityRewardWidget->Show(*upgrade);
    AbilityRewardWidget->SetFlight(CenterWidgetStart, CenterWidgetEnd);
}

void RegimentPromotionScreenView::ShowStats(const StatPresenters& gains) {
    for (size_t i = 0; i < std::min(gains.size(), StatWidgets.size()); ++i) {
        StatWidgets[i]->Enable();
        StatWidgets[i]->SetContent(*gains[i]);
    }
}

void RegimentPromotionScreenView::ShowPortrait(const Ptr<IRegimentPresenter>& regiment) {
    _portrait.Show(regiment, RegimentPortraitPivot);
    const Ref<engine::SceneObject> star = _portrait.LastVisibleStar();
    if (!star) return;
    DroppingStarTransform->Transform().SetPosition(star->Transform().Position());
    DroppingStarEnableOnEvent->ObjectsToEnable = {star};
    PortraitPivotAnimator->SetEnabled(true);
}

void RegimentPromotionScreenView::Leave(const ::Diza::StatWidgets& targets) {
    // The gains move out of the view, so that they don't fade with it.
    StatWidgetsContainer->SetParent(&UiUtils::RootPanel().Object());
    for (const Ref<AnimatedRegimentStatWidget>& gain : StatWidgets) {
        if (!gain->Object().IsActive()) continue;
        const Ref<ARegimentStatWidget>* target = targets.Find(gain->StatType());
        if (!target || !*target) {
            DebugLog::Warning("No stats for type '{0}'", gain->StatType());
            continue;
        }
        ++_runningFlights;
        gain->StartAnimation(*target, Guard(this, [this] { OnFlightEnded(); }));
    }
    if (_runningFlights == 0) return Dispose();

    CloseScreenAlphaTween->SetEnabled(true);
    ConfirmButton->Object().SetActive(false);
    for (engine::Collider* collider : Object().GetAllInChildren<engine::Collider>()) collider->SetEnabled(false);
}

void RegimentPromotionScreenView::OnFlightEnded() {
    if (--_runningFlights == 0) Dispose();
}

void RegimentPromotionScreenView::OnDestroyed() {
    if (StatWidgetsContainer && !StatWidgetsContainer->IsInside(Object())) StatWidgetsContainer->Destroy();
}

}  // namespace Diza
