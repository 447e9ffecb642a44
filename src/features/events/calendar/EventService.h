#pragma once
#include "base/Event.h"
#include "base/OrderedMap.h"
#include "engine/container/lifecycle.h"
#include "features/events/calendar/DavorudadEventTime.h"
#include "model/map/IEventService.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class ICrashlyticsService;
class ITaskScheduler;
struct BeforeShiresViewUpdateSignal;
struct EventConfigurationsLoadedSignal;

/// The calendar of live events. A later configuration changes an event's times only once the event has ended.
class EventService final : public base::Object, public IEventService, public engine::IDisposable {
public:
    EventService(ITaskScheduler& taskScheduler, engine::SignalBus& signalBus, ICrashlyticsService& crashlytics,
                 GameModel& gameModel);
    void Dispose() override;

    bool IsEventRunning(DavorudadEventType type) const override;
    bool HasEventEnded(DavorudadEventType type) const override;
    bool IsEventRunningAndAccessible(DavorudadEventType type) const override;
    bool IsAnnouncementRunning(DavorudadEventType type) const override;
    bool IsEventAnnouncementRunningAndAccessible(DavorudadEventType type) const override;
    void ScheduleEventTask(DavorudadEventType type, DavorudadEventStatus status) override;

    int GetEventEndTime(DavorudadEventType type) const override;
    int GetEventStartTime(DavorudadEventType type) const override;
    int GetNextEventDayStartsAt(DavorudadEventType type) const override;
    int GetEventAnnouncementStartTime(DavorudadEventType type) const override;
    Ptr<ParsedWheelEvent> GetParsedWheelEvent(DavorudadEventType type) const override;
    bool IsEventSellActive(DavorudadEventType type) const override;
    int GetSellEndTime(DavorudadEventType type) const override;
    DavorudadEventStatus GetEventStatus(DavorudadEventType type) const override;
    int GetEventEndWarningTime(DavorudadEventType type) const override;

    Ptr<ParsedEvent> GetScheduledEvents() const override;

private:
    /// An event has one day for each of its sections. The last day also gets the seconds that are left over.
    struct Entry {
        Ptr<ParsedWheelEvent> record;
        DavorudadEventTime time;

        int DayCount() const;
        int DayLength() const;
        int Today() const;
    };

    void OnConfigurationsLoaded(const EventConfigurationsLoadedSignal& signal);
    void OnBeforeShiresViewUpdate(const BeforeShiresViewUpdateSignal& signal);

    template <class Signal>
    void ScheduleSignal(DavorudadEventType type, DavorudadEventStatus status, int time);
    /// Returns nothing, and reports the event, when its times can't be read.
    std::optional<DavorudadEventTime> ReadTimes(const ParsedWheelEvent& event) const;
    bool IsAnnouncedOrRunning(const ParsedWheelEvent& event) const;
    int TimeOf(DavorudadEventType type, int DavorudadEventTime::*time, const std::string& label, int unknown) const;

    ITaskScheduler& _taskScheduler;
    engine::SignalBus& _signalBus;
    ICrashlyticsService& _crashlytics;
    GameModel& _gameModel;
    OrderedMap<DavorudadEventType, Entry> _events;
    Subscription _configurationsLoaded;
    Subscription _beforeShiresViewUpdate;
};

}  // namespace Diza
