#include "features/briefing/tooltips/BattleBriefingTooltipManager.h"
#include "features/army/widgets/regimentTooltips.h"
#include "features/rewards/tooltips/RewardPreviewTooltipWidget.h"
#include "features/rewards/tooltips/RewardTooltipWidget.h"
#include "features/rewards/tooltips/tooltipDisplays.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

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
