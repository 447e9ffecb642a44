#include "ui/tooltips/managers/BattleBriefingTooltipManager.h"
#include "ui/cards/regimentTooltips.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/rewards/tooltips/RewardPreviewTooltipWidget.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/tooltips/contents/tooltipDisplays.h"

namespace Diza {

void BattleBriefingTooltipManager::CreateTooltipIfNecessary(Ptr<IFeaturePresenter> feature, Vec3 worldPosition) {
    if (auto* tooltip = Open<RewardTooltipWidgetDown>(worldPosition))
        FeatureRewardTooltipDisplay(feature->FeatureType(), *tooltip);
}

void BattleBriefingTooltipManager::CreateTooltipIfNecessary(Ptr<IRegimentPresenter> regiment, Vec3 worldPosition) {
    if (auto* tooltip = Open<RewardTooltipWidgetDown>(worldPosition))
        RegimentPresenterExtensions::SetDetailedTooltip(*regiment, *tooltip);
}

void BattleBriefingTooltipManager::CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource, Vec3 worldPosition,
                                                            std::string category) {
    if (auto* tooltip = Open<RewardPreviewTooltipWidget>(worldPosition))
        ResourceRewardPreviewTooltipDisplay(*resource, *tooltip, category);
}

}  // namespace Diza
