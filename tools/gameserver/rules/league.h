#pragma once
#include "gameserver/game/Call.h"

/// The made-up commanders, and where they stand in the rankings.
namespace gameserver {

int BotCount(const Call& call);

std::string IdOfBot(int index);
/// The number of a made-up commander; none for a player.
std::optional<int> BotIndexOf(const std::string& userId);
/// From 0 for the weakest; no two have the same.
int MeritOfBot(const Call& call, int index);
/// "userId", "player" and "regiments", the same wherever the player meets this commander.
Json Bot(const Call& call, int index);
/// The bots take their places in another order each season.
int PointsOfBot(const Call& call, int index, const std::string& seasonId);

}  // namespace gameserver
