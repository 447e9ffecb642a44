#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedWheelEvent;

/// The live events of the configuration.
struct ParsedEvent {
    std::vector<Ptr<ParsedWheelEvent>> wheelConfigs;

    FIELDS(wheelConfigs)
};

/// A later occurrence of a live event.
struct ParsedEventReoccurrence {
    std::string start;  // ISO 8601, UTC
    std::string name;

    FIELDS(start, name)

    DateTime GetStartDate() const;
};

}  // namespace Diza
