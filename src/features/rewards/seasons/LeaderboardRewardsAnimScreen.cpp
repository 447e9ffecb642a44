#include "features/rewards/seasons/LeaderboardRewardsAnimScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/rewards/chests/GatchaRewardScreenView.h"
#include "frame/composition/MainGameInstaller.h"
#include "meta/economy/ResourceController.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

Ptr<LeaderboardRewardsAnimScreen> LeaderboardRewardsAnimScreen::CreateHandler(UIStateHandlerFactory& factory) {
    return Make<LeaderboardRewardsAnimScreen>(factory.DownTooltipManager(), factory.Executor());
}

void LeaderboardRewardsAnimScreen::OnEntryWithArguments(std::vector<Ptr<Reward>> rewards, std::string chestName,
                                                        Callback onExit) {
    _onExit = std::move(onExit);
    OnEntryWithArguments(std::move(rewards), std::move(chestName));
}

void LeaderboardRewardsAnimScreen::OnEntryWithArguments(std::vector<Ptr<Reward>> rewards, std::string chestName) {
    OnEntry();
    RewardScreenView->SetChestType(chestName);
    RewardScreenView->RevealReward(std::move(rewards));
}

void LeaderboardRewardsAnimScreen::OnExit(bool isReentry) {
    BaseRewardsAnimScreen::OnExit(isReentry);
    MainGameInstaller::Resolve<ResourceController>().SetPausedResourceNotifications(false);
    CallIfSet(std::exchange(_onExit, nullptr));
}

AssetReference LeaderboardRewardsAnimScreen::ScreenTemplate() const {
    return UiUtils::Templates().LEADERBOARD_CHEST_REWARDS_SCREEN;
}

}  // namespace Diza
