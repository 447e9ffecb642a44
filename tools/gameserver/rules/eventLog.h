#pragma once
#include "gameserver/game/Call.h"

/// The player's "eventLog". It has at most one entry for each shire.
namespace gameserver {

/// Adds an entry about the enemy who has just entered a shire. Battles of the story aren't reported.
void LogAttack(Call& call, const std::string& shireId);
void ForgetAttack(Call& call, const std::string& shireId);

/// Removes the entries whose details contain this value.
void RemoveLogEntries(Call& call, const std::string& detail, const std::string& value);

}  // namespace gameserver
