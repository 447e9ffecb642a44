#pragma once
#include "base/Ptr.h"
#include "battle/logic/BaseDizaGame.h"
#include <vector>

namespace Diza {

class Reward;

struct BattleEndResultData {
    BattleLogic::GameEndReason Reason = BattleLogic::GameEndReason::Surrender;
};

/// It is known how a battle ends.
struct BattleResultReasonIdentifiedSignal {
    BattleEndResultData EndResultData;
};

/// The server has named the rewards of a battle.
struct BattleRewardsReceivedSignal {
    std::vector<Ptr<Reward>> Rewards;
};

}  // namespace Diza
