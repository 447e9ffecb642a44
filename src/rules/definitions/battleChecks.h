#pragma once
#include "rules/definitions/IBattleDefinition.h"

/// Checks a definition before its battle is built, since errors in it would only show during the battle. A
/// DizaGameModelException names the error and its place.
namespace BattleLogic {

/// Checks the board's size, the spawn points and the allies of the environment.
void CheckBattle(const IBattleDefinition& battle);

/// Checks the numbers from which damage is computed.
void CheckStats(const IUnitStats& stats);

}  // namespace BattleLogic
