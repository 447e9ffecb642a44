#pragma once

#include "engine/scene/Routine.h"

// Both do nothing outside a battle.
namespace Diza {

/// During placement: puts up to three regiments on the board, and presses start.
void PlaceArmy();
/// A unit of the winner kills all units of the loser. Sides go by their index.
engine::Routine KillSide(int loser, int winner);

}  // namespace Diza
