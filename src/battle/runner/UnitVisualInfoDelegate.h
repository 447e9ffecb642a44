#pragma once
#include "battle/runner/IUnitVisualInfo.h"

namespace Diza {

class BattleRunner;

/// Gives the view access to the data of a unit. Returns null for a unit that the battle's runner doesn't know.
class UnitVisualInfoDelegate {
public:
    virtual ~UnitVisualInfoDelegate() = default;
    virtual Ptr<IUnitVisualInfo> GetVisualInfoForUnit(BattleLogic::BaseUnit& unit) = 0;
};

/// Returns cached copies, which are renewed after each event.
class CachedBattleLogicVisualInfoDelegate final : public UnitVisualInfoDelegate {
public:
    explicit CachedBattleLogicVisualInfoDelegate(BattleRunner& runner) : runner(runner) {}
    Ptr<IUnitVisualInfo> GetVisualInfoForUnit(BattleLogic::BaseUnit& unit) override;

private:
    BattleRunner& runner;
};

/// Returns objects that compute their answers from the current state of the battle.
class VisualInfoQueryDelegate final : public UnitVisualInfoDelegate {
public:
    explicit VisualInfoQueryDelegate(BattleRunner& runner) : runner(runner) {}
    Ptr<IUnitVisualInfo> GetVisualInfoForUnit(BattleLogic::BaseUnit& unit) override;

private:
    BattleRunner& runner;
};

}  // namespace Diza
