/*
 * Callbacks are scheduled against the game's time and fire from Tick(), which the tests call by
 * hand after moving a clock. Each callback appends its name to a shared string, and After()
 * returns and empties that string, so an expectation shows both what fired in one tick and in
 * which order. Steps of 0.06 s appear throughout because the scheduler pauses for 0.05 s after it
 * has worked.
 */
#include "foundation/time/TaskScheduler.h"

#include "base/Guard.h"
#include "foundation/Fixture.h"
#include "foundation/time/DizaTime.h"
#include "support/SteppedEngine.h"

namespace Diza {
namespace {

class TaskSchedulerTest : public FoundationTest {
protected:
    TaskSchedulerTest() { scheduler.Initialize(); }

    /// Lets time pass, and returns what fires in a single tick afterwards.
    std::string After(double seconds) {
        clock.Pass(seconds);
        scheduler.Tick();
        return std::exchange(fired, {});
    }
    // The name is moved into the callback, which can therefore outlive the call; it also holds
    // this, so it must not run after the fixture is gone.
    auto Note(std::string name) {
        return [this, name = std::move(name)] { fired += name; };
    }
    // Includes the server's offset and the fraction of the second, as the start times given to the
    // scheduler need it.
    double Now() const { return DizaTime::UtcNowUnixFractionalSeconds(); }

    TaskScheduler scheduler{clock};
    std::string fired;
};

TEST_F(TaskSchedulerTest, FiresOnceWhenTheDurationHasPassed) {
    scheduler.ScheduleEvent(2, Note("a"));
    EXPECT_EQ(After(1.9), "");
    // 1.9 + 0.1 reaches the duration of 2 exactly, and that already counts as passed.
    EXPECT_EQ(After(0.1), "a");
    EXPECT_EQ(After(10), "");
}

TEST_F(TaskSchedulerTest, StartsAtAnyMoment) {
    clock.utc = DateTime(2019, 3, 1, 9, 0, 0, 700);
    scheduler.ScheduleEvent(0, Note("past "), Now() - 100);
    // The clock stands at 0.7 of a second, so this start is 4.3 s away: the ticks below come at
    // 0.06, 0.96, 1.02, 4.22 and 4.32 s, and only the last is late enough.
    scheduler.ScheduleEvent(0, Note("later "), std::floor(Now()) + 5);
    scheduler.ScheduleEvent(1, Note("this second "), std::floor(Now()));  // means now, not the beginning of this second
    scheduler.ScheduleEvent(-3, Note("negative "));
    EXPECT_EQ(After(0.06), "past negative ");
    EXPECT_EQ(After(0.9), "");
    // Due 1 s after the call. Counted from the beginning of the second it would have been due
    // after 0.3 s and fired in the tick before.
    EXPECT_EQ(After(0.06), "this second ");
    EXPECT_EQ(After(3.2), "");
    EXPECT_EQ(After(0.1), "later ");
}

TEST_F(TaskSchedulerTest, WorksAtMostEveryTwentiethOfASecond) {
    EXPECT_EQ(After(5), "");
    scheduler.ScheduleEvent(0, Note("a"));
    EXPECT_EQ(After(0), "a");  // fires at once, even after a time without events
    scheduler.ScheduleEvent(0, Note("b"));
    // Only 0.04 s have passed since "a" fired, less than the pause of 0.05 s; the next tick comes
    // after 0.06 s.
    EXPECT_EQ(After(0.04), "");
    EXPECT_EQ(After(0.02), "b");
}

TEST_F(TaskSchedulerTest, RepeatsOncePerTickUntilItHasCaughtUp) {
    scheduler.ScheduleRecurringEvent(1, Note("a"), "id");
    EXPECT_EQ(After(0.9), "");
    EXPECT_EQ(After(0.1), "a");
    // It is 3.5 s now, and the repetitions for 2 s and 3 s are both late. One fires here and one
    // in the next tick; then nothing is due before 4 s.
    EXPECT_EQ(After(2.5), "a");  // two periods have passed
    EXPECT_EQ(After(0.06), "a");
    EXPECT_EQ(After(0.06), "");
    scheduler.UnScheduleEvent("id");
    EXPECT_EQ(After(5), "");
}

TEST_F(TaskSchedulerTest, FollowsTheGameClockWhenItJumps) {
    scheduler.ScheduleEvent(3000, Note("a"));
    scheduler.ScheduleRecurringEvent(3000, Note("b"));
    // The jump of 7200 s passes the single event once and the recurring one twice, at 3000 and
    // 6000 s. The next repetition is due at 9000 s.
    DizaTime::SetServerUTCNow(DizaTime::UtcNowUnix() + 7200);
    EXPECT_EQ(After(0.06), "ab");
    EXPECT_EQ(After(0.06), "b");
    EXPECT_EQ(After(0.06), "");
}

TEST_F(TaskSchedulerTest, CallbacksMayChangeTheSchedule) {
    scheduler.ScheduleEvent(1, [this] {
        fired += "first ";
        scheduler.UnScheduleEvent("second");
        scheduler.ScheduleEvent(-5, Note("new "));  // already due, so it fires in the next tick
    });
    scheduler.ScheduleEvent(0.5f, Note("second "), 0, "second");
    scheduler.ScheduleEvent(0.2f, Note("third "));
    // All three are due in this tick and run in the order in which they were scheduled, not by due
    // time. That lets the first remove "second" before its turn.
    EXPECT_EQ(After(1), "first third ");
    EXPECT_EQ(After(0.06), "new ");

    scheduler.ScheduleEvent(0, [this] { scheduler.Clear(); });
    scheduler.ScheduleEvent(0, Note("cleared "));
    // Clear() also drops events that are due in the tick that is running, so "cleared" never gets
    // its turn.
    EXPECT_EQ(After(1), "");
    EXPECT_EQ(After(1), "");
}

TEST_F(TaskSchedulerTest, AFailingEventStaysDueAndTheOthersFire) {
    SteppedEngine engine;
    engine.Expect("no merchant");
    // One report for each of the two ticks in which the event fails.
    engine.Expect("no merchant");
    bool fails = true;
    scheduler.ScheduleEvent(1, Note("a"));
    scheduler.ScheduleEvent(1, [&] {
        if (fails) throw GameError("no merchant");
        fired += "b";
    });
    scheduler.ScheduleEvent(1, Note("c"));
    EXPECT_EQ(After(1), "ac");
    EXPECT_EQ(After(0.06), "");
    fails = false;
    EXPECT_EQ(After(0.06), "b");
    EXPECT_EQ(After(0.06), "");
}

TEST_F(TaskSchedulerTest, KnowsItsEventsById) {
    const auto task = [this](const std::string& taskID) { fired += taskID; };
    scheduler.ScheduleUniqueEvent(1, Note("first"), 0, "id");
    scheduler.ScheduleUniqueEvent(0, Note("second"), 0, "id");
    // A callback that takes a string receives the task id given here. This id is separate from the
    // event id that ScheduleUniqueEvent() compares, so looking for "id" below finds nothing.
    scheduler.ScheduleEvent(2, task, "task");
    EXPECT_TRUE(scheduler.IsScheduledWithId("task"));
    EXPECT_FALSE(scheduler.IsScheduledWithId("id"));
    EXPECT_TRUE(scheduler.IsScheduledWithId("")) << "plain events have an empty task id";
    EXPECT_EQ(After(1), "first");
    EXPECT_EQ(After(1), "task");

    scheduler.ScheduleRecurringEvent(1, task, "again");
    scheduler.ScheduleUniqueEvent(0, Note("never"));  // ignored, because there is already an event without an id
    // "again" is only a task id and the event id is empty, so the empty id removes the recurring
    // event.
    scheduler.UnScheduleEvent("");
    EXPECT_EQ(After(5), "");
}

TEST_F(TaskSchedulerTest, AGuardedCallbackEndsWithItsOwner) {
    auto owner = std::make_unique<Object>();
    // The guard ties the callback to the life of the owner, so the second event comes due without
    // running once the owner is gone.
    scheduler.ScheduleEvent(1, Guard(owner.get(), Note("a")));
    scheduler.ScheduleEvent(2, Guard(owner.get(), Note("b")));
    EXPECT_EQ(After(1), "a");
    owner.reset();
    EXPECT_EQ(After(1), "");
}

}  // namespace
}  // namespace Diza
