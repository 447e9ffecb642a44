#pragma once
#include "base/enums.h"

namespace BattleLogic {

/// The kinds of units that belong to the environment.
enum class EnvironmentUnitTypes { Mortar, Barrel, Tree, Scarab };
ENUM_NAMES(EnvironmentUnitTypes, Mortar, Barrel, Tree, Scarab)

}  // namespace BattleLogic
