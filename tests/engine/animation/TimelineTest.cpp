/*
 * Plays a two second timeline, loaded from JSON content, that moves a ship along x while
 * components record the actions that reach them. The fixture writes the content, starts an engine,
 * lists the component class and then loads the timeline. The tests advance time with Step and
 * compare the ship's position and the recorded actions. Reading Recorded() also empties it, so a
 * second read shows only what came since the first.
 */
#include "engine/animation/Timeline.h"
#include "engine/content/Assets.h"
#include "support/ContentFolder.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

class Map : public Component {
public:
    void FinishMap() { SteppedEngine::Record("finished"); }
    void Reveal(float delay) { SteppedEngine::Record("reveal " + std::to_string(static_cast<int>(delay * 10))); }
    ACTIONS(FinishMap, Reveal)
};

constexpr std::string_view Content = R"({ "components": [
    { "type": "Map" },
    { "type": "Timeline", "events": [ { "time": 2, "action": "FinishMap" } ], "tracks": [
        { "name": "Steps", "clips": [
            { "name": "One", "start": 0, "end": 1, "clip": "@Step", "target": "#Ship" },
            { "name": "Two", "start": 1, "end": 2, "clip": "@Turn", "target": "#Ship" } ] } ] } ],
    "children": [ { "name": "Ship", "components": [ { "type": "Map" } ] } ] })";

struct TimelineTest : testing::Test {
    ContentFolder content;
    std::unique_ptr<SteppedEngine> engine;
    Timeline* timeline = nullptr;

    TimelineTest() {
        content.Write("assets/Step.json", R"({ "kind": "clip", "length": 1, "events": [[0.5, "Reveal", 0.3]],
            "tracks": [{ "field": "Transform.localPosition.x", "keys": [[0, 0], [1, 10]] }] })");
        // This clip starts at x 10, where the first one ends, so x is 10t up to second 1 and 10 +
        // 20(t - 1) after it.
        content.Write("assets/Turn.json", R"({ "kind": "clip", "length": 1, "events": [[0.5, "Reveal", 0.4]],
            "tracks": [{ "field": "Transform.localPosition.x", "keys": [[0, 10], [1, 30]] }] })");
        content.Write("assets/Chart.json", Content);
        engine = std::make_unique<SteppedEngine>(content.Settings());
        // The chart names Map as a component type, so the class has to be listed before the load.
        Class::List(Class::Of<Map>());
        timeline = Instantiate(Assets::Load<Timeline>("Chart").Get());
    }
    float X() const { return timeline->Object().Child("Ship")->Transform().LocalPosition().x; }
};

}  // namespace

TEST_F(TimelineTest, PlaysItsClipsOneAfterTheOtherAndStopsAtItsEnd) {
    ASSERT_EQ(timeline->Clips().size(), 2u);
    EXPECT_EQ(timeline->Clips()[1].start, 1);
    timeline->Play();
    engine->Step(15, 0.1);
    EXPECT_NEAR(X(), 20, 1e-2);
    timeline->Pause();
    engine->Step(3, 0.1);
    EXPECT_NEAR(X(), 20, 1e-2);
    EXPECT_EQ(engine->Recorded(), "reveal 3, reveal 4");
    timeline->Play();
    // Time goes on from 1.5, so ten frames would lead to 2.5, but it is held at 2, where FinishMap
    // is raised.
    engine->Step(10, 0.1);
    EXPECT_EQ(engine->Recorded(), "finished");
    EXPECT_FALSE(timeline->IsPlaying());
    EXPECT_EQ(timeline->Time(), timeline->Duration()) << "whoever waits for the end finds it there";
    EXPECT_NEAR(X(), 30, 1e-3);
}

TEST_F(TimelineTest, OneThatWasStartedWhileInactivePlaysOnceItIsActive) {
    timeline->Object().SetActive(false);
    timeline->Play();
    engine->Step(3, 0.1);
    EXPECT_EQ(timeline->Time(), 0);
    timeline->Object().SetActive(true);
    engine->Step(10, 0.1);
    EXPECT_GT(timeline->Time(), 0.8);
}

TEST_F(TimelineTest, ALongFrameKeepsTheOrderAndAJumpRaisesNothing) {
    timeline->SetTime(0.4);
    timeline->Play();
    // Frames end at 0.73, 1.06, 1.39, 1.72 and 2.05, so the events at 0.5 and 1.5 are passed in
    // mid-frame, and the end comes in the fifth.
    for (int i = 0; i < 6; ++i) engine->Step(1, 0.33);
    EXPECT_EQ(engine->Recorded(), "reveal 3, reveal 4, finished");
    timeline->SetTime(1.75);
    EXPECT_NEAR(X(), 25, 1e-3);
    timeline->SetTime(0.75);
    EXPECT_NEAR(X(), 7.5, 1e-3) << "what comes later is undone";
    timeline->SetTime(2);
    EXPECT_EQ(engine->Recorded(), "");
    timeline->Rebuild();
    timeline->Play();
    engine->Step(5, 0.1);
    EXPECT_NEAR(X(), 5, 1e-2);
}
