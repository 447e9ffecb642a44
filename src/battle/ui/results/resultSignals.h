#pragma once
#include "base/Ptr.h"
#include <vector>

namespace Diza {

class Reward;

/// The server has named the rewards of a battle.
struct BattleRewardsReceivedSignal {
    std::vector<Ptr<Reward>> Rewards;
};

}  // namespace Diza
