#pragma once
#include "features/worldmap/events/DavorudadEventType.h"

namespace Diza {

/// A service that belongs to one live event.
class IEventType {
public:
    virtual ~IEventType() = default;
    virtual DavorudadEventType EventType() const = 0;
};

}  // namespace Diza
