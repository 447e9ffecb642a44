#include "features/notifications/notificationSchedulers.h"
#include "foundation/Foundation.h"
#include "frame/features/IFeatureController.h"
#include "meta/contracts/FactionEnergyData.h"
#include "model/config/lotteryRecords.h"
#include "model/map/IEventService.h"
#include "support/SteppedEngine.h"

namespace Diza {

namespace {

struct Reminders final : NotificationStrategy {
    void ScheduleLocalNotification(NotificationSource, NotificationChannelType, const std::string& title,
                                   const std::string&, int64_t delay) override {
        lines += ReplaceAll(title, "dazerud_event_local_notification_", "") + " in " + std::to_string(delay);
    }
    std::string lines;
};

struct EventGate final : Object, IFeatureController {
    void LoadGlobalUnlocks(const std::vector<std::string>&) override {}
    bool IsFeatureUnlocked(FeatureType) const override { return isOpen; }
    DateTime GetUnlockTime(FeatureType) const override { return {}; }
    bool isOpen = false;
};

/// An event with an announcement 100 seconds before its start, and a warning 5 seconds before its end.
struct OneEvent final : Object, IEventService {
    using Type = DavorudadEventType;
    Ptr<ParsedWheelEvent> GetParsedWheelEvent(Type type) const override {
        return type == Type::dazerudEvent19 ? wheel : nullptr;
    }
    int GetEventAnnouncementStartTime(Type) const override { return start - 100; }
    int GetEventStartTime(Type) const override { return start; }
    int GetEventEndTime(Type) const override { return end; }
    int GetEventEndWarningTime(Type) const override { return end - 5; }
    bool IsAnnouncementRunning(Type) const override { return now >= start - 100 && now < start; }
    bool IsEventRunningAndAccessible(Type) const override { return now >= start && now < end; }

    bool IsEventRunning(Type) const override { throw GameError("not asked"); }
    bool HasEventEnded(Type) const override { throw GameError("not asked"); }
    bool IsEventAnnouncementRunningAndAccessible(Type) const override { throw GameError("not asked"); }
    void ScheduleEventTask(Type, DavorudadEventStatus) override { throw GameError("not asked"); }
    int GetNextEventDayStartsAt(Type) const override { throw GameError("not asked"); }
    bool IsEventSellActive(Type) const override { throw GameError("not asked"); }
    int GetSellEndTime(Type) const override { throw GameError("not asked"); }
    DavorudadEventStatus GetEventStatus(Type) const override { throw GameError("not asked"); }
    Ptr<ParsedEvent> GetScheduledEvents() const override { throw GameError("not asked"); }

    Ptr<ParsedWheelEvent> wheel;
    int now = DizaTime::UtcNowUnix(), start = 0, end = 0;
};

TEST(Reminders, OfAnEventFollowItsPhaseOnceEventsAreUnlocked) {
    const Foundation foundation;
    SteppedEngine engine;
    OneEvent event;
    EventGate gate;
    engine::Container services;
    services.Bind<IEventService>().FromInstance(event);
    services.Bind<IFeatureController>().FromInstance(gate);
    const auto scheduler = services.Create<EventsNotification>();

    const struct {
        bool isUnlocked;
        int startsIn, length, sections;  // startsIn below 0: there is no wheel event
        const char* expected;
    } cases[] = {
        {false, 150, 300, 3, ""},
        {true, 150, 300, 3, "pre_eventstart_title in 50"},
        {true, 40, 300, 3, "eventstart_title in 40"},
        {true, -130, 300, 3, "daily_doubloon_title in 70"},
        {true, -230, 300, 3, "eventend_title in 65"},
        {true, -297, 300, 3, ""},  // the warning is over
        {true, -300, 300, 3, ""},
        {true, -130, 300, -1, ""},
        {true, -130, 300, 0, ""},
        {true, -1, 2, 3, ""},
    };
    for (const auto& row : cases) {
        gate.isOpen = row.isUnlocked;
        event.start = event.now + row.startsIn;
        event.end = event.start + row.length;
        event.wheel = row.sections < 0 ? nullptr : Make<ParsedWheelEvent>();
        if (event.wheel) event.wheel->sections.resize(row.sections);
        Reminders reminders;
        scheduler->ScheduleNotifications(reminders);
        EXPECT_EQ(reminders.lines, row.expected) << row.startsIn << " " << row.sections;
    }
}

TEST(Reminders, OfFullEnergyComeOnlyWhileItGrows) {
    const Foundation foundation;
    SteppedEngine engine;
    const int settled = DizaTime::UtcNowUnix() - 10;
    const std::pair<FactionEnergyData, const char*> cases[] = {
        {{{4, settled, 60, 2, 10}}, "faction_energy_full_notification_title in 170"},
        {{{4, settled - 120, 60, 2, 10}}, "faction_energy_full_notification_title in 50"},
        {{{10, settled, 60, 2, 10}}, ""},
        {{{4, settled, 0, 2, 10}}, ""},
        {{{4, settled, 60, 0, 10}}, ""},
    };
    for (const auto& [energy, expected] : cases) {
        Reminders reminders;
        FactionsNotification::ScheduleEnergyFull(reminders, energy);
        EXPECT_EQ(reminders.lines, expected);
    }
}

}  // namespace

}  // namespace Diza
