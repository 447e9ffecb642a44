#include "features/army/promotion/promotionWidgets.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/layout/LayoutBox.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void PromotionRewardWidget::SetFlight(Ref<engine::SceneObject> start, Ref<engine::SceneObject> end) {
    _tween->from = std::move(start);
    _tween->to = std::move(end);
    _tween->Sample(0);
    StartRoutine(FlyAfterDelay());
}

engine::Routine PromotionRewardWidget::FlyAfterDelay() {
    co_yield engine::Seconds{AnimationDelay};
    _tween->PlayForward();
}

void PromotionAbilityRewardWidget::Show(const IUpgradePresenter& upgrade) {
    Show();
    _name->SetText(Localized(upgrade.Name()));
    _description->SetText(upgrade.Description());
    _sprite->SetSpriteName(upgrade.IconName());
}

void PromotionRarityRewardWidget::Show(RarityPresenters allUsableRarities) {
    if (allUsableRarities.empty()) return Hide();
    Show();
    StableSort(allUsableRarities, [](const auto& a, const auto& b) { return a->Level() < b->Level(); });
    const IRarityPresenter &lowest = *allUsableRarities.front(), &highest = *allUsableRarities.back();
    _name->SetText(Localized(highest.RarityName()));
    _description->SetText(
        Localized("Rewards_Promotion_RarityUnlockedDescription", Localized(lowest.RarityName()), _name->Text()));
    _name->SetColor(Color::FromPacked(highest.ColorCode()));
    _sprite->SetColor(Color::FromPacked(highest.ColorCode()));
}

void PromotionRewardRegimentPortraitWidget::Show(const Ptr<IRegimentPresenter>& regiment,
                                                 const Ref<engine::SceneObject>& portraitContainer) {
    Dispose();
    _portrait = UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>(portraitContainer, Vec3());
    _portrait->Show(regiment, {.DisableCollider = true, .KeepImprovementHidden = true, .HideRecovering = true});
    _portrait->Unhook();  // Otherwise the card would react to this promotion and show the star.
    engine::LayoutBox::Refresh(_portrait->Object());
    for (const Ref<engine::SceneObject>& star : _portrait->starRatings)
        if (star && star->IsActive()) _lastVisibleStar = star;
    SetActiveOf(_lastVisibleStar, false);
}

void PromotionRewardRegimentPortraitWidget::TUrnLastStarVisible() { SetActiveOf(_lastVisibleStar, true); }

void PromotionRewardRegimentPortraitWidget::Dispose() {
    if (_portrait) _portrait->Dispose();
}

void AnimatedRegimentStatWidget::SetContent(const IStatPresenter& stat) {
    _statType = stat.Type();
    StatWidget->SetContent(stat);
    StatWidget->HideCompareTriangle();
}

void AnimatedRegimentStatWidget::StartAnimation(Ref<ARegimentStatWidget> target, Callback callbackWhenTweenFinished) {
    Tween->to = target->CenterTransform().Object();
    Tween->SetFinished(this, [target, callbackWhenTweenFinished] {
        if (target) target->ShowFlash();
        CallIfSet(callbackWhenTweenFinished);
    });
    Tween->SetEnabled(true);
}

}  // namespace Diza
