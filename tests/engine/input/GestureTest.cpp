#include "base/format.h"
#include "engine/input/GestureKit.h"
#include "engine/input/Touches.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

class Board : public Component {
public:
    void OnTap(const Gesture& gesture) {
        SteppedEngine::Record("tap");
        if (takesTaps)
            for (GestureRecognizer* recognizer : GestureKit::Recognizers())
                if (auto* taps = dynamic_cast<TapRecognizer*>(recognizer); taps && taps->RequiredTaps() == 2)
                    for (const auto& one : taps->Gestures()) one->SetState(GestureState::Failed);
        position = gesture.position;
    }
    void OnDoubleTap(const Gesture& gesture) { SteppedEngine::Record("double tap of " + std::to_string(gesture.taps)); }
    void OnDrag(const Gesture& gesture) {
        SteppedEngine::Record(Format("{0} {1},{2}", {NameOf(gesture.phase), gesture.delta.x, gesture.delta.y}));
        last = gesture;
    }
    void OnPinch(const Gesture& gesture) {
        SteppedEngine::Record(Format("{0} {1}", {NameOf(gesture.phase), gesture.pinchDelta}));
        last = gesture;
    }

    ACTIONS(OnTap, OnDoubleTap, OnDrag, OnPinch)

    bool takesTaps = false;
    Vec2 position;
    Gesture last;
};

class Gestures : public testing::Test {
protected:
    void Tap(Vec2 position = {100, 100}, int frames = 3) {
        Touches::Down(0, position);
        engine.Step(frames);
        Touches::Up(0, position);
        engine.Step(2);
    }

    SteppedEngine engine;
    Board& board = engine.Add<Board>("Board");
};

TEST_F(Gestures, ADoubleTapIsTwoQuickTapsInOnePlace) {
    board.Object().AddComponent<TapRecognizer>().SetRequiredTaps(2);
    board.Object().AddComponent<TapRecognizer>();
    Tap();
    EXPECT_EQ(engine.Recorded(), "tap") << "it does not wait for a second one";
    Tap({130, 110});
    EXPECT_EQ(engine.Recorded(), "tap, double tap of 2");
    EXPECT_EQ(board.position, Vec2(130, 110));
    Tap();
    engine.Step(12);
    Tap();
    EXPECT_EQ(engine.Recorded(), "tap, tap") << "too late";
    engine.Step(20);
    Tap();
    Tap({400, 100});
    EXPECT_EQ(engine.Recorded(), "tap, tap") << "too far away";
    engine.Step(20);
    Tap({100, 100}, 40);
    Touches::Down(0, {100, 100});
    Touches::Up(0, {140, 100});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "") << "one that rests or strays is no tap";

    for (const int frames : {1, 2}) {
        Touches::Down(0, {100, 100});
        engine.Step(frames, 0.9);
        Touches::Up(0, {100, 100});
        engine.Step(1, 0.9);
        EXPECT_EQ(engine.Recorded(), "tap") << "slow frames lose none, also after " << frames;
        engine.Step(20);
    }
}

TEST_F(Gestures, ATapThatIsTakenStopsADoubleOne) {
    board.Object().AddComponent<TapRecognizer>().SetRequiredTaps(2);
    board.Object().AddComponent<TapRecognizer>();
    for (const bool takesFirst : {true, false}) {
        board.takesTaps = takesFirst;
        Tap();
        board.takesTaps = !takesFirst;
        Tap();
        EXPECT_EQ(engine.Recorded(), "tap, tap");
        engine.Step(20);
    }
}

TEST_F(Gestures, FiltersAreAskedOnceForEachFinger) {
    board.Object().AddComponent<DragRecognizer>();
    auto& first = engine.Add<Board>("First");
    auto& second = engine.Add<Board>("Second");
    bool passes = false;
    GestureKit::SetFilter(&first, [](int, Vec2) -> bool { throw GameError("replaced"); });
    GestureKit::SetFilter(&first, [&](int finger, Vec2) {
        SteppedEngine::Record("first " + std::to_string(finger));
        return passes;
    });
    GestureKit::SetFilter(&second, [](int, Vec2 position) {
        SteppedEngine::Record(Format("second {0}", {position.x}));
        return true;
    });
    const auto drag = [this](int finger) {
        Touches::Down(finger, {10, 10});
        engine.Step();
        Touches::Move(finger, {40, 10});
        engine.Step();
    };
    drag(3);
    EXPECT_EQ(engine.Recorded(), "first 3, second 10") << "also after a refusal";
    passes = true;
    Touches::Move(3, {90, 10});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "") << "the answer holds until the finger lifts";
    drag(4);
    EXPECT_EQ(engine.Recorded(), "first 4, second 10, Started 30,0");
    Touches::Up(3, {90, 10});
    Touches::Up(4, {40, 10});
    engine.Step();
    engine.Recorded();

    second.Object().Destroy();
    GestureKit::RemoveFilter(&first);
    drag(3);
    EXPECT_EQ(engine.Recorded(), "Started 30,0") << "one ends with its owner";
    GestureKit::SetFilter(&first, [](int, Vec2) -> bool { throw GameError("no camera"); });
    engine.Expect("no camera");
    drag(5);
    EXPECT_EQ(engine.Recorded(), "") << "one that fails keeps the finger away";
}

TEST_F(Gestures, ADragTellsOnceAFrameAndEndsInSwing) {
    auto& drags = board.Object().AddComponent<DragRecognizer>();
    Touches::Down(0, {100, 100});
    Touches::Move(0, {105, 100});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "") << "a finger is never quite still";
    Touches::Move(0, {110, 100});
    Touches::Move(0, {120, 100});
    engine.Step();
    Touches::Move(0, {125, 110});
    Touches::Move(0, {130, 120});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Started 20,0, Updated 10,20");
    EXPECT_EQ(board.last.startPosition, Vec2(100, 100));
    EXPECT_EQ(board.last.fingers.at(0).previousPosition, Vec2(120, 100));
    Touches::Up(0, {130, 120});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Ended 10,20");
    EXPECT_TRUE(drags.Gestures().empty());

    Touches::Down(0, {0, 0});
    Touches::Move(0, {20, 0});
    engine.Step(6);
    Touches::Up(0, {20, 0});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Started 20,0, Ended 0,0") << "it had come to rest";

    Touches::Down(0, {0, 0});
    Touches::Move(0, {20, 0});
    engine.Step();
    drags.Gestures().at(0)->SetState(GestureState::Failed);
    Touches::Move(0, {50, 0});
    engine.Step();
    Touches::Up(0, {50, 0});
    Touches::Down(0, {0, 0});
    Touches::Move(0, {20, 0});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Started 20,0, Started 20,0") << "nothing more comes of a failed one";
    const Subscription told =
        drags.gesture.Listen([](Gesture& one) { SteppedEngine::Record(std::string(NameOf(one.phase))); });
    drags.Object().SetActive(false);
    EXPECT_EQ(engine.Recorded(), "Ended") << "who follows it learns of its end";
}

TEST_F(Gestures, TheWheelIsAPinchAroundTheMouse) {
    board.Object().AddComponent<TapRecognizer>();
    board.Object().AddComponent<DragRecognizer>();
    float parted = 0;
    const auto listening = board.Object().AddComponent<PinchRecognizer>().gesture.Listen([&](Gesture& pinch) {
        if (pinch.phase != GesturePhase::Ended) parted += pinch.pinchDelta;
    });
    for (const float steps : {2.0f, -1.0f, -30.0f}) {
        Touches::Scroll({300, 200}, steps);
        engine.Step(30);
        EXPECT_NEAR(std::exchange(parted, 0.0f), steps * 70, 2);
        EXPECT_EQ(board.last.phase, GesturePhase::Ended);
        EXPECT_NEAR(board.last.position.x, 300, 0.01);
        EXPECT_EQ(engine.Recorded().find("tap"), std::string::npos);
    }
    GestureKit::SetFilter(&board, [](int, Vec2) { return false; });
    Touches::Scroll({300, 200}, 1);
    engine.Step(30);
    EXPECT_EQ(parted, 0);
}

TEST_F(Gestures, TwoFingersPinch) {
    board.Object().AddComponent<TapRecognizer>();
    board.Object().AddComponent<PinchRecognizer>();
    board.Object().AddComponent<DragRecognizer>();
    Touches::Down(0, {100, 100});
    Touches::Move(0, {120, 100});
    engine.Step();
    Touches::Down(1, {220, 100});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Started 20,0, Ended 0,0") << "a second finger ends the drag";
    Touches::Move(0, {100, 100});
    Touches::Move(1, {240, 100});
    engine.Step();
    Touches::Move(1, {210, 100});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Started 40, Updated -30");
    ASSERT_EQ(board.last.fingers.size(), 2u);
    EXPECT_EQ(board.last.fingers[1].previousPosition, Vec2(240, 100));
    EXPECT_EQ(board.last.position, Vec2(155, 100));
    Touches::Up(0, {100, 100});
    engine.Step();
    Touches::Move(1, {250, 100});
    Touches::Up(1, {250, 100});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Ended 0, Started 40,0, Ended 40,0") << "the finger that stays may drag on";
}

TEST_F(Gestures, AFingerThatWasNeverSeenLiftingHasNotTapped) {
    board.Object().AddComponent<TapRecognizer>();
    Touches::Down(0, {100, 100});
    engine.Step(3);
    Tap({300, 200});
    EXPECT_EQ(engine.Recorded(), "tap");
    EXPECT_EQ(board.position, Vec2(300, 200));

    Touches::Down(1, {100, 100});
    engine.Step(3);
    Tap();
    EXPECT_EQ(engine.Recorded(), "") << "two fingers may be there";
    engine.Step(11, 1);
    Tap();
    EXPECT_EQ(engine.Recorded(), "tap");
}

TEST_F(Gestures, ARecognizerMayEndInItsOwnEvent) {
    auto& taps = engine.Add<TapRecognizer>("Gone");
    board.Object().AddComponent<TapRecognizer>();
    EXPECT_EQ(GestureKit::Recognizers().size(), 2u);
    const Subscription told = taps.gesture.Listen([&](Gesture&) { taps.Object().Destroy(); });
    Tap();
    EXPECT_EQ(engine.Recorded(), "tap");
    EXPECT_EQ(GestureKit::Recognizers().size(), 1u);
    engine.Player().Quit();
    EXPECT_FALSE(GestureKit::Exists());
}

}  // namespace
