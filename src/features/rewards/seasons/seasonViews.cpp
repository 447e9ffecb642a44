#include "features/rewards/seasons/seasonViews.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "ui/rewards/widgets/RewardWidget.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void LeaderboardPopupView::OnHide() {
    _isShown = false;
    Object().Destroy();
}

void SeasonInformationView::SetHeadline(std::string text) { SetTextOf(Headline, std::move(text)); }
void SeasonInformationView::SetTitle(std::string text) { SetTextOf(Title, std::move(text)); }
void SeasonInformationView::SetDescription(std::string text) { SetTextOf(Description, std::move(text)); }

void SeasonRewardView::SetTitle(std::string text) { SetTextOf(Title, std::move(text)); }
void SeasonRewardView::SetSeason(std::string text) { SetTextOf(SeasonLabel, std::move(text)); }
void SeasonRewardView::SetDescription(std::string text) { SetTextOf(Description, std::move(text)); }

void SeasonRewardView::SetBackgroundMaterial(int bracket) {
    if (ChestBackground && bracket >= 1 && bracket <= std::ssize(Materials)) {
        ChestBackground->SetSpriteName(Materials[bracket - 1]);
        Illustration->SetActive(false);  // restarts its animations
    }
    Illustration->SetActive(true);
}

void SeasonRewardView::ShowRewards(const std::vector<Ptr<Reward>>& rewards) {
    const auto tooltips = Make<BaseTooltipManager>(Make<TooltipPool>());
    for (const Ptr<Reward>& reward : rewards)
        UiUtils::ResourcesManager()
            .CreateInstanceFromPath<RewardWidget>(UiUtils::Templates().REWARD_WIDGET, RewardsGrid->Object(), Vec3())
            ->ShowReward(tooltips, reward, false);
    RewardsGrid->Reposition();
}

}  // namespace Diza
