#pragma once
#include "base/Ptr.h"
#include <vector>

namespace Diza {

struct ParsedEventlogItem;

/// A state diff has replaced the event log.
struct EventlogUserStateUpdatedSignal {
    std::vector<Ptr<ParsedEventlogItem>> ParsedEventlogItems;
};

/// The rows of the event log were made anew.
struct EventlogUpdatedSignal {};

/// The player has looked at a row.
struct EventLogSeenSignal {};

/// A stronghold's series has begun anew. The id is empty when the stronghold isn't known.
struct RefreshStrongholdSignal {
    std::string ShireId;
};

}  // namespace Diza
