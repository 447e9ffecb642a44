#pragma once
#include "gameserver/game/Call.h"

/// The made-up commanders (bots) and their places in the rankings.
namespace gameserver {

int BotCount(const Call& call);

std::string IdOfBot(int index);
/// Returns the number of a bot, or nothing for a real player.
std::optional<int> BotIndexOf(const std::string& userId);
/// The bot's strength among all bots, from 0 for the weakest. Each value occurs once.
int MeritOfBot(const Call& call, int index);
/// The members "userId", "player" and "regiments" of a bot. They are the same wherever the player meets it.
const Json& Bot(const Call& call, int index);
/// The bots' order in the ranking differs in each season.
int PointsOfBot(const Call& call, int index, const std::string& seasonId);

}  // namespace gameserver
