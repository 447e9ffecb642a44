#pragma once
#include "base/enums.h"

namespace BattleLogic {

enum class DamageType { Physical, Magical };
ENUM_NAMES(DamageType, Physical, Magical)

enum class UnitClass { Archer, Guardian, LightCavalry, Mage, Pike, Boss, Environment };
ENUM_NAMES(UnitClass, Archer, Guardian, LightCavalry, Mage, Pike, Boss, Environment)

/// Whether a damage modifier is offensive, defensive or both (3). Only fire damage depends on it: in an attack, each
/// modifier decides for itself whether it applies.
enum class ModifierType { None = 0, Offensive = 1, Defensive = 2 };
ENUM_NAMES(ModifierType, None, Offensive, Defensive)
constexpr ModifierType operator|(ModifierType a, ModifierType b) {
    return static_cast<ModifierType>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Has(ModifierType type, ModifierType bit) { return static_cast<int>(type) & static_cast<int>(bit); }

}  // namespace BattleLogic
