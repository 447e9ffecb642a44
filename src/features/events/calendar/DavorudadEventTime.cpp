#include "features/events/calendar/DavorudadEventTime.h"

#include "foundation/time/DizaTime.h"
#include "model/config/lotteryRecords.h"

namespace Diza {
namespace {

constexpr int EndWarningSeconds = 12 * 3600;

int EventStartOf(const ParsedWheelEvent& event) {
    const DateTime start = DizaTime::UtcFromIso8601String(event.startTime);
    if (start == DateTime()) throw GameError("\"" + event.startTime + "\" is no start time");
    return DizaTime::ConvertToUnixTimestamp(start);
}

}  // namespace

DavorudadEventTime::DavorudadEventTime(const ParsedWheelEvent& event)
    : EventStart(EventStartOf(event)),
      EventEnd(EventStart + DizaTime::ConvertFormattedTimeStringToSeconds(event.duration)),
      EventAnnouncementStart(EventStart - DizaTime::ConvertFormattedTimeStringToSeconds(event.announceDuration)),
      EventEndWarning(EventEnd - EndWarningSeconds) {}

DavorudadEventStatus DavorudadEventTime::CalculateEventStatus(int now) const {
    if (now >= EventEnd) return DavorudadEventStatus::Ended;
    if (now >= EventStart) return DavorudadEventStatus::Active;
    return now >= EventAnnouncementStart ? DavorudadEventStatus::Announcement : DavorudadEventStatus::PreAnnouncement;
}

}  // namespace Diza
