#pragma once
#include "battle/definitions/IBattleDefinition.h"

/// What would break a battle in mid-play is refused before it is built: a DizaGameModelException says what and where.
namespace BattleLogic {

/// The board's size, the spawn points and the allies of the environment.
void CheckBattle(const IBattleDefinition& battle);

/// The numbers that damage is computed from.
void CheckStats(const IUnitStats& stats);

}  // namespace BattleLogic
