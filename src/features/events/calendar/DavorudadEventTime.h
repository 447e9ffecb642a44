#pragma once
#include "model/config/DavorudadEventType.h"

namespace Diza {

struct ParsedWheelEvent;

/// The times of one live event, in Unix seconds. The second at which two phases meet belongs to the later one.
struct DavorudadEventTime {
    /// A start or a duration that can't be read is an error.
    explicit DavorudadEventTime(const ParsedWheelEvent& event);

    int EventStart;
    int EventEnd;
    int EventAnnouncementStart;
    int EventEndWarning;

    DavorudadEventStatus CalculateEventStatus(int now) const;
    bool IsEventActive(int now) const { return CalculateEventStatus(now) == DavorudadEventStatus::Active; }
    bool IsAnnouncementActive(int now) const { return CalculateEventStatus(now) == DavorudadEventStatus::Announcement; }
    bool HasEventEnded(int now) const { return CalculateEventStatus(now) == DavorudadEventStatus::Ended; }
};

}  // namespace Diza
