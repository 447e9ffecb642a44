/*
 * Checks what holds at the edges of a player's life: during its end, in a frame inside another,
 * after quitting, across pauses and when scenes change. Farewell calls on the player from its
 * destructor, and Keeper hands one to whatever should hold it. Actor runs a given function in a
 * frame and records the scene it was freed in. Several tests have their real check at the closing
 * brace, where the engine is destroyed and expected errors must have come.
 */
#include "engine/Errors.h"
#include "engine/Workers.h"
#include "engine/container/Installer.h"
#include "engine/scene/Component.h"
#include "engine/storage/KeyValueStore.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Uses everything that a player offers in its destructor.
struct Farewell : base::Object {
    // Shared by all players of the process, so a test that counts has to reset it first.
    static inline int count = 0;
    ~Farewell() override {
        ++count;
        Log::Write(LogType::Log, nullptr, "farewell");
        if (!Player::Exists()) return;
        KeyValueStore::SetInt("farewells", count);
        // The player is ending, so this must be dropped and not run; if it did run, FAIL would
        // break the test.
        Player::Current().Post([time = Player::Clock().Time()] { FAIL() << time; });
        // Making an object this late may throw, and an exception that left a destructor would end
        // the program.
        Errors::Try(nullptr, [] { SceneObject::Make("too late"); });
    }
};

struct Keeper {
    Ptr<Farewell> kept = Make<Farewell>();
};

class Actor final : public Component {
public:
    ~Actor() override { SteppedEngine::Record("freed in " + Object().SceneName()); }
    void OnFrame() override {
        // Does nothing until a test has assigned a function, since calling an empty one would
        // throw.
        if (onFrame) onFrame();
    }
    std::function<void()> onFrame;
};

}  // namespace

TEST(Player, WhatGoesLastMayStillUseIt) {
    Farewell::count = 0;
    // The second round shows that a new player can start after the first has ended.
    for (int players = 1; players <= 2; ++players) {
        SteppedEngine engine;
        engine.Player().Part<Keeper>();
        // No frame is stepped, so the action is dropped unrun together with what it holds.
        engine.Player().Post([kept = Make<Farewell>()] {});
        engine.Add<Actor>().onFrame = [kept = Make<Farewell>()] {};
        Scenes::AddSource([kept = Make<Farewell>()](const std::string&) { return Scenes::Maker(); });
    }
    FreeEnded();
    // Four for each of the two players: one in the part, one in the post, one in the actor and one
    // in the scene source.
    EXPECT_EQ(Farewell::count, 8);
}

TEST(Player, ThreadsMayPostUntilItHasEnded) {
    for (int round = 0; round < 5; ++round) {
        std::atomic<bool> hasPosted = false;  // declared first, since it is used until the threads are joined
        SteppedEngine engine;
        for (int i = 0; i < 3; ++i)
            Workers::Current().Start([&](const std::stop_token& stop) {
                while (!stop.stop_requested()) {
                    Player::Current().Post([kept = Make<Keeper>()] {});
                    hasPosted = true;
                }
                // Thrown only once a stop has been requested, thus while the engine is being
                // destroyed. The three errors are therefore announced beforehand.
                throw GameError("a thread's last words");
            });
        Workers::Current().Run([] {}, [kept = Make<Keeper>()](std::exception_ptr) {});
        while (!hasPosted) std::this_thread::yield();
        for (int i = 0; i < 3; ++i) engine.Expect("last words");
    }
}

TEST(Player, RunsOneFrameAtATimeAndNoneAfterItsEnd) {
    SteppedEngine engine;
    // Steps while the scene is still being made. The attempt is reported as an error, and loading
    // goes on.
    engine.AddScene("First", [&](Builder&) { engine.Player().Step(); });
    engine.Expect("inside another");
    engine.Load("First");
    engine.Add<Actor>().onFrame = [&] { engine.Player().Step(); };
    engine.Expect("inside another");
    engine.Step();
    EXPECT_THROW(engine::Player second({}), GameError);

    engine.Player().Quit(3);
    // The quit asked for before is honoured without waiting for anything, and Run returns its
    // code.
    EXPECT_EQ(engine.Player().Run(), 3);
    EXPECT_THROW(engine.Player().Step(), GameError);
}

TEST(Player, EndsWithTheErrorOfItsFirstScene) {
    SteppedEngine engine({.firstScene = "Nowhere"});
    // Making the engine with an unknown first scene succeeds; the error comes out of Run.
    EXPECT_THROW(engine.Player().Run(), GameError);
}

TEST(Player, OneResumeEndsAnyNumberOfPauses) {
    SteppedEngine engine;
    engine.Player().SetPaused(true);
    engine.Player().SetPaused(true);
    engine.Step();
    engine.Player().SetPaused(true);
    // Pauses aren't counted: three calls with true are undone by this one, and further down the
    // last call decides again.
    engine.Player().SetPaused(false);
    engine.Step(2);
    EXPECT_FALSE(engine.Player().IsPaused());
    engine.Player().SetPaused(false);
    engine.Player().SetPaused(true);
    engine.Step();
    EXPECT_TRUE(engine.Player().IsPaused());
}

TEST(Player, AnEndedObjectKnowsItsSceneToItsLastMoment) {
    SteppedEngine engine;
    engine.AddScene("Old", [](Builder& builder) { builder.Add(builder.Add("actor"), Class::Of<Actor>()); });
    engine.AddScene("New", [](Builder&) {});
    engine.Load("Old");
    engine.Load("New");
    // "New" is already loading when the actor goes, yet it must still name "Old".
    EXPECT_EQ(engine.Recorded(), "freed in Old");
}
