#include "features/rewards/seasons/LeaderboardRewardsAnimScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/Container.h"
#include "features/rewards/chests/GatchaRewardScreenView.h"
#include "meta/economy/ResourceController.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

Ptr<LeaderboardRewardsAnimScreen> LeaderboardRewardsAnimScreen::CreateHandler(UIStateHandlerFactory& factory) {
    return factory.Services().Create<LeaderboardRewardsAnimScreen>(factory.DownTooltipManager());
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
    _resourceController.SetPausedResourceNotifications(false);
    CallIfSet(std::exchange(_onExit, nullptr));
}

AssetReference LeaderboardRewardsAnimScreen::ScreenTemplate() const {
    return UiUtils::Templates().LEADERBOARD_CHEST_REWARDS_SCREEN;
}

}  // namespace Diza
