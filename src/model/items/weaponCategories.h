#pragma once
#include "foundation/enumerations.h"

namespace Diza {

/// The art category of the weapon that a class of regiments carries.
inline const char* WeaponCategoryOf(UnitType type) {
    switch (type) {
    case UnitType::Ranged:
        return "Bow";
    case UnitType::LightCavalry:
        return "Lance";
    case UnitType::Mage:
        return "Staff";
    case UnitType::Pike:
        return "Pike";
    default:
        return "Sword";
    }
}

}  // namespace Diza
