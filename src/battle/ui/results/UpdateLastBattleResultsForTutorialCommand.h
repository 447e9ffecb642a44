#pragma once
#include "base/Object.h"
#include "battle/ui/results/resultSignals.h"

namespace Diza {

class IStartNewBattleService;
class ITutorialService;

/// Tells the tutorial which battle was fought last, and how it ended.
class UpdateLastBattleResultsForTutorialCommand final : public base::Object {
public:
    UpdateLastBattleResultsForTutorialCommand(IStartNewBattleService& battles, ITutorialService& tutorials)
        : _battles(battles), _tutorials(tutorials) {}
    void Execute(const BattleResultReasonIdentifiedSignal& signal);

private:
    IStartNewBattleService& _battles;
    ITutorialService& _tutorials;
};

}  // namespace Diza
