#pragma once
#include "base/fields.h"

namespace Diza {

struct EventParsedData;

/// The player's progress in the live event that is running.
struct ParsedIngameEventsData {
    Ptr<EventParsedData> wheelOfFortune;

    FIELDS(wheelOfFortune)
};

}  // namespace Diza
