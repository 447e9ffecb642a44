#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/presenters/rewards/IRewardPresenter.h"
#include "ui/utils/UiUtils.h"

namespace Diza {

AutoFitTooltipManager::AutoFitTooltipManager(Ptr<IAutoFitTooltipPool> tooltipPool)
    : _tooltipPool(std::move(tooltipPool)), _layer(UiUtils::UiLayer()) {}

void AutoFitTooltipManager::HideCurrentTooltip() {
    if (_tooltipPool) _tooltipPool->HideCurrentTooltip();
}

void AutoFitTooltipManager::Dispose() {
    HideCurrentTooltip();
    _tooltipPool = nullptr;
}

void AutoFitTooltipManagerExtensions::CreateRewardPreviewTooltip(IAutoFitTooltipManager&,
                                                                 const Ptr<IRewardPreviewPresenter>&,
                                                                 const engine::Transform&) {
    // PENDING(RewardTooltipWidget): for a Resource, CreateTooltip<Ptr<IResourcePresenter>, RewardTooltipWidget> with a
    // RewardResourcePresenter(SupplyType, Min) PENDING(RewardPreviewTooltipWidget): for an ItemOrTrainingCard,
    // CreateTooltip<Ptr<IItemAndTrainingCardRarities>, …> with the preview; nothing for other types
    throw GameError("the tooltips of reward previews aren't there to be shown");
}

}  // namespace Diza
