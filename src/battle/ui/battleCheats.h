#pragma once

#include "engine/scene/Routine.h"

// These functions do nothing outside battles.
namespace Diza {

/// During the placement, puts up to three regiments on the board and starts the battle.
void PlaceArmy();
/// Lets a unit of the winner kill all units of the loser. Both arguments are indexes of sides.
engine::Routine KillSide(int loser, int winner);

}  // namespace Diza
