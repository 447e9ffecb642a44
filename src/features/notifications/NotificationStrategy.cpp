#include "features/notifications/NotificationStrategy.h"

#include "base/text.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

void NotificationStrategy::ScheduleAt(int64_t time, const NotificationKind& kind, const std::string& subject) {
    if (time <= DizaTime::UtcNowUnix()) return;
    const auto [known, isFirst] = _dates.try_emplace(kind.source, time);
    if (!isFirst && known->second <= time) return;
    known->second = time;
    ScheduleLocalNotification(kind.source, kind.channel, StringUtils::GetLocalizedStringWithFormat(kind.title, subject),
                              StringUtils::GetLocalizedStringWithFormat(kind.message, subject),
                              time - DizaTime::UtcNowUnix());
}

void NotificationStrategyAndroid::ScheduleLocalNotification(NotificationSource source, NotificationChannelType channel,
                                                            const std::string& title, const std::string& message,
                                                            int64_t delay) {
    _service.Schedule(delay, title, message, static_cast<int>(source), ToLower(NameOf(channel)));
}

}  // namespace Diza
