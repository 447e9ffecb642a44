#include "frame/routines/CoroutineService.h"
#include "support/SteppedEngine.h"

namespace Diza {
namespace {

using engine::NextFrame;
using engine::Routine;
using engine::Seconds;

constexpr auto Record = &SteppedEngine::Record;

int Frame() { return engine::Player::Clock().FrameCount(); }

class PromiseTest : public testing::Test {
protected:
    PromiseTest() { engine.Step(); }

    /// Records the result and the number of frames until then: "success 3" or "failure 0 text".
    void Note(APromiseEnumerator& promise) {
        promise.OnSuccess([start = Frame()] { Record("success " + std::to_string(Frame() - start)); })
            .OnFailure([start = Frame()](const PromiseFailureYieldInstruction& failure) {
                Record("failure " + std::to_string(Frame() - start) + " " + failure.Error);
            });
    }

    SteppedEngine engine;
    CoroutineService& service = engine.Add<CoroutineService>("Coroutines");
};

Routine Waits(int frames) {
    while (frames-- > 0) co_yield NextFrame{};
}
Routine Says(std::string what) {
    Record(what + " " + std::to_string(Frame()));
    co_return;
}
Routine Fails(int frames, std::string text) {
    co_yield Waits(frames);
    throw GameError(text);
}

class Loader final : public Object {
public:
    Routine Load() { co_yield Waits(3); }
};
Routine LoadsAndShows(Routine load) {
    co_yield load;
    Record("shown");
}

TEST_F(PromiseTest, FailsWhenTheOwnerOfOneOfItsRoutinesEnds) {
    auto loader = Make<Loader>();
    Note(*service.StartCoroutineWithPromise(LoadsAndShows(loader->Load())));
    engine.Step();
    loader = nullptr;
    engine.Step(9);
    EXPECT_THAT(engine.Recorded(), testing::MatchesRegex("failure [0-9] the routine's owner has ended"));
}

// These tests count the frames of each yield. The routine starts in frame 1 and records the frame in which it
// continues.

Routine YieldsInner(int innerFrames) {
    co_yield NextFrame{};
    co_yield Waits(innerFrames);
    Record("went on in " + std::to_string(Frame()));
}
Routine YieldsMany(int inner) {
    for (int i = 0; i < inner; ++i) {
        co_yield Waits(0);
        Record(std::to_string(Frame()));
    }
}

struct Load final : engine::AsyncOperation {
    bool isDone = false;
    bool IsDone() const override { return isDone; }
};

}  // namespace

TEST_F(PromiseTest, SucceedsInTheFrameInWhichTheOutermostRoutineEnds) {
    const auto promise = service.StartCoroutineWithPromise(Waits(3));
    Note(*promise);
    engine.Step(2);
    EXPECT_FALSE(promise->IsMarkedAsFinished());
    engine.Step(5);
    EXPECT_EQ(engine.Recorded(), "success 3");

    const auto atOnce = service.StartCoroutineWithPromise(Waits(0));
    EXPECT_TRUE(atOnce->IsMarkedAsFinished());
    Note(*atOnce);
    engine.Step(2);
    EXPECT_EQ(engine.Recorded(), "success 0") << "a late listener is told at once, and once";
}

TEST(EarlyPromiseTest, BeginsInFrameOneWhenStartedBeforeIt) {
    SteppedEngine engine;
    engine.Add<CoroutineService>().StartCoroutineWithPromise(Says("began in"));
    EXPECT_EQ(engine.Recorded(), "");
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "began in 1");
}

TEST_F(PromiseTest, AParentGoesOnAtOnceOnlyWhenItsInnerRoutineHasWaited) {
    service.StartCoroutineWithPromise(YieldsInner(0));
    service.StartCoroutineWithPromise(YieldsInner(1));
    service.StartCoroutineWithDirectChainPromise(YieldsInner(0), 20);
    engine.Step(4);
    EXPECT_EQ(engine.Recorded(), "went on in 2, went on in 3, went on in 3");
}

TEST_F(PromiseTest, ADirectChainHandsBackSoOftenWithoutAFrame) {
    service.StartCoroutineWithDirectChainPromise(YieldsMany(4), 2);
    EXPECT_EQ(engine.Recorded(), "1, 1");
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "2, 2");
}

TEST_F(PromiseTest, WaitsForWhatTheEngineCanWaitFor) {
    struct Local {
        static Routine Run(Ptr<Load> load, std::shared_ptr<bool> flag) {
            co_yield load;
            Record("loaded " + std::to_string(Frame()));
            co_yield engine::WaitUntil([flag] { return *flag; });
            Record("flag " + std::to_string(Frame()));
            co_yield Seconds{0.1};  // three frames
            Record("time " + std::to_string(Frame()));
            co_yield engine::EndOfFrame{};
            Record("end " + std::to_string(Frame()));
        }
    };
    const auto load = Make<Load>();
    const auto flag = std::make_shared<bool>(false);
    Note(*service.StartCoroutineWithPromise(Local::Run(load, flag)));
    engine.Step(2);
    load->isDone = true;
    engine.Step(2);
    *flag = true;
    engine.Step();  // frame 6; three frames later the wait is over, and one frame later the promise notices it
    EXPECT_EQ(engine.Recorded(), "loaded 4, flag 6");
    engine.Step(6);
    EXPECT_EQ(engine.Recorded(), "time 10, end 11, success 10");
}

TEST_F(PromiseTest, AnInnerRoutineThatEndsWithADelayWaitsForItOnce) {
    struct Local {
        static Routine Inner() { co_yield Seconds{1}; }
        static Routine Outer() { co_yield Inner(); }
    };
    Note(*service.StartCoroutineWithPromise(Local::Outer()));
    engine.Step(35);
    EXPECT_EQ(engine.Recorded(), "success 31");
}

TEST_F(PromiseTest, ToldFailuresReachListenersAndOthersTheEngine) {
    const auto promise = service.StartCoroutineWithPromise(Fails(1, "no manifest"));
    Note(*promise);
    engine.Step(3);
    EXPECT_EQ(engine.Recorded(), "failure 1 no manifest");
    EXPECT_FALSE(promise->Advance());

    struct Local {
        static Routine GivesUp() { co_yield Make<PromiseFailureYieldInstruction>("gave up"); }
    };
    const auto silent = service.StartCoroutineWithPromise(Local::GivesUp());
    EXPECT_TRUE(silent->IsMarkedAsFinished()) << "without an error behind it nothing is reported";
    Note(*silent);
    EXPECT_EQ(engine.Recorded(), "failure 0 gave up");
}

TEST_F(PromiseTest, WhoWaitsForAPromiseGoesOnHoweverThatEnds) {
    struct Local {
        static Routine Handle(CoroutineService* service) { co_yield service->StartCoroutine(Waits(5)); }
        static Routine Progress() {
            co_yield NextFrame{};
            co_yield Make<PromiseProgressYieldInstruction>(1.0f);
            co_yield NextFrame{};
        }
        static Routine WaitsFor(Ptr<APromiseEnumerator> promise, std::string what) {
            co_yield promise;
            Record(what);
        }
    };
    const auto wait = [&](const char* what, const Ptr<APromiseEnumerator>& promise) {
        Note(*service.StartCoroutineWithPromise(Local::WaitsFor(promise, what)));
        return promise;
    };

    wait("nobody listens", service.StartCoroutineWithPromise(Fails(1, "unheard")));
    engine.Expect("unheard");
    engine.Step(3);
    EXPECT_EQ(engine.Recorded(), "nobody listens, success 1");

    engine.Expect("can't be waited for inside a promise");
    wait("a handle was yielded", service.StartCoroutineWithPromise(Local::Handle(&service)));
    engine.Step(3);
    EXPECT_EQ(engine.Recorded(), "a handle was yielded, success 0");

    wait("a listener failed", service.StartCoroutineWithPromise(Local::Progress()))->OnProgress([](auto&) {
        throw GameError("bad listener");
    });
    engine.Expect("bad listener");
    engine.Step(4);
    EXPECT_THAT(engine.Recorded(), testing::StartsWith("a listener failed, success"));

    wait("the last listener failed", service.StartCoroutineWithPromise(Waits(1)))->OnSuccess([] {
        throw GameError("bad end");
    });
    engine.Expect("bad end");
    engine.Step(4);
    EXPECT_THAT(engine.Recorded(), testing::StartsWith("the last listener failed, success"));
}

TEST_F(PromiseTest, APlainRoutineCanWaitForAPromiseThatIsSteppedOnce) {
    struct Local {
        static Routine Counts(Ptr<Load> load) {
            co_yield load;
            for (int i = 0; i < 3; ++i) {
                Record(std::to_string(Frame()));
                co_yield NextFrame{};
            }
        }
        static Routine WaitsFor(Ptr<APromiseEnumerator>* promise) {
            co_yield NextFrame{};
            co_yield *promise;
            Record("went on");
        }
    };
    Ptr<APromiseEnumerator> promise;
    service.StartCoroutine(Local::WaitsFor(&promise));
    const auto load = Make<Load>();
    promise = service.StartCoroutineWithPromise(Local::Counts(load));
    engine.Step(2);
    load->isDone = true;
    engine.Step(4);
    EXPECT_EQ(engine.Recorded(), "4, 5, 6, went on");
}

TEST_F(PromiseTest, ObjectsOfOneClassReachItsListeners) {
    struct Local {
        static Routine Tells(std::vector<float> values) {
            for (const float value : values) {
                co_yield Make<PromiseProgressYieldInstruction>(value);
                co_yield NextFrame{};
            }
        }
    };
    const auto note = [](const char* who) {
        return [who](PromiseProgressYieldInstruction& progress) {
            Record(who + std::to_string(static_cast<int>(progress.Progress)));
        };
    };
    const auto promise = service.StartCoroutineWithPromise(Local::Tells({1, 2, 3}));
    engine.Step(4);
    promise->OnCustom<PromiseCustomYieldInstruction>([](auto&) { Record("a base class"); });
    promise->OnProgress(note("first ")).OnProgress(note("second "));
    EXPECT_EQ(engine.Recorded(), "first 1, first 2");
    engine.Step(4);
    EXPECT_EQ(engine.Recorded(), "first 3, second 3");
}

TEST_F(PromiseTest, AnObjectYieldedTwiceInARowCountsOnce) {
    struct Local {
        static Routine Repeats() {
            const auto half = Make<PromiseProgressYieldInstruction>(0.5f);
            co_yield half;
            co_yield half;
        }
    };
    service.StartCoroutineWithPromise(Local::Repeats())->OnProgress([](auto&) { Record("half"); });
    engine.Step(4);
    EXPECT_EQ(engine.Recorded(), "half");
}

TEST_F(PromiseTest, AListenerMayAddOthersAndDropThePromise) {
    auto promise = service.StartCoroutineWithPromise(Waits(1));
    promise->OnSuccess([&] {
        Record("first");
        promise->OnSuccess([] { Record("added"); });
        promise = nullptr;
    });
    engine.Step(2);
    EXPECT_EQ(engine.Recorded(), "first, added");
}

TEST_F(PromiseTest, TheServiceStopsPromisesSilentlyAndEndsOnce) {
    const auto promise = service.StartCoroutineWithPromise(Waits(2));
    Note(*promise);
    service.StopCoroutine(promise);
    engine.Step(4);
    EXPECT_FALSE(promise->IsMarkedAsFinished());

    const auto handle = service.StartCoroutine(Waits(2));
    EXPECT_TRUE(handle);
    EXPECT_THROW(service.StartCoroutine("Dispose"), GameError);
    service.Dispose();
    service.Dispose();
    EXPECT_TRUE(service.WasDisposed());
    EXPECT_FALSE(handle);
    service.StopCoroutine(promise);
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "");
}

}  // namespace Diza
