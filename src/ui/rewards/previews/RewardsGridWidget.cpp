#include "ui/rewards/previews/RewardsGridWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "frame/naming/MetaGameConstants.h"
#include "ui/presenters/rewards/IRewardPresenter.h"
#include "ui/rewards/previews/RewardPreviewWidget.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BattleBriefingTooltipManager.h"

namespace Diza {

void RewardsGridWidget::Init() { _tooltipManager = Make<BattleBriefingTooltipManager>(Make<TooltipPool>()); }

void RewardsGridWidget::ShowRewards(std::vector<Ptr<IRewardPreviewPresenter>> previews) {
    Clear();
    std::ranges::stable_partition(previews, [](const auto& preview) {
        return !EqualsIgnoringCase(preview->SupplyType(), NamingConventions::MetaGameConstants::SOFT_CURRENCY);
    });
    for (const auto& preview : previews) {
        const auto widget = UiUtils::ResourcesManager().GetInstance<RewardPreviewWidget>(Grid->Object(), Vec3());
        widget->Init(_tooltipManager);
        widget->Show(preview, "expedition");
    }
    Grid->Reposition();
}

void RewardsGridWidget::Clear() {
    for (RewardPreviewWidget* widget : Grid->Object().GetAllInChildren<RewardPreviewWidget>(engine::Search::All))
        widget->Dispose();
}

}  // namespace Diza
