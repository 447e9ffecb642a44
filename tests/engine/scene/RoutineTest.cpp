/*
 * Pins down in which frame a routine goes on after each kind of yield, and what ends it. The
 * helper coroutines record a name when they continue, mostly with the frame number; the tests
 * start them on a Host, step the engine by hand and compare the record. Recorded also empties the
 * record, so each check sees just what came after the last one.
 */
#include "engine/scene/Component.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

class Host final : public Component {
public:
    std::function<void()> onFrame = [] {};
    void OnFrame() override { onFrame(); }

    Routine StopAllFromInside() {
        co_yield NextFrame{};
        // The step that is running goes on to its next yield; only then is it not resumed.
        StopAllRoutines();
        SteppedEngine::Record("step finished");
        co_yield NextFrame{};
        SteppedEngine::Record("never");
    }
};

/// Records what happened and the current frame, such as "name 5".
void Record(const std::string& what) {
    SteppedEngine::Record(what + " " + std::to_string(Player::Clock().FrameCount()));
}

Routine Nothing() { co_return; }

Routine Frames(int count) {
    while (count-- > 0) co_yield NextFrame{};
}

/// Yields each of these values, and records the frames in which it continues.
Routine Await(std::string name, std::vector<Yield> yields) {
    // Name and yields are parameters by value, so the coroutine keeps its own copies; references
    // could dangle once the caller's temporaries are gone.
    for (const Yield& yield : yields) {
        co_yield yield;
        Record(name);
    }
}

Routine Failing() {
    co_yield NextFrame{};
    throw GameError("routine failed");
}

struct Operation final : AsyncOperation {
    bool isDone = false;
    bool IsDone() const override { return isDone; }
};

// Lives in the frame of a routine that never returns, so its destructor tells when that frame is
// destroyed.
struct Held {
    ~Held() { SteppedEngine::Record("freed"); }
};

Routine Holding() {
    const Held held;
    for (;;) co_yield NextFrame{};
}

}  // namespace

TEST(Routine, EachYieldGoesOnInItsFrame) {
    SteppedEngine engine;
    Host& host = engine.Add<Host>();
    const std::tuple<const char*, Yield, int> cases[] = {
        {"next frame", NextFrame{}, 1},
        {"an object of the caller's own", Make<YieldObject>(), 1},
        {"no seconds", Seconds{0}, 1},
        {"0.3 s are three frames of 0.1 s", Seconds{0.3}, 3},
        {"the first frame after 0.31 s", Seconds{0.31}, 4},
        {"the end of the coming frame", EndOfFrame{}, 1},
        {"a condition that holds already", WaitUntil([] { return true; }), 1},
        {"a routine that never waits costs a frame", Nothing(), 1},
        {"the same one step further in", Await("", {Nothing()}), 1},
        {"a routine that waits: in the same step", Frames(2), 2},
        {"a routine that has ended", RoutineHandle(), 1},
        {"none", Ptr<IRoutine>(), 1},
    };
    for (const auto& [name, yield, frames] : cases) {
        const int now = Player::Clock().FrameCount();
        host.StartRoutine(Await("went on", {yield}));
        engine.Step(6, 0.1);
        const std::string recorded = engine.Recorded();
        // Only the end is compared, because the nested Await with the empty name records an entry
        // of its own first.
        EXPECT_TRUE(recorded.ends_with("went on " + std::to_string(now + frames))) << name << ": " << recorded;
    }
}

TEST(Routine, StartedInFrame5AndWaitingThreeTimesItEndsInFrame8) {
    SteppedEngine engine;
    Host& host = engine.Add<Host>();
    engine.Step(4);
    RoutineHandle handle;
    host.onFrame = [&] {
        if (Player::Clock().FrameCount() != 5) return;
        // Started in frame 5, it goes on in 6, 7 and 8. So the handle still holds after frame 7
        // and is empty after frame 9.
        handle = host.StartRoutine(Await("step", {NextFrame{}, NextFrame{}, NextFrame{}}));
        EXPECT_TRUE(handle);
    };
    engine.Step(3);
    EXPECT_TRUE(handle);
    engine.Step(2);
    EXPECT_FALSE(handle);
    EXPECT_EQ(engine.Recorded(), "step 6, step 7, step 8");
    EXPECT_FALSE(host.StartRoutine(Nothing())) << "it has ended within the call";
}

TEST(Routine, TheEndOfTheFrameIsThisOneUnlessYieldedThere) {
    SteppedEngine engine;
    Host& host = engine.Add<Host>();
    host.onFrame = [&] {
        // The first yield is made during frame 1 and goes on at its end. The second is made at
        // that point, too late for the same end, and waits for that of frame 2.
        if (Player::Clock().FrameCount() == 1)
            host.StartRoutine(Await("end", {EndOfFrame{}, EndOfFrame{}, NextFrame{}}));
    };
    engine.Step(5);
    EXPECT_EQ(engine.Recorded(), "end 1, end 2, end 3");
}

TEST(Routine, ConditionsAreAskedOnceAFrame) {
    SteppedEngine engine;
    Host& host = engine.Add<Host>();
    int asked = 0;
    const auto operation = Make<Operation>();
    host.StartRoutine(Await("condition", {WaitUntil([&] { return ++asked == 3; })}));
    host.StartRoutine(Await("operation", {operation}));
    EXPECT_EQ(asked, 0);
    engine.Step(4);
    operation->isDone = true;
    engine.Step(2);
    // The condition became true at the third question and was not asked again in frames 4 to 6.
    EXPECT_EQ(asked, 3);
    EXPECT_EQ(engine.Recorded(), "condition 3, operation 5");
}

TEST(Routine, AHandleIsWaitedForUntilItsRoutineEnds) {
    SteppedEngine engine;
    Host& host = engine.Add<Host>();
    Host& other = engine.Add<Host>();
    const RoutineHandle three = other.StartRoutine(Await("other", {NextFrame{}, NextFrame{}, NextFrame{}}));
    const RoutineHandle stopped = other.StartRoutine(Frames(9));
    // Waits for the same handle twice: the first wait goes on in frame 3, in which that routine
    // ends, and the second finds it ended and costs one frame more.
    host.StartRoutine(Await("waited", {three, three}));
    // A stopped routine never lets those waiting for it go on, whether they began before the stop
    // or after it. One that failed does, as a later test shows.
    host.StartRoutine(Await("never", {stopped}));
    engine.Step();
    other.StopRoutine(stopped);
    host.StartRoutine(Await("never", {stopped}));
    engine.Step(5);
    EXPECT_EQ(engine.Recorded(), "other 1, other 2, other 3, waited 3, waited 4");
}

TEST(Routine, ItEndsWhenItsObjectSleepsOrGoesButNotWithItsComponent) {
    SteppedEngine engine;
    Host& host = engine.Add<Host>();
    host.StartRoutine(Holding());
    host.SetEnabled(false);
    engine.Step(2);
    EXPECT_EQ(engine.Recorded(), "");
    host.Object().SetActive(false);
    EXPECT_EQ(engine.Recorded(), "freed");
    EXPECT_FALSE(host.StartRoutine(Await("never", {NextFrame{}})));
    host.Object().SetActive(true);
    engine.Step(2);
    EXPECT_EQ(engine.Recorded(), "");

    const RoutineHandle handle = host.StartRoutine(Holding());
    host.Object().Destroy();
    EXPECT_EQ(engine.Recorded(), "freed");
    EXPECT_FALSE(handle);
    host.StopRoutine(handle);
    host.StopAllRoutines();
    // A routine refused here never begins its body: no Held is made, so nothing is recorded as
    // freed.
    EXPECT_FALSE(host.StartRoutine(Holding()));
    EXPECT_EQ(engine.Recorded(), "");
}

TEST(Routine, AStepThatStopsItsWholeHostFinishes) {
    SteppedEngine engine;
    Host& host = engine.Add<Host>();
    const RoutineHandle self = host.StartRoutine(host.StopAllFromInside());
    host.StartRoutine(Await("never", {NextFrame{}, NextFrame{}}));
    const Routine routine = Frames(3);
    const RoutineHandle byRoutine = engine.Add<Host>().StartRoutine(routine);
    host.StopRoutine(Ptr<IRoutine>(routine));  // another host's routine
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "step finished");
    EXPECT_FALSE(self);
    EXPECT_TRUE(byRoutine);
    engine.Step(3);
    EXPECT_EQ(engine.Recorded(), "");
}

TEST(Routine, ThoseThatWaitForEachOtherGoWithTheirHost) {
    SteppedEngine engine;
    Host& host = engine.Add<Host>();
    RoutineHandle first;
    // The handle is passed by address and read only after a frame, since `first` is not assigned
    // until StartRoutine has returned.
    const auto wait = [](RoutineHandle* other, Ptr<Operation> held) -> Routine {
        co_yield NextFrame{};
        co_yield *other;
        held->isDone = true;
    };
    const auto held = Make<Operation>();
    first = host.StartRoutine(wait(&first, held));  // a routine that waits for itself
    host.StartRoutine(wait(&first, held));
    engine.Step(3);
    host.Object().Destroy();
    EXPECT_EQ(held.Shared().use_count(), 1);
    EXPECT_FALSE(held->isDone);
}

TEST(Routine, AnErrorEndsThatRoutineOnly) {
    SteppedEngine engine;
    Host& host = engine.Add<Host>();
    const RoutineHandle failing = host.StartRoutine(Failing());
    host.StartRoutine(Await("outer", {Failing()}));
    host.StartRoutine(Await("waiting", {failing}));
    host.StartRoutine(Await("other", {NextFrame{}}));
    engine.Expect("routine failed");
    engine.Expect("routine failed");
    engine.Step(2);
    // The waiting routine was started after the outer one but goes on first, at the moment the
    // failing one ends.
    EXPECT_EQ(engine.Recorded(), "waiting 1, outer 1, other 1");
}

TEST(Routine, AnybodyMayStepIt) {
    SteppedEngine engine;
    const Routine routine = Await("step", {Seconds{5}, NextFrame{}});
    EXPECT_TRUE(routine.Advance());
    EXPECT_EQ(routine.Current().Find<Seconds>()->seconds, 5);
    EXPECT_TRUE(routine.Advance());
    EXPECT_FALSE(routine.Advance());
    EXPECT_FALSE(routine.Advance()) << "an ended one says so again";
    EXPECT_EQ(engine.Recorded(), "step 0, step 0");

    Host& host = engine.Add<Host>();  // a method's routine ends with its object
    const Routine method = host.StopAllFromInside();
    EXPECT_TRUE(method.Advance());
    host.Destroy();
    // The rest of the method would use the destroyed component, so this step must end the routine
    // without running it.
    EXPECT_FALSE(method.Advance());
    EXPECT_EQ(engine.Recorded(), "");
}
