#include "features/rewards/chests/BaseRewardsAnimScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "features/rewards/chests/GatchaRewardScreenView.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

void BaseRewardsAnimScreen::OnEntry() {
    RewardScreenView = UiUtils::ResourcesManager().CreateInstanceFromPath<GatchaRewardScreenView>(ScreenTemplate());
    RewardScreenView->OnCloseButtonClicked = Guard(this, [this] { HandleOnCloseButtonClicked(); });
    RewardScreenView->Init(Make<RewardScreen>(_tooltipManager, RewardScreenView->MultipleRewardPivot),
                           _isReentry || FollowsPopup());
}

void BaseRewardsAnimScreen::OnExit(bool isReentry) {
    _tooltipManager->HideCurrentTooltip();
    if (RewardScreenView) RewardScreenView->Object().Destroy();
    _isReentry = isReentry;
}

bool BaseRewardsAnimScreen::CloseRequest() {
    if (!RewardScreenView) return true;
    RewardScreenView->SkipOrClose();
    return false;
}

}  // namespace Diza
