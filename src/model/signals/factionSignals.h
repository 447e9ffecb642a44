#pragma once
#include "base/Ptr.h"
#include <string>

namespace Diza {

struct ParsedRewardToken;

/// Fired when a state diff has changed the active faction or set the first one. The rest of the diff is still being
/// applied.
struct ActiveFactionChangedSignal {};

struct FactionRefetchedSignal {};
struct FactionEnergyPurchasedSignal {};

struct FactionAutoFarmResultSignal {
    Ptr<ParsedRewardToken> Reward;
};
/// Fired when the reply to a farm request contains no rewards.
struct FactionAutoFarmErrorSignal {};

/// Fired when the player has selected a stage on the map.
struct FactionStageProgressionSignal {
    std::string LastUnlockedStageId;
};

}  // namespace Diza
