/*
 * Checks that an error thrown in one callback is reported and doesn't keep the next callback from
 * being called. Failing and FailingService throw from their engine callbacks, and Fail records the
 * place before it throws. The test sets up two of each, so a place that is recorded twice proves
 * that the first error stopped nobody. The steps follow the life of these objects, from creation
 * to disposal, and can't be reordered, since some callbacks fail only in frame 2.
 */
#include "engine/Errors.h"
#include "engine/container/Installer.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

[[noreturn]] void Fail(const std::string& where) {
    SteppedEngine::Record(where);
    throw GameError(where + " failed");
}

class Failing final : public Component {
public:
    void OnCreated() override { Fail("created"); }
    void OnEnabled() override { Fail("enabled"); }
    void OnStarted() override { Fail("started"); }
    void OnFrame() override {
        // Failing in one frame only keeps the later steps of the test, which run further frames,
        // free of errors they don't expect.
        if (Player::Clock().FrameCount() == 2) Fail("frame");
    }
    void OnLateFrame() override {
        if (Player::Clock().FrameCount() == 2) Fail("late");
    }
    void OnPaused(bool paused) override {
        if (paused) Fail("paused");
    }
    void OnDisabled() override { Fail("disabled"); }
    void OnDestroyed() override { Fail("destroyed"); }
    void OnQuit() override { Fail("quit"); }
};

struct Fired {};

// The number does nothing but make two distinct types, which can be bound side by side.
template <int>
struct FailingService final : base::Object, IInitializable, ITickable, IDisposable {
    explicit FailingService(SignalBus& bus) { bus.Subscribe<Fired>(this, &FailingService::OnFired); }
    void Initialize() override { Fail("initialize"); }
    void Tick() override {
        if (Player::Clock().FrameCount() == 2) Fail("tick");
    }
    void Dispose() override { Fail("dispose"); }
    void OnFired() { Fail("signal"); }
};

class FailingServices final : public Installer {
public:
    void InstallBindings(Container& c) override {
        c.Bind<FailingService<1>>().AtOnce();
        c.Bind<FailingService<2>>().AtOnce();
        c.Signals().Declare<Fired>();
    }
};

struct FailingOperation final : AsyncOperation {
    // Needs no return, as Fail is declared never to come back.
    bool IsDone() const override { Fail("operation"); }
};

// Taken by value, so that the coroutine keeps its own copy after the caller's temporary is gone.
Routine Await(Yield yield) { co_yield yield; }

}  // namespace

TEST(Errors, EachBoundaryReportsAndGoesOnWithTheNext) {
    SteppedEngine engine;
    // Announces two errors for each word before it runs the action, then compares the record.
    // "created enabled" becomes "created, created, enabled, enabled", so the two objects must also
    // reach a stage together before the next stage begins.
    const auto twice = [&engine](const std::string& expected, const std::function<void()>& action) {
        std::string text;
        size_t start = 0;
        while (start < expected.size()) {
            // The last word has no space after it: the end is then cut to the size of the text,
            // and the new start lies behind it, which ends the loop.
            const size_t end = std::min(expected.find(' ', start), expected.size());
            const std::string where = expected.substr(start, end - start);
            for (int i = 0; i < 2; ++i) {
                engine.Expect(where + " failed");
                text += (text.empty() ? "" : ", ") + where;
            }
            start = end + 1;
        }
        action();
        EXPECT_EQ(engine.Recorded(), text);
    };

    SceneObject* object = nullptr;
    twice("created enabled", [&] {
        Builder builder(&Scenes::Active());
        object = &builder.Add("failing");
        builder.Add(*object, Class::Of<Failing>());
        builder.Add(*object, Class::Of<Failing>());
        builder.Finish();
    });
    twice("initialize", [&] { engine.Add<FailingServices>(); });
    twice("started", [&] { engine.Step(); });
    // This is the second frame, the one in which these three callbacks fail.
    twice("tick frame late", [&] { engine.Step(); });
    twice("signal", [&] { NearestContainer(*object)->Signals().Fire(Fired{}); });
    twice("posted later condition operation", [&] {
        Component& host = *object->Components()[0];
        // Posts and delayed calls are queued in turn, but the record has to show them grouped by
        // kind.
        for (int i = 0; i < 2; ++i) {
            engine.Player().Post([] { Fail("posted"); });
            host.CallAfter(0, [] { Fail("later"); });
        }
        for (int i = 0; i < 2; ++i) host.StartRoutine(Await(WaitUntil([]() -> bool { Fail("condition"); })));
        for (int i = 0; i < 2; ++i) host.StartRoutine(Await(Make<FailingOperation>()));
        engine.Step();
    });
    twice("paused", [&] {
        engine.Player().SetPaused(true);
        engine.Step();
    });
    // Comes after everything that still uses the object as host or to find its container.
    twice("disabled destroyed", [&] { object->Destroy(); });
    twice("dispose", [&] { NearestContainer(SceneObject::Make("any"))->End(); });
}
