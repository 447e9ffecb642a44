#pragma once
#include "model/config/DavorudadEventType.h"

namespace Diza {

/// A service that belongs to one live event.
class IEventType {
public:
    virtual ~IEventType() = default;
    virtual DavorudadEventType EventType() const = 0;
};

/// Knows the shire on which an event takes place.
class IEventShireId {
public:
    virtual ~IEventShireId() = default;
    virtual std::string EventShireId() const = 0;
};

}  // namespace Diza
