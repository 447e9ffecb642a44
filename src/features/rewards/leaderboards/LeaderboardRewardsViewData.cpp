#include "features/rewards/leaderboards/LeaderboardRewardsViewData.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/rewards/Reward.h"

namespace Diza {

namespace {

std::vector<Ptr<Reward>> SeasonRewardsOf(const std::vector<Ptr<ParsedReward>>& records,
                                         const Reward::Factory& factory) {
    std::vector<Ptr<Reward>> rewards;
    for (const auto& record : records) rewards.push_back(factory.Create(*record));
    return rewards;
}

}  // namespace

LeaderboardRewardsViewData::LeaderboardRewardsViewData(const std::vector<Ptr<ParsedReward>>& payoutRewards,
                                                       const std::vector<Ptr<ParsedReward>>& chestRewards,
                                                       bool isMidseason, const Reward::Factory& factory)
    : IsRankUpMidseason(isMidseason),
      ChestRewards(SeasonRewardsOf(chestRewards, factory)),
      PayoutRewards(SeasonRewardsOf(payoutRewards, factory)) {}

}  // namespace Diza
