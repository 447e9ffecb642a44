#include "ui/tooltips/AutoFitTooltipManager.h"
#include "assets/templates/UiUtils.h"
#include "meta/presenters/RewardResourcePresenter.h"
#include "ui/presenters/rewards/IRewardPresenter.h"
#include "ui/rewards/tooltips/RewardPreviewTooltipWidget.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"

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

void AutoFitTooltipManagerExtensions::CreateRewardPreviewTooltip(IAutoFitTooltipManager& manager,
                                                                 const Ptr<IRewardPreviewPresenter>& reward,
                                                                 const engine::Transform& position) {
    if (reward->RewardType() == RewardPreviewType::Resource)
        manager.CreateTooltip<Ptr<IResourcePresenter>, RewardTooltipWidget>(
            Make<RewardResourcePresenter>(reward->SupplyType(), reward->Min()), position);
    else if (reward->RewardType() == RewardPreviewType::ItemOrTrainingCard)
        manager.CreateTooltip<Ptr<IItemAndTrainingCardRarities>, RewardPreviewTooltipWidget>(reward, position);
}

}  // namespace Diza
