#pragma once
#include "base/fields.h"

namespace Diza {

enum class BonusObjectiveType { None, Pvp, Stronghold, Bandits, Skull, Survival, Crushing };
ENUM_NAMES(BonusObjectiveType, None, Pvp, Stronghold, Bandits, Skull, Survival, Crushing)

}  // namespace Diza
