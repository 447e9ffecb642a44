#include "features/events/calendar/EventService.h"

#include "engine/container/SignalBus.h"
#include "features/worldmap/view/ShireView.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/worldMapSignals.h"
#include "model/GameModel.h"
#include "model/conditions/BaseCondition.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedEvent.h"
#include "model/config/lotteryRecords.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/map/Shire.h"
#include "model/signals/eventSignals.h"
#include <climits>

namespace Diza {

EventService::EventService(ITaskScheduler& taskScheduler, engine::SignalBus& signalBus,
                           ICrashlyticsService& crashlytics, GameModel& gameModel)
    : _taskScheduler(taskScheduler),
      _signalBus(signalBus),
      _crashlytics(crashlytics),
      _gameModel(gameModel),
      _configurationsLoaded(
          signalBus.Subscribe<EventConfigurationsLoadedSignal>(this, &EventService::OnConfigurationsLoaded)),
      _beforeShiresViewUpdate(
          signalBus.Subscribe<BeforeShiresViewUpdateSignal>(this, &EventService::OnBeforeShiresViewUpdate)) {}

void EventService::Dispose() {
    _configurationsLoaded.End();
    _beforeShiresViewUpdate.End();
}

// Filling the calendar

std::optional<DavorudadEventTime> EventService::ReadTimes(const ParsedWheelEvent& event) const {
    try {
        return DavorudadEventTime(event);
    } catch (const GameError& error) {
        _crashlytics.RecordException("[EventService]", Format("The event {0} is left out", {event.id}), &error);
        return std::nullopt;
    }
}

bool EventService::IsAnnouncedOrRunning(const ParsedWheelEvent& event) const {
    const auto time = ReadTimes(event);
    const int now = DizaTime::UtcNowUnix();
    return time && (time->IsAnnouncementActive(now) || time->IsEventActive(now));
}

Ptr<ParsedEvent> EventService::GetScheduledEvents() const {
    const ParsedConfigFile& config = *_gameModel.Config().ConfigFile();
    const auto scheduled = Make<ParsedEvent>();
    for (const Ptr<ParsedWheelEvent>& event : config.events->wheelConfigs) {
        bool isDue = config.event_reoccurrence.IsEmpty() || IsAnnouncedOrRunning(*event);
        for (const auto& occurrence : config.event_reoccurrence.Get(event->id)) {
            if (isDue) break;
            event->startTime = occurrence->start;
            isDue = IsAnnouncedOrRunning(*event);
        }
        if (isDue) scheduled->wheelConfigs.push_back(event);
    }
    return scheduled;
}

void EventService::OnConfigurationsLoaded(const EventConfigurationsLoadedSignal& signal) {
    if (signal.Event)
        for (const Ptr<ParsedWheelEvent>& event : signal.Event->wheelConfigs)
            if (const auto time =
                    (_events.Has(event->id) && !HasEventEnded(event->id)) ? std::nullopt : ReadTimes(*event))
                _events.Set(event->id, {event, *time});
    for (const DavorudadEventType type : _events.Keys()) ScheduleEventTask(type, GetEventStatus(type));
    _signalBus.TryFire(EventsUpdatedSignal{});
}

template <class Signal>
void EventService::ScheduleSignal(DavorudadEventType type, DavorudadEventStatus status, int time) {
    _taskScheduler.ScheduleUniqueEvent(0, Guard(this, [this, type] { _signalBus.TryFire(Signal{type}); }), time,
                                       Format("event_{0}_status_{1}", {type, status}));
}

void EventService::ScheduleEventTask(DavorudadEventType type, DavorudadEventStatus status) {
    switch (status) {
    case DavorudadEventStatus::PreAnnouncement:
        return ScheduleSignal<EventAnnouncementStartSignal>(type, status, GetEventAnnouncementStartTime(type));
    case DavorudadEventStatus::Announcement:
        return ScheduleSignal<EventStartSignal>(type, status, GetEventStartTime(type));
    case DavorudadEventStatus::Active:
        return ScheduleSignal<EventEndSignal>(type, status, GetEventEndTime(type));
    case DavorudadEventStatus::Ended:
        return;
    }
}

void EventService::OnBeforeShiresViewUpdate(const BeforeShiresViewUpdateSignal& signal) {
    for (const Ptr<ShireView>& view : signal.ShireViews) {
        const Ptr<Shire>& shire = view->shire;
        if (!shire || !DavorudadEventTypeExtensions::IsEventShire(shire->Id)) continue;
        shire->Reachable = shire->Unlocked =
            IsEventRunningAndAccessible(DavorudadEventTypeExtensions::GetEventType(shire->Id));
    }
}

// Phases

Ptr<ParsedWheelEvent> EventService::GetParsedWheelEvent(DavorudadEventType type) const {
    const Entry* event = _events.Find(type);
    return event ? event->record : nullptr;
}

DavorudadEventStatus EventService::GetEventStatus(DavorudadEventType type) const {
    const Entry* event = _events.Find(type);
    return event ? event->time.CalculateEventStatus(DizaTime::UtcNowUnix()) : DavorudadEventStatus::PreAnnouncement;
}

bool EventService::IsAnnouncementRunning(DavorudadEventType type) const {
    return GetEventStatus(type) == DavorudadEventStatus::Announcement;
}

bool EventService::IsEventRunning(DavorudadEventType type) const {
    return GetEventStatus(type) == DavorudadEventStatus::Active;
}

bool EventService::HasEventEnded(DavorudadEventType type) const {
    return GetEventStatus(type) == DavorudadEventStatus::Ended;
}

bool EventService::IsEventAnnouncementRunningAndAccessible(DavorudadEventType type) const {
    return IsAnnouncementRunning(type) && GetParsedWheelEvent(type)->announceCondition->Evaluate();
}

bool EventService::IsEventRunningAndAccessible(DavorudadEventType type) const {
    return IsEventRunning(type) && GetParsedWheelEvent(type)->activeCondition->Evaluate();
}

// Times

int EventService::TimeOf(DavorudadEventType type, int DavorudadEventTime::*time, const std::string& label,
                         int unknown) const {
    if (const Entry* event = _events.Find(type)) return event->time.*time;
    _crashlytics.RecordException(
        label, Format("[EventService] {0}: Tried to retrieve time for nonexistent event {1}", {label, type}));
    return unknown;
}

int EventService::GetEventAnnouncementStartTime(DavorudadEventType type) const {
    return TimeOf(type, &DavorudadEventTime::EventAnnouncementStart, "EventAnnouncementStartTime", INT_MAX);
}

int EventService::GetEventStartTime(DavorudadEventType type) const {
    return TimeOf(type, &DavorudadEventTime::EventStart, "EventAnnouncementEndTime", INT_MAX);
}

int EventService::GetEventEndWarningTime(DavorudadEventType type) const {
    return TimeOf(type, &DavorudadEventTime::EventEndWarning, "EventEndWarningTime", INT_MAX);
}

int EventService::GetEventEndTime(DavorudadEventType type) const {
    return TimeOf(type, &DavorudadEventTime::EventEnd, "EventEndTime", INT_MIN);
}

// Days

int EventService::Entry::DayCount() const { return std::max(static_cast<int>(record->sections.size()), 1); }
int EventService::Entry::DayLength() const { return std::max((time.EventEnd - time.EventStart) / DayCount(), 1); }

int EventService::Entry::Today() const {
    return std::min((DizaTime::UtcNowUnix() - time.EventStart) / DayLength(), DayCount() - 1);
}

int EventService::GetNextEventDayStartsAt(DavorudadEventType type) const {
    const Entry* event = _events.Find(type);
    if (!event || event->Today() == event->DayCount() - 1) return GetEventEndTime(type);
    return event->time.EventStart + event->DayLength() * (event->Today() + 1);
}

bool EventService::IsEventSellActive(DavorudadEventType type) const {
    if (!IsEventRunningAndAccessible(type)) return false;
    const Entry& event = _events.At(type);
    return !event.record->sections.empty() && event.record->sections.at(event.Today())->hasSaleActive;
}

int EventService::GetSellEndTime(DavorudadEventType type) const {
    return IsEventSellActive(type) ? GetNextEventDayStartsAt(type) : 0;
}

}  // namespace Diza
