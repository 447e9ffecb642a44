#include "engine/container/SignalBus.h"
#include "features/events/calendar/EventService.h"
#include "features/worldmap/MapGame.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/crash/ICrashlyticsService.h"
#include "model/conditions/conditions.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedEvent.h"
#include "model/config/lotteryRecords.h"
#include "model/signals/eventSignals.h"

namespace Diza {
namespace {

constexpr int CalendarDay = 86400;
constexpr int CalendarStart = 2051222400;
constexpr auto Urns = DavorudadEventType::zerudEvent20;

/// A calendar with a week of the urn event, which starts in 2035 and has a sale on the fourth day.
class LiveEvents : public testing::Test {
protected:
    LiveEvents() {
        week->id = Urns;
        week->startTime = "2035-01-01T00:00:00.000Z";
        week->duration = "7 days";
        week->announceDuration = "2 days";
        week->activeCondition = week->announceCondition = Make<AndConditionCombinator>();
        for (int day = 0; day < 7; ++day)
            week->sections.push_back(Make<ParsedSection>(ParsedSection{day == 3, nullptr}));
        config.events = Make<ParsedEvent>(ParsedEvent{{week}});
        config.event_reoccurrence.Clear();
        bus.Declare<EventConfigurationsLoadedSignal>();
    }
    void LoadAt(int now) {
        DizaTime::SetServerUTCNow(now);
        bus.Fire(EventConfigurationsLoadedSignal{calendar.GetScheduledEvents()});
    }

    MapGame game{"map"};
    engine::SignalBus bus;
    ParsedConfigFile& config = *game.Get<GameModel>().Config().ConfigFile();
    Ptr<ParsedWheelEvent> week = Make<ParsedWheelEvent>();
    EventService calendar{game.Get<ITaskScheduler>(), bus, game.Get<ICrashlyticsService>(), game.Get<GameModel>()};
};

TEST_F(LiveEvents, EachBoundBelongsToTheLaterPhase) {
    using enum DavorudadEventStatus;
    const DavorudadEventTime time(*week);
    const std::pair<int, DavorudadEventStatus> cases[] = {
        {-2 * CalendarDay - 1, PreAnnouncement}, {-2 * CalendarDay, Announcement}, {-1, Announcement}, {0, Active},
        {7 * CalendarDay - 1, Active},           {7 * CalendarDay, Ended}};
    for (const auto& [since, status] : cases)
        EXPECT_EQ(time.CalculateEventStatus(CalendarStart + since), status) << since;
    EXPECT_EQ(time.EventEndWarning, CalendarStart + 7 * CalendarDay - 12 * 3600);
}

TEST_F(LiveEvents, ASaleLastsForItsDayAndForThoseWhoMayTakePart) {
    LoadAt(CalendarStart + 3 * CalendarDay + 1);
    EXPECT_EQ(calendar.GetSellEndTime(Urns), CalendarStart + 4 * CalendarDay);
    week->activeCondition = Make<OrConditionCombinator>();
    EXPECT_TRUE(calendar.IsEventRunning(Urns));
    EXPECT_EQ(calendar.GetSellEndTime(Urns), 0);
}

TEST_F(LiveEvents, TheLastDayTakesTheSecondsThatAreLeftOver) {
    week->duration = "76 seconds";
    LoadAt(CalendarStart + 72);
    EXPECT_FALSE(calendar.IsEventSellActive(Urns));
    EXPECT_EQ(calendar.GetNextEventDayStartsAt(Urns), CalendarStart + 76);
}

TEST_F(LiveEvents, WithReoccurrencesOnlyWhatIsAnnouncedOrRunningIsKnown) {
    for (const char* start : {"2035-02-01T00:00:00.000Z", "2035-03-01T00:00:00.000Z"})
        config.event_reoccurrence[Urns].push_back(Make<ParsedEventReoccurrence>(ParsedEventReoccurrence{start, ""}));
    LoadAt(CalendarStart + 20 * CalendarDay);
    EXPECT_FALSE(calendar.GetParsedWheelEvent(Urns));
    LoadAt(CalendarStart + 60 * CalendarDay);
    EXPECT_EQ(calendar.GetEventStartTime(Urns), CalendarStart + 59 * CalendarDay);
}

TEST_F(LiveEvents, TheNextPhaseIsSignalledOnceHoweverOftenTheConfigurationIsLoaded) {
    struct Listener : base::Object {
        void OnStart() { ++starts; }
        int starts = 0;
    } listener;
    bus.Declare<EventStartSignal>();
    bus.Subscribe<EventStartSignal>(&listener, &Listener::OnStart);
    game.Get<ITaskScheduler>().Clear();
    // The game asks its server on the new day, and takes over its time.
    game.Play("clock " + std::to_string(CalendarStart - 3 - DizaTime::UtcNowUnix()));
    LoadAt(CalendarStart - 3);
    LoadAt(CalendarStart - 3);
    game.Play("step 1");
    EXPECT_EQ(listener.starts, 0);
    game.Play("step 4");
    EXPECT_EQ(listener.starts, 1);
}

}  // namespace
}  // namespace Diza
