/*
 * Drives tweens and springs frame by frame and checks where their objects stand. The fixture's
 * tween goes from x 0 to 10 in ten frames of 0.1, so a frame of running time is worth 1 in x. A
 * play call made between frames gets the whole next frame, while one made inside a frame through
 * Post starts with no time passed. Springs close in on a target exponentially. Reading Recorded()
 * empties it, so a check sees only new ends.
 */
#include "engine/animation/Tween.h"
#include "engine/animation/springs.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIScrollView.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr double Frame = 0.1;

/// A tween over ten frames that records its end.
struct TweenTest : testing::Test {
    SteppedEngine engine;
    PositionTween& tween = engine.Add<PositionTween>("Moved");

    TweenTest() {
        // An enabled tween starts by itself; switched off, it waits until a test plays it.
        tween.SetEnabled(false);
        tween.to = {10, 0, 0};
        tween.SetFinished(&tween, [] { SteppedEngine::Record("finished"); });
    }
    void Step(int frames) { engine.Step(frames, Frame); }
    float X() const { return tween.Transform().LocalPosition().x; }
};

}  // namespace

TEST_F(TweenTest, RunsBothWaysFromWhereItIs) {
    engine.Player().Post([this] { tween.PlayForward(); });
    Step(1);
    EXPECT_FLOAT_EQ(X(), 0) << "no time has passed since it began";
    Step(4);
    EXPECT_NEAR(X(), 4, 1e-4);
    tween.PlayReverse();
    Step(1);
    EXPECT_NEAR(X(), 3, 1e-4);
    // Turns forward again from 3, so six frames lead to 9 and the handler stays silent until the
    // seventh reaches 10.
    tween.Toggle();
    Step(6);
    EXPECT_NEAR(X(), 9, 1e-4);
    EXPECT_EQ(engine.Recorded(), "");
    Step(1);
    EXPECT_FLOAT_EQ(X(), 10);
    EXPECT_FALSE(tween.IsEnabled());
    EXPECT_EQ(engine.Recorded(), "finished");

    tween.PlayReverse();
    Step(10);
    EXPECT_FLOAT_EQ(X(), 0);
    EXPECT_EQ(engine.Recorded(), "finished");
}

TEST_F(TweenTest, DisablingStopsItInPlaceAndEnablingGoesOn) {
    tween.PlayForward();
    Step(5);
    tween.SetEnabled(false);
    Step(3);
    EXPECT_NEAR(X(), 5, 1e-4);
    // Being enabled is not enough: the tween counts time only while its object is active too, so x
    // stays at 5.
    tween.Object().SetActive(false);
    tween.SetEnabled(true);
    Step(3);
    EXPECT_NEAR(X(), 5, 1e-4) << "it starts with its object";
    EXPECT_EQ(engine.Recorded(), "");
    tween.Object().SetActive(true);
    Step(5);
    EXPECT_EQ(engine.Recorded(), "finished");
}

TEST_F(TweenTest, ResettingGoesToTheStartOfItsDirectionAndWaitsAnew) {
    tween.SetDelay(0.3f);
    tween.PlayForward();
    Step(3);
    EXPECT_NEAR(X(), 0, 1e-4);
    Step(2);
    EXPECT_NEAR(X(), 2, 1e-4);
    tween.ResetToBeginning();
    EXPECT_FLOAT_EQ(X(), 0) << "shown at once";
    Step(3);
    EXPECT_NEAR(X(), 0, 1e-4);
    Step(1);
    EXPECT_NEAR(X(), 1, 1e-4);
    tween.PlayReverse();
    tween.ResetToBeginning();
    EXPECT_FLOAT_EQ(X(), 10);
}

TEST_F(TweenTest, WithoutDurationItEndsAtTheNextUpdate) {
    tween.PlayForward();
    Step(3);
    tween.SetDuration(0);
    Step(1);
    EXPECT_FLOAT_EQ(X(), 10);
    EXPECT_EQ(engine.Recorded(), "finished");

    // A duration of 0 also skips the delay, so that nobody has to wait for an animation that was skipped.
    tween.SetDelay(5);
    // With a delay of 5, three frames of 0.1 leave it waiting when the duration drops to 0, yet
    // the next frame ends it at x 0.
    tween.SetDuration(1);
    tween.PlayReverse();
    Step(3);
    tween.SetDuration(0);
    Step(1);
    EXPECT_FLOAT_EQ(X(), 0);
    EXPECT_EQ(engine.Recorded(), "finished");
    tween.SetDelay(0);

    // A tween that restarts itself in its callback must not loop forever within a frame.
    tween.SetFinished(&tween, [this] {
        SteppedEngine::Record("again");
        tween.Toggle();
    });
    // The duration is still 0, so a toggled run ends at the next update: three frames give exactly
    // three records.
    tween.PlayForward();
    Step(3);
    EXPECT_EQ(engine.Recorded(), "again, again, again");
}

TEST_F(TweenTest, SettingAHandlerReplacesAllOthers) {
    auto& other = engine.Add<PositionTween>("Other");
    tween.AddFinished(&tween, [] { SteppedEngine::Record("added"); });
    tween.AddFinished(&other, [] { SteppedEngine::Record("of an ended object"); });
    // A handler is tied to the object passed with it, so the one added for other goes silent here.
    other.Object().Destroy();
    tween.PlayForward();
    Step(11);
    EXPECT_EQ(engine.Recorded(), "finished, added");
    tween.SetFinished(&tween, [] { SteppedEngine::Record("replaced"); });
    tween.PlayReverse();
    Step(11);
    EXPECT_EQ(engine.Recorded(), "replaced");
}

TEST_F(TweenTest, FollowsTheClockItWasTold) {
    Player::Clock().SetTimeScale(0.5);
    tween.SetIgnoresTimeScale(false);
    tween.PlayForward();
    // Four frames at half speed count as 0.2 seconds, hence x 2; the two unscaled frames later add
    // 2 more.
    Step(4);
    EXPECT_NEAR(X(), 2, 1e-4);
    tween.SetIgnoresTimeScale(true);
    Step(2);
    EXPECT_NEAR(X(), 4, 1e-4);
}

TEST_F(TweenTest, OneThatCodeHasJustAddedWaitsForItsEnds) {
    SceneObject& object = SceneObject::Make("Card");
    object.Transform().SetLocalPosition({5, 0, 0});
    engine.Player().Post([&] {
        auto& added = object.AddComponent<PositionTween>();
        // The ends are set only after AddComponent has returned. Had the new tween already moved
        // the object to its default ends, this would not read 5.
        added.from = object.Transform().LocalPosition();
        added.to = {6, 0, 0};
    });
    Step(1);
    EXPECT_FLOAT_EQ(object.Transform().LocalPosition().x, 5);
    Step(5);
    EXPECT_NEAR(object.Transform().LocalPosition().x, 5.5, 1e-4);
}

TEST_F(TweenTest, ATransformTweenFollowsItsEnds) {
    SceneObject& from = SceneObject::Make("From");
    SceneObject& to = SceneObject::Make("To");
    auto& moving = engine.Add<TransformTween>("Flying");
    moving.from = from;
    moving.to = to;
    to.Transform().SetPosition({10, 0, 0});
    Step(5);
    EXPECT_NEAR(moving.Transform().Position().x, 5, 1e-3);
    to.Transform().SetPosition({20, 0, 0});
    to.Transform().SetLocalScale({3, 3, 3});
    // This is the sixth of ten frames, and the changed end counts at once: 0.6 of 20 gives x 12,
    // and the scale is 1 + 0.6 * 2 = 2.2.
    Step(1);
    EXPECT_NEAR(moving.Transform().Position().x, 12, 1e-3);
    EXPECT_NEAR(moving.Transform().LocalScale().x, 2.2, 1e-3);
    to.Destroy();
    Step(3);
    EXPECT_NEAR(moving.Transform().Position().x, 12, 1e-3) << "nothing to fly to";

    auto& free = engine.Add<TransformTween>("Free");
    free.Transform().SetPosition({4, 0, 0});
    free.to = from;
    Step(5);
    EXPECT_NEAR(free.Transform().Position().x, 2, 1e-3) << "from where it stood when it began";
}

TEST_F(TweenTest, SpringsCoverTheSameShareHoweverLongTheFramesAre) {
    auto& slow = PositionSpring::Begin(SceneObject::Make("Slow"), {100, 0, 0}, 5);
    auto& fast = PositionSpring::Begin(SceneObject::Make("Fast"), {100, 0, 0}, 5);
    // The share covered after t seconds is 1 - e^(-5t), here 1 - e^-1, which is about 63.2 of 100.
    const float expected = 100 * (1 - std::exp(-5 * 0.2f));
    engine.Step(1, 0.2);
    EXPECT_NEAR(slow.Transform().LocalPosition().x, expected, 1e-2);
    // The fast one moved in the long frame as well, so it is put back to 0. Its spring goes on
    // from where the object stands, and four frames of 0.05 make up the same 0.2 seconds.
    fast.Transform().SetLocalPosition({});
    engine.Step(4, 0.05);
    EXPECT_NEAR(fast.Transform().LocalPosition().x, expected, 1e-2);

    fast.onFinished = [] { SteppedEngine::Record("there"); };
    engine.Step(100, 0.05);
    EXPECT_EQ(fast.Transform().LocalPosition().x, 100) << "exact at the end";
    EXPECT_EQ(engine.Recorded(), "there");
    EXPECT_EQ(engine.Player().Part<Motion>().Count(), 0u);
}

TEST_F(TweenTest, AScrolledPanelKeepsItsWindow) {
    auto& panel = engine.Add<UIPanel>("List");
    panel.SetClipping(PanelClipping::Soft);
    const Vec3 before = panel.WorldCorners()[0];
    PanelSpring::Begin(panel.Object(), {0, 50, 0}, 10);
    Step(5);
    EXPECT_GT(panel.Transform().LocalPosition().y, 40);
    // The clip offset moves against the panel, so the content scrolls while the window keeps its
    // place in the world.
    EXPECT_FLOAT_EQ(panel.ClipOffset().y, -panel.Transform().LocalPosition().y);
    EXPECT_NEAR(panel.WorldCorners()[0].y, before.y, 1e-3);
    // About 0.3 of the 50 is still to go here, so a spring that went on would change y and fail
    // the exact comparison.
    PanelSpring::Stop(panel.Object());
    const float place = panel.Transform().LocalPosition().y;
    Step(3);
    EXPECT_EQ(panel.Transform().LocalPosition().y, place);
}
