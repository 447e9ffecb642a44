#pragma once
#include "base/Ptr.h"
#include "model/config/DavorudadEventType.h"

namespace Diza {

struct ParsedEvent;
struct ParsedWheelEvent;

/// Knows the live events and their phases. Times are Unix seconds. An unknown event is neither running nor ended.
class IEventService {
public:
    virtual ~IEventService() = default;

    virtual bool IsEventRunning(DavorudadEventType type) const = 0;
    virtual bool HasEventEnded(DavorudadEventType type) const = 0;
    virtual bool IsEventRunningAndAccessible(DavorudadEventType type) const = 0;
    virtual bool IsAnnouncementRunning(DavorudadEventType type) const = 0;
    virtual bool IsEventAnnouncementRunningAndAccessible(DavorudadEventType type) const = 0;
    /// Schedules the signal of the phase that follows this one.
    virtual void ScheduleEventTask(DavorudadEventType type, DavorudadEventStatus status) = 0;

    virtual int GetEventEndTime(DavorudadEventType type) const = 0;
    virtual int GetEventStartTime(DavorudadEventType type) const = 0;
    virtual int GetNextEventDayStartsAt(DavorudadEventType type) const = 0;
    virtual int GetEventAnnouncementStartTime(DavorudadEventType type) const = 0;
    /// Returns null for an unknown event.
    virtual Ptr<ParsedWheelEvent> GetParsedWheelEvent(DavorudadEventType type) const = 0;
    virtual bool IsEventSellActive(DavorudadEventType type) const = 0;
    /// Returns 0 when there is no sale.
    virtual int GetSellEndTime(DavorudadEventType type) const = 0;
    virtual DavorudadEventStatus GetEventStatus(DavorudadEventType type) const = 0;
    virtual int GetEventEndWarningTime(DavorudadEventType type) const = 0;

    /// The events of the configuration, each at its current or next occurrence.
    virtual Ptr<ParsedEvent> GetScheduledEvents() const = 0;
};

}  // namespace Diza
