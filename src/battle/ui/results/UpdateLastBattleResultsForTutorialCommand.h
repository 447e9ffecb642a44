#pragma once
#include "base/Object.h"
#include "battle/ui/results/resultSignals.h"

namespace Diza {

/// Tells the tutorial which battle was the last, and how it has ended.
class UpdateLastBattleResultsForTutorialCommand final : public base::Object {
public:
    void Execute(const BattleResultReasonIdentifiedSignal& signal);
};

}  // namespace Diza
