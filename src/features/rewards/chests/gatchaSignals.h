#pragma once
#include "base/Ptr.h"

namespace Diza {

class RewardToken;

// Both open the chest screen over whatever is shown.
struct GatchaShowAllianceQuestRewardsSignal {
    Ptr<::Diza::RewardToken> RewardToken;
    bool ShowChestAnimation = false;
};

struct GatchaShowFactionRewardsSignal {
    Ptr<::Diza::RewardToken> RewardToken;
};

}  // namespace Diza
