#pragma once
#include "battle/logic/units/BaseUnit.h"
#include <algorithm>

namespace BattleLogic {

// What several abilities ask of a regiment or do to it.

/// 0 for a unit without a life outside of the battle.
int StarLevelOf(const BaseUnit& unit);
bool IsRaidBoss(const BaseUnit& unit);
/// How strong it counts, 0 likewise.
double ScoreOf(const BaseUnit& unit);

/// Lists by star level begin with level 1. Above its end the last entry counts, below its start the first one.
inline int IndexOfStarLevel(int starLevel, size_t count) {
    return std::max(std::min(starLevel, static_cast<int>(count)) - 1, 0);
}

/// The same regiment with this many soldiers, shown at this level.
Ptr<const IUnitDefinition> Resized(const IUnitDefinition& regiment, int32_t stackSize, int level);

/// Gives back a share of the full strength and reports it. False when there was nothing to heal.
bool HealByShare(BaseUnit& unit, double share, Link<GameStateEventDispatcher> dispatcher);

}  // namespace BattleLogic
