#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedMissionConfig;

/// The player's part in the raid of their alliance. In a state diff, what is absent stays as it is.
struct ParsedStateAllianceRaid {
    Ptr<ParsedMissionConfig> mission;
    std::optional<bool> canCollectReward;
    std::optional<std::string> unlockedRaidUuid;
    std::optional<std::string> unlockedRaidAllianceId;

    FIELDS(mission, canCollectReward, unlockedRaidUuid, unlockedRaidAllianceId)
};

}  // namespace Diza
