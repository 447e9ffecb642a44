#pragma once
#include "base/enums.h"

namespace BattleLogic {

/// The types of units that belong to the environment.
enum class EnvironmentUnitTypes { Mortar, Barrel, Tree, Scarab };
ENUM_NAMES(EnvironmentUnitTypes, Mortar, Barrel, Tree, Scarab)

}  // namespace BattleLogic
