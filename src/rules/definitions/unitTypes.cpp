/*
 * Translates unit types between enumerations. The two directions treat a value without a
 * counterpart differently: ToUnitClass throws, while ToUnitType returns None.
 */
#include "rules/definitions/unitTypes.h"

#include "base/GameError.h"

namespace BattleLogic {

UnitClass ToUnitClass(Diza::UnitType unitType) {
    switch (unitType) {
    case Diza::UnitType::Guardian:
        return UnitClass::Guardian;
    case Diza::UnitType::Ranged:
        return UnitClass::Archer;
    case Diza::UnitType::LightCavalry:
        return UnitClass::LightCavalry;
    case Diza::UnitType::Mage:
        return UnitClass::Mage;
    case Diza::UnitType::Pike:
        return UnitClass::Pike;
    case Diza::UnitType::Boss:
        return UnitClass::Boss;
    default:
        throw GameError("Don't know how to translate UnitType " + std::string(NameOf(unitType)) + " to UnitClass.");
    }
}

// The values from Guardian to Boss are equal in both enumerations.
Diza::UnitType ToUnitType(UnitTypes unitTypes) {
    const auto same = static_cast<Diza::UnitType>(unitTypes);
    // The range check keeps a mere cast from inventing a match: Environment is 8, one above Boss,
    // and becomes None whatever the other enumeration has at 8.
    return same >= Diza::UnitType::Guardian && same <= Diza::UnitType::Boss ? same : Diza::UnitType::None;
}

}  // namespace BattleLogic
