#pragma once
#include "base/Ptr.h"
#include <vector>

namespace Diza {

struct ParsedEventlogItem;

/// A state diff has replaced the event log.
struct EventlogUserStateUpdatedSignal {
    std::vector<Ptr<ParsedEventlogItem>> ParsedEventlogItems;
};

}  // namespace Diza
