/*
 * Checks the clock of the player and the way in which work on other threads reports back. Most
 * tests step frames of a chosen length by hand, which makes the readings predictable; one lets a
 * real player run against the device's time. The worker test follows results, errors and posted
 * actions from their threads to the main thread, where a stepped frame delivers them.
 */
#include "engine/Workers.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>
#include <thread>

using namespace engine;

TEST(Clock, GameTimeIsScaledAndLimitedTheOthersAreNot) {
    SteppedEngine engine;
    IClock& clock = Player::Clock();
    EXPECT_EQ(clock.FrameCount(), 0);
    engine.Step(1, 0.1);
    clock.SetTimeScale(2);
    engine.Step(1, 0.1);
    // The first frame counts 0.1 and the second, at double speed, 0.2.
    EXPECT_NEAR(clock.Time(), 0.3, 1e-9);
    EXPECT_NEAR(clock.DeltaTime(), 0.2, 1e-9);
    clock.SetTimeScale(1);
    engine.Step(1, 10);
    // Game time takes at most a third of a second from one frame, while unscaled time keeps the
    // full ten: 0.1 + 0.1 + 10 = 10.2.
    EXPECT_NEAR(clock.DeltaTime(), 1.0 / 3, 1e-9);
    EXPECT_NEAR(clock.UnscaledTime(), 10.2, 1e-9);
    EXPECT_NEAR(clock.UnscaledDeltaTime(), 10, 1e-9);
    // A negative scale stops game time instead of turning it back; frames are still counted.
    clock.SetTimeScale(-1);
    engine.Step(1, 0.1);
    EXPECT_EQ(clock.DeltaTime(), 0);
    EXPECT_EQ(clock.FrameCount(), 4);
}

TEST(Clock, InASteppedRunReadingsTakeTimeSoThatBudgetsEnd) {
    SteppedEngine engine;
    const IClock& clock = Player::Clock();
    engine.Step(1, 1);
    // A reading itself moves real time on by 0.0001 seconds, so a loop that waits for a deadline
    // comes to its end without a new frame.
    EXPECT_NEAR(clock.RealTime(), 1.0001, 1e-9);
    const double start = clock.RealTime();
    int rounds = 0;
    while (clock.RealTime() < start + 0.01) ++rounds;
    // A hundred readings make up 0.01 seconds, and the last of them ends the loop. Rounding may
    // shift that by one.
    EXPECT_NEAR(rounds, 99, 1);
    EXPECT_EQ(clock.UnscaledTime(), 1);
    engine.Step(1, 1);
    // The next frame starts from its own time again, without the hundred or so readings of the
    // loop.
    EXPECT_NEAR(clock.RealTime(), 2.0001, 1e-9);

    const int64_t date = clock.UtcTicks();
    engine.Step(1, 60);
    // A second has ten million ticks, so a minute has 60e7; the readings may add a little.
    EXPECT_NEAR(static_cast<double>(clock.UtcTicks() - date), 60e7, 1e4);
}

TEST(Clock, ByItselfItFollowsTheDevice) {
    Player player({.data = std::filesystem::temp_directory_path()});  // uses a temporary folder, but stores nothing
    player.SetTargetFrameRate(0);
    const IClock& clock = Player::Clock();
    double last = 0;
    const Subscription frames = player.At(FrameStep::Input).Listen([&] {
        EXPECT_GE(clock.UnscaledTime(), last);
        EXPECT_GE(clock.RealTime(), clock.UnscaledTime());
        EXPECT_LE(clock.DeltaTime(), 1.0 / 3);
        EXPECT_NEAR(static_cast<double>(clock.UtcTicks() - DateTime::DeviceUtc().Ticks()), 0, 10e7);
        last = clock.UnscaledTime();
        if (clock.FrameCount() == 5) player.Quit();
    });
    EXPECT_EQ(player.Run(), 0);
    EXPECT_EQ(clock.FrameCount(), 5);
}

TEST(Workers, DeliverOnTheMainThreadInTheNextFrame) {
    std::atomic<int> posted = 0;  // declared first, since it is used until the thread is joined
    SteppedEngine engine;
    const auto main = std::this_thread::get_id();
    Workers& workers = Workers::Current();
    workers.Run([main] { return std::this_thread::get_id() != main; },
                [main](bool wasElsewhere) {
                    EXPECT_TRUE(wasElsewhere);
                    EXPECT_EQ(std::this_thread::get_id(), main);
                    SteppedEngine::Record("delivered");
                });
    // The callback takes only a result, so the error has nowhere to go but the engine's report,
    // which is expected below.
    workers.Run([]() -> int { throw GameError("disk is full"); }, [](int) { SteppedEngine::Record("never"); });
    // A callback that takes an exception_ptr gets the error itself, and a null pointer if the work
    // succeeded.
    workers.Run([] { throw GameError("told to its owner"); },
                [](std::exception_ptr error) { SteppedEngine::Record(error ? "failed" : "done"); });
    EXPECT_EQ(engine.Recorded(), "");
    engine.Expect("disk is full");
    engine.Step();
    const std::string recorded = engine.Recorded();
    // Both must arrive in the same frame, but the threads may finish in either order.
    EXPECT_TRUE(recorded == "delivered, failed" || recorded == "failed, delivered") << recorded;

    workers.Start([&](const std::stop_token& stop) {
        while (!stop.stop_requested())
            if (posted == 0) {
                engine.Player().Post([] { SteppedEngine::Record("posted"); });
                // Set only after the post, so that the main thread, once it sees the 1, can rely
                // on the next frame to deliver it.
                posted = 1;
            }
    });
    while (posted == 0) std::this_thread::yield();
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "posted");
}  // the player's destructor stops and joins the thread
