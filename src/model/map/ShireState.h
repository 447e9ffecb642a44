#pragma once
#include "base/enums.h"

namespace Diza {

/// How a shire looks on the world map.
enum class ShireState { ReachableNoMission, UnreachableNoMission, ReachableMission, UnreachableMission };
ENUM_NAMES(ShireState, ReachableNoMission, UnreachableNoMission, ReachableMission, UnreachableMission)

}  // namespace Diza
