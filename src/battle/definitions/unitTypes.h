#pragma once
#include "battle/logic/damage/DamageTypes.h"
#include "foundation/enumerations.h"

namespace BattleLogic {

/// The kinds of units as maps and looks know them; the rules go by UnitClass.
enum class UnitTypes { Undefined, Guardian, Archer, Warrior, Cavalry, Mage, Pike, Boss, Environment };
ENUM_NAMES(UnitTypes, Undefined, Guardian, Archer, Warrior, Cavalry, Mage, Pike, Boss, Environment)

enum class SpecieTypes { Undefined, Human, Orc, Dwarf, Bandit, Imperialist };
ENUM_NAMES(SpecieTypes, Undefined, Human, Orc, Dwarf, Bandit, Imperialist)

/// The kind of a unit in battle for its kind in the meta game. An error for one that has none: None, Warrior and All.
UnitClass ToUnitClass(Diza::UnitType unitType);
/// None for what the meta game doesn't know.
Diza::UnitType ToUnitType(UnitTypes unitTypes);

}  // namespace BattleLogic
