#pragma once
#include "battle/runner/IUnitVisualInfo.h"

namespace Diza {

class BattleRunner;

/// How the view gets at what it shows of a unit. None for a unit that the battle's runner doesn't know.
class UnitVisualInfoDelegate {
public:
    virtual ~UnitVisualInfoDelegate() = default;
    virtual Ptr<IUnitVisualInfo> GetVisualInfoForUnit(BattleLogic::BaseUnit& unit) = 0;
};

/// Gives copies that stay the same until something happens.
class CachedBattleLogicVisualInfoDelegate final : public UnitVisualInfoDelegate {
public:
    explicit CachedBattleLogicVisualInfoDelegate(BattleRunner& runner) : runner(runner) {}
    Ptr<IUnitVisualInfo> GetVisualInfoForUnit(BattleLogic::BaseUnit& unit) override;

private:
    BattleRunner& runner;
};

/// Gives what answers from the battle as it is.
class VisualInfoQueryDelegate final : public UnitVisualInfoDelegate {
public:
    explicit VisualInfoQueryDelegate(BattleRunner& runner) : runner(runner) {}
    Ptr<IUnitVisualInfo> GetVisualInfoForUnit(BattleLogic::BaseUnit& unit) override;

private:
    BattleRunner& runner;
};

}  // namespace Diza
