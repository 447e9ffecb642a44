#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedMissionConfig;

/// The player's part in the raid of their alliance. A state diff contains only the fields that change.
struct ParsedStateAllianceRaid {
    Ptr<ParsedMissionConfig> mission;
    std::optional<bool> canCollectReward;
    std::optional<std::string> unlockedRaidUuid;
    std::optional<std::string> unlockedRaidAllianceId;

    FIELDS(mission, canCollectReward, unlockedRaidUuid, unlockedRaidAllianceId)
};

}  // namespace Diza
