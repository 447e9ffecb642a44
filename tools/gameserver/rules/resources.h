#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// The player's amount of a resource. Returns 0 for one that the player has never had.
int StockOf(const Call& call, const std::string& resource);
/// Adds to a resource, or takes from it with a negative amount. Refuses the request if the player has too little.
void AddToStock(Call& call, const std::string& resource, int64_t amount);

}  // namespace gameserver
