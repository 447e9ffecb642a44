#pragma once
#include "base/Ptr.h"
#include <string>

namespace Diza {

struct ParsedRewardToken;

/// A state diff has brought the first active faction, or another one. The rest of the diff is still being applied.
struct ActiveFactionChangedSignal {};

struct FactionRefetchedSignal {};
struct FactionEnergyPurchasedSignal {};

struct FactionAutoFarmResultSignal {
    Ptr<ParsedRewardToken> Reward;
};
/// The reply to a farm request has brought no rewards.
struct FactionAutoFarmErrorSignal {};

/// The player has selected a stage on the map.
struct FactionStageProgressionSignal {
    std::string LastUnlockedStageId;
};

}  // namespace Diza
