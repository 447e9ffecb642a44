#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// The definition of one of the player's boosters. Returns null if it isn't running.
const Json* RunningBooster(const Call& call, const std::string& name);

/// The factor of a booster, or 1 if it isn't running.
double BoosterFactor(const Call& call, const std::string& name);

}  // namespace gameserver
