#pragma once
#include "frame/tutorial/ITutorialService.h"

namespace Diza {

/// What the end of a battle reports. The lessons that follow are noted once the battle is decided, and can also be
/// given on the map if the game ends before them.
constexpr TutorialEntryPoint BattleEnds[] = {TutorialEntryPoint::BattleEnded,
                                             TutorialEntryPoint::BattleEndedWithoutLoot,
                                             TutorialEntryPoint::BattleEndedAfterResults};

}  // namespace Diza
