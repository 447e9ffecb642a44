#pragma once
#include "base/Ptr.h"
#include <vector>

namespace Diza {

struct ParsedEventlogItem;

/// Fired when a state diff has replaced the event log.
struct EventlogUserStateUpdatedSignal {
    std::vector<Ptr<ParsedEventlogItem>> ParsedEventlogItems;
};

/// Fired when the rows of the event log were rebuilt.
struct EventlogUpdatedSignal {};

/// Fired when the player has seen a row.
struct EventLogSeenSignal {};

/// Fired when a stronghold's series has restarted. The id is empty when the stronghold isn't known.
struct RefreshStrongholdSignal {
    std::string ShireId;
};

}  // namespace Diza
