#pragma once
#include "gameserver/game/Call.h"

/// The player's "eventLog". A shire has one entry at most.
namespace gameserver {

/// Reports the enemy who has just entered a shire. Battles of the story are not reported.
void LogAttack(Call& call, const std::string& shireId);
void ForgetAttack(Call& call, const std::string& shireId);

/// Removes the entries with this text among their details.
void RemoveLogEntries(Call& call, const std::string& detail, const std::string& value);

}  // namespace gameserver
