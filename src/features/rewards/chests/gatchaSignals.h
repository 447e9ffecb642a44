#pragma once
#include "base/Ptr.h"

namespace Diza {

class RewardToken;

// Both signals open the chest screen over the current screen.
struct GatchaShowAllianceQuestRewardsSignal {
    Ptr<::Diza::RewardToken> RewardToken;
    bool ShowChestAnimation = false;
};

struct GatchaShowFactionRewardsSignal {
    Ptr<::Diza::RewardToken> RewardToken;
};

}  // namespace Diza
