#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// The definition of one of the player's running boosters; null while it doesn't run.
const Json* RunningBooster(const Call& call, const std::string& name);

/// The factor of a booster while it runs, else 1.
double BoosterFactor(const Call& call, const std::string& name);

}  // namespace gameserver
