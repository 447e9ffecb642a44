#pragma once
#include "battle/logic/DamageTypes.h"
#include "foundation/enumerations.h"

namespace BattleLogic {

enum class UnitTypes : int;

/// The kind of a unit in battle for its kind in the meta game. An error for one that has none: None, Warrior and All.
UnitClass ToUnitClass(Diza::UnitType unitType);
/// None for what the meta game doesn't know.
Diza::UnitType ToUnitType(UnitTypes unitTypes);

}  // namespace BattleLogic
