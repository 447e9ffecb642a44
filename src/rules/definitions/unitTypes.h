#pragma once
#include "foundation/enumerations.h"
#include "rules/logic/damage/DamageTypes.h"

namespace BattleLogic {

/// The types of units on maps and in views. The rules use UnitClass.
enum class UnitTypes { Undefined, Guardian, Archer, Warrior, Cavalry, Mage, Pike, Boss, Environment };
ENUM_NAMES(UnitTypes, Undefined, Guardian, Archer, Warrior, Cavalry, Mage, Pike, Boss, Environment)

enum class SpecieTypes { Undefined, Human, Orc, Dwarf, Bandit, Imperialist };
ENUM_NAMES(SpecieTypes, Undefined, Human, Orc, Dwarf, Bandit, Imperialist)

/// Converts a unit type of the meta game into the class used in battles. Throws for None, Warrior and All, which have
/// none.
UnitClass ToUnitClass(Diza::UnitType unitType);
/// Returns None for a type that the meta game doesn't have.
Diza::UnitType ToUnitType(UnitTypes unitTypes);

}  // namespace BattleLogic
