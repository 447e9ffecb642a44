#pragma once
#include "base/Object.h"
#include "battle/ui/results/resultSignals.h"

namespace Diza {

/// Tells the tutorial which battle was fought last, and how it ended.
class UpdateLastBattleResultsForTutorialCommand final : public base::Object {
public:
    void Execute(const BattleResultReasonIdentifiedSignal& signal);
};

}  // namespace Diza
