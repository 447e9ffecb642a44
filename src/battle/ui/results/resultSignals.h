#pragma once
#include "base/Ptr.h"
#include "rules/logic/BaseDizaGame.h"
#include <vector>

namespace Diza {

class Reward;

struct BattleEndResultData {
    BattleLogic::GameEndReason Reason = BattleLogic::GameEndReason::Surrender;
};

/// Fired when the outcome of a battle is known.
struct BattleResultReasonIdentifiedSignal {
    BattleEndResultData EndResultData;
};

/// Fired when the server has sent the rewards of a battle.
struct BattleRewardsReceivedSignal {
    std::vector<Ptr<Reward>> Rewards;
};

}  // namespace Diza
