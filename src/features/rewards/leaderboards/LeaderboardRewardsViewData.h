#pragma once
#include "engine/container/Factory.h"
#include "foundation/ParsedReward.h"

namespace Diza {

class Reward;

/// The data of the popups about a season's reward.
struct LeaderboardRewardsViewData {
    LeaderboardRewardsViewData(const std::vector<Ptr<ParsedReward>>& payoutRewards,
                               const std::vector<Ptr<ParsedReward>>& chestRewards, bool isMidseason,
                               const engine::Factory<Reward, ParsedReward>& factory);

    bool IsRankUpMidseason;
    int Rank = -1;
    int Tier = -1;
    int Bracket = 0;
    int Points = 0;
    std::string SeasonId = "n/a";
    std::vector<Ptr<Reward>> ChestRewards, PayoutRewards;
};

}  // namespace Diza
