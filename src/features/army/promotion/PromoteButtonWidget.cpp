#include "features/army/promotion/PromoteButtonWidget.h"
#include "app/composition/MainGameInstaller.h"
#include "features/army/helpers/RegimentHelper.h"
#include "features/shop/items/ShopItem.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/BaseTooltipManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

void PromoteButtonWidget::LoadRegiment(Ptr<IRegimentPresenter> regiment) {
    _regiment = std::move(regiment);
    const ShardProgress shards = RegimentHelper::GetShardProgress(*_regiment);
    Label->SetText(
        Localized(_regiment->State() == RegimentState::Locked ? "Barracks_Button_Unlock" : "Barracks_Button_Promote"));
    CostLabel->SetText(std::to_string(RoundToInt(shards.levelCost)));
    CostCurrency->SetSpriteName("Reward_Icon_" + _regiment->Id() + "_token");
    ProgressBarLabel->SetText(shards.text);
    ProgressBar->SetValue(shards.progress);
    SetActiveOf(Button, shards.affordable);
    SetActiveOf(_progress, !shards.affordable);
    for (size_t i = 0; i < starRatings.size(); ++i)
        SetActiveOf(starRatings[i], std::cmp_less(i, _regiment->StarLevel()));
}

void PromoteButtonWidget::OnProgressBarClicked() {
    MainGameInstaller::Resolve<ScreenServices>().DownTooltipManager()->CreateTooltipIfNecessary(
        TooltipInfo(), ProgressBar->Transform().Position());
}

RegimentShardTooltipInfo PromoteButtonWidget::TooltipInfo() const {
    if (!_regiment->HasNextStarLevel()) return RegimentShardTooltipInfo::NoNextLevel;
    if (_regiment->State() != RegimentState::Locked) return RegimentShardTooltipInfo::Promotion;
    return _regiment->ShopItem() ? RegimentShardTooltipInfo::UnlockingFromShop
                                 : RegimentShardTooltipInfo::UnlockingFromReward;
}

}  // namespace Diza
