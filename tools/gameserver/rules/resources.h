#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// 0 for a resource that the player has never had.
int StockOf(const Call& call, const std::string& resource);
/// A negative amount takes away; more than the player has refuses the request.
void AddToStock(Call& call, const std::string& resource, int64_t amount);

}  // namespace gameserver
