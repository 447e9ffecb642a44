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

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedIngameEventsData>();
