#pragma once
#include "gameserver/game/Call.h"

/// Where the made-up commanders stand in the rankings.
namespace gameserver {

/// The number of a made-up commander; none for a player.
std::optional<int> BotIndexOf(const std::string& userId);
/// From 0 for the weakest; no two have the same.
int MeritOfBot(const Call& call, int index);
/// A Bot with the level, the dust and the trophies that it has in rankings and alliances.
Json RankedBot(const Call& call, int index);
/// The bots take their places in another order each season.
int PointsOfBot(const Call& call, int index, const std::string& seasonId);

}  // namespace gameserver
