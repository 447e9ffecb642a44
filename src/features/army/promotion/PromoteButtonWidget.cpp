#include "features/army/promotion/PromoteButtonWidget.h"
#include "engine/container/SignalBus.h"
#include "frame/Follow.h"
#include "model/modelSignals.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/utils/UIElementsHelper.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

RegimentShardTooltipInfo PromoteButtonWidget::ShardUsageOf(const IRegimentPresenter& regiment) {
    if (regiment.State() != RegimentState::Locked) return RegimentShardTooltipInfo::Promotion;
    return regiment.ShopItem() ? RegimentShardTooltipInfo::UnlockingFromShop
                               : RegimentShardTooltipInfo::UnlockingFromReward;
}

void PromoteButtonWidget::LoadRegiment(Ptr<IRegimentPresenter> regiment) {
    if (_regiment) _regiment->UnlistenPromotion(*this);
    _regiment = std::move(regiment);
    _regiment->ListenPromotion(*this);
    const auto shards = [this] {
        const ShardProgress now = RegimentHelper::GetShardProgress(*_regiment);
        return std::pair(now.text, now.affordable);
    };
    _following = Follow(this, shards, &PromoteButtonWidget::Update);
}

void PromoteButtonWidget::PromotionFinished(const Ptr<IRegimentPresenter>&) {
    Update();
    _signals->Fire(RegimentPromotionFinishedSignal{});
}

void PromoteButtonWidget::OnProgressBarClicked() {
    if (!_regiment || _isAffordable) return;
    const auto info = _regiment->HasNextStarLevel() ? ShardUsageOf(*_regiment) : RegimentShardTooltipInfo::NoNextLevel;
    _screenServices->DownTooltipManager()->CreateTooltipIfNecessary(info,
                                                                    ProgressBarTooltipPivot->Transform().Position());
}

void PromoteButtonWidget::OnFrame() {
    if (_nextStar && !_nextStar->IsEnabled()) _nextStar->Toggle();
}

void PromoteButtonWidget::OnDestroyed() {
    if (_regiment) _regiment->UnlistenPromotion(*this);
}

void PromoteButtonWidget::Update() {
    const ShardProgress shards = RegimentHelper::GetShardProgress(*_regiment);
    _isAffordable = shards.affordable;
    const bool isLocked = _regiment->State() == RegimentState::Locked;
    SetTextOf(Label, Localized(isLocked ? "Barracks_Button_Unlock" : "Barracks_Button_Promote"));
    SetTextOf(CostLabel, std::to_string(RoundToInt(shards.levelCost)));
    SetSpriteOf(CostCurrency, Format("Reward_Icon_{0}_token", {_regiment->Id()}));
    const bool hasAllStars = !isLocked && !_regiment->HasNextStarLevel();
    SetTextOf(ProgressBarLabel, hasAllStars ? Localized("regiment_all_stars") : shards.text);
    ProgressBar->SetValue(hasAllStars ? 1 : shards.progress);

    SetActiveOf(Button, _isAffordable);
    SetActiveOf(ProgressBar, !_isAffordable);
    SetActiveOf(ProgressBarLabel, !_isAffordable);
    SetActiveOf(Improvement, false);
    UpdateStars();
}

void PromoteButtonWidget::UpdateStars() {
    const int level = _regiment->StarLevel();
    _nextStar = _isAffordable && level < std::ssize(starRatings) ? starRatings.at(level) : nullptr;
    for (int i = 0; i < std::ssize(starRatings); ++i) {
        engine::Tween& star = *starRatings[i];
        UITweenerExtensions::ResetToForwardBeginning(star);
        star.SetEnabled(false);
        star.Object().SetActive(i < level || starRatings[i] == _nextStar);
    }
    if (_nextStar) _nextStar->PlayForward();
    if (starRatingTable) starRatingTable->Reposition();
}

}  // namespace Diza
