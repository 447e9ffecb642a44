#pragma once
#include "rules/logic/units/BaseUnit.h"
#include <algorithm>

namespace BattleLogic {

// Functions on regiments that several abilities use.

/// Returns 0 for a unit without data from the meta game.
int StarLevelOf(const BaseUnit& unit);
bool IsRaidBoss(const BaseUnit& unit);
/// Returns the strength score of the unit's regiment, or 0 without data from the meta game.
double ScoreOf(const BaseUnit& unit);

/// Converts a star level into an index of a list that begins with level 1. Other levels use the nearest entry.
inline int IndexOfStarLevel(int starLevel, size_t count) {
    return std::max(std::min(starLevel, static_cast<int>(count)) - 1, 0);
}

/// Returns the same regiment with another number of soldiers, shown with this level.
Ptr<const IUnitDefinition> Resized(const IUnitDefinition& regiment, int32_t stackSize, int level);

/// Heals the unit by a share of its full strength and emits an event. Returns false if there was nothing to heal.
bool HealByShare(BaseUnit& unit, double share, Link<GameStateEventDispatcher> dispatcher);

}  // namespace BattleLogic
