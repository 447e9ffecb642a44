#include "features/rewards/leaderboards/LeaderboardRewardsViewData.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/rewards/Reward.h"

namespace Diza {

namespace {

std::vector<Ptr<Reward>> SeasonRewardsOf(const std::vector<Ptr<ParsedReward>>& records) {
    std::vector<Ptr<Reward>> rewards;
    for (const auto& record : records) rewards.push_back(MetaGameInstaller::Resolve<Reward::Factory>().Create(*record));
    return rewards;
}

}  // namespace

LeaderboardRewardsViewData::LeaderboardRewardsViewData(const std::vector<Ptr<ParsedReward>>& payoutRewards,
                                                       const std::vector<Ptr<ParsedReward>>& chestRewards,
                                                       bool isMidseason)
    : IsRankUpMidseason(isMidseason),
      ChestRewards(SeasonRewardsOf(chestRewards)),
      PayoutRewards(SeasonRewardsOf(payoutRewards)) {}

}  // namespace Diza
