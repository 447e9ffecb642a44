#include "battle/runner/UnitVisualInfoDelegate.h"
#include "battle/runner/BattleRunner.h"

namespace Diza {

Ptr<IUnitVisualInfo> CachedBattleLogicVisualInfoDelegate::GetVisualInfoForUnit(BattleLogic::BaseUnit& unit) {
    return runner.GetVisualInfoForUnit(unit);
}

Ptr<IUnitVisualInfo> VisualInfoQueryDelegate::GetVisualInfoForUnit(BattleLogic::BaseUnit& unit) {
    return runner.GetVisualInfoQuery(unit);
}

}  // namespace Diza
