#include "engine/drawing/Window.h"
#include "engine/input/ComesUnasked.h"
#include "engine/input/FastTaps.h"
#include "engine/input/GestureKit.h"
#include "engine/input/Keys.h"
#include "engine/input/TouchInput.h"
#include "engine/sound/Film.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/ui/BackKeyTarget.h"
#include "engine/ui/PopIn.h"
#include "engine/ui/UIButton.h"
#include "support/UIStage.h"
#include <SDL2/SDL_events.h>

using namespace engine;

namespace {

/// Records the events that its object gets.
class Receiver : public Component {
public:
    void OnPress(bool down) { Tell(down ? "pressed" : "released"); }
    void OnClick() { Tell("clicked"); }
    void OnHover(bool over) { Tell(over ? "under the mouse" : "left"); }
    void OnScroll(float steps) { Tell(steps > 0 ? "scrolled up" : "scrolled down"); }
    void OnTap() { Tell("tapped"); }
    void OnPointerDown() override { Tell("pointed at"); }

    ACTIONS(OnPress, OnClick, OnHover, OnScroll, OnTap)

private:
    void Tell(std::string what) { SteppedEngine::Record(Name() + ' ' + what); }
};

class Input : public UIStage {
protected:
    Receiver& AddReceiver(std::string name, float x, int depth) {
        SceneObject& object = Add(std::move(name), x);
        auto& widget = AddWidget<UIWidget>(object, 100, 100);
        widget.SetDepth(depth);
        UIKit::AddCollider(&widget);
        return object.AddComponent<Receiver>();
    }
    void Send(const SDL_Event& event) { Window::Current().events.Raise(event); }
};

TEST_F(Input, OneTapIsForTheTopWidgetAlone) {
    AddReceiver("Top", 0, 5);
    AddReceiver("Below", 20, 2);
    auto& ground = engine.Add<Receiver>("Ground");
    ground.Object().AddComponent<TapRecognizer>();
    GestureKit::SetFilter(&ground, [](int, Vec2 position) { return !UICamera::Raycast(position); });
    const Subscription clicks = UICamera::OnAnyClick().Listen(
        [](SceneObject* hit) { SteppedEngine::Record("click on " + (hit ? hit->Name() : "nothing")); });

    Touches::Tap(OnScreen(10, 0));
    engine.Step(3);
    EXPECT_EQ(engine.Recorded(), "Top pressed, Top released, click on Top, Top clicked");
    EXPECT_EQ(UICamera::CurrentTouch(), nullptr);
    Touches::Tap(OnScreen(300, 0));
    engine.Step(3);
    EXPECT_EQ(engine.Recorded(), "click on nothing, Ground tapped");
}

TEST_F(Input, ABlockerLetsTheRayThroughAsSoonAsItIsOff) {
    AddReceiver("Button", 0, 1);
    auto& panel = Add("Overlay").AddComponent<UIPanel>();
    panel.SetDepth(100);
    SceneObject& blocker = Add("Blocker", panel.Object());
    blocker.AddComponent<BoxCollider>().SetSize({4000, 4000, 0});
    EXPECT_EQ(UICamera::Raycast(OnScreen(0, 0)), &blocker);
    blocker.SetActive(false);
    EXPECT_EQ(UICamera::Raycast(OnScreen(0, 0))->Name(), "Button");
    EXPECT_EQ(UICamera::Raycast(OnScreen(300, 0)), nullptr);
}

TEST_F(Input, WhatIsDrawnOnTopIsHit) {
    auto& below = AddReceiver("Below", 0, 1);
    AddReceiver("Above", 20, 1);
    below.Object().SetActive(false);
    below.Object().SetActive(true);
    EXPECT_EQ(UICamera::Raycast(OnScreen(10, 0))->Name(), "Above") << "of the same depth, the later one in the tree";

    for (const char* name : {"First", "Second"}) {
        auto& panel = Add(name).AddComponent<UIPanel>();
        panel.SetDepth(2);
        Add("Blocker", panel.Object(), 300).AddComponent<BoxCollider>().SetSize({100, 100, 0});
    }
    const auto onTop = [&] { return UICamera::Raycast(OnScreen(300, 0))->Parent()->Name(); };
    EXPECT_EQ(onTop(), "Second");
    SceneObject& first = *root.Object().Child("First");
    first.SetActive(false);
    first.SetActive(true);
    EXPECT_EQ(onTop(), "First") << "of panels alike, the one that was opened last";

    // The button's picture is a child of it, in a window that has faded out.
    auto& window = Add("Window").AddComponent<UIPanel>();
    window.SetDepth(5);
    SceneObject& button = Add("Button", window.Object());
    button.AddComponent<BoxCollider>().SetSize({100, 100, 0});
    AddWidget<UIWidget>(Add("Picture", button), 100, 100);
    EXPECT_EQ(UICamera::Raycast(OnScreen(10, 0)), &button);
    window.SetAlpha(0);
    EXPECT_EQ(UICamera::Raycast(OnScreen(10, 0))->Name(), "Above");
    window.SetAlpha(0.001f);
    EXPECT_EQ(UICamera::Raycast(OnScreen(10, 0)), &button);
}

TEST_F(Input, ACameraThatTakesNoTouchesStillCoversWhatLiesBehindIt) {
    auto& eye = engine.Add<Camera>("Eye");
    eye.SetMain(true);
    eye.SetDepth(-1);
    eye.SetLayerMask(Layers::MaskOf(Layers::Default));
    auto& unit = engine.Add<Receiver>("Unit");
    unit.Transform().SetPosition({0, 0, 10});
    unit.Object().AddComponent<BoxCollider>().SetSize({50, 50, 1});
    AddReceiver("Button", 0, 1);
    auto& events = *camera.Get<UICamera>();
    const auto recordedAfterTaps = [&] {
        Touches::Tap(OnScreen(0, 0));
        Touches::Tap(OnScreen(200, 0));
        engine.Step(4);
        return engine.Recorded();
    };
    EXPECT_EQ(recordedAfterTaps(), "Button pressed, Button released, Button clicked, Unit pointed at");
    events.SetEnabled(false);
    EXPECT_EQ(recordedAfterTaps(), "Unit pointed at") << "beside the button";
    events.SetEnabled(true);
    events.SetUsesTouch(false);
    EXPECT_EQ(recordedAfterTaps(), "");
}

TEST_F(Input, WhatIsPointedAtMayEndItself) {
    struct Falling : Component {
        void OnPointerDown() override {
            SteppedEngine::Record("fell");
            Object().Destroy();
        }
    };
    auto& eye = engine.Add<Camera>("Eye");
    eye.SetMain(true);
    auto& unit = engine.Add<Falling>("Unit");
    unit.Transform().SetPosition({0, 0, 10});
    unit.Object().AddComponent<BoxCollider>();
    unit.Object().AddComponent<Receiver>();
    Touches::Tap(OnScreen(0, 0));
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "fell");
}

TEST_F(Input, TheSceneIsPointedAtBesideTheUI) {
    auto& eye = engine.Add<Camera>("Eye");
    eye.SetMain(true);
    eye.SetLayerMask(Layers::MaskOf(Layers::Default));
    for (const float far : {20.0f, 10.0f}) {
        auto& unit = engine.Add<Receiver>(far > 15 ? "Far" : "Near");
        unit.Transform().SetPosition({0, 0, far});
        unit.Object().AddComponent<BoxCollider>();
    }
    Touches::Tap(OnScreen(0, 0));
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Near pointed at");
    AddReceiver("Button", 0, 1);
    engine.Step(15);  // or the next tap would be the second half of a double click
    Touches::Tap(OnScreen(0, 0));
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Button pressed, Button released, Button clicked");
}

TEST_F(Input, FingersAndMouseOfTheSystemTakeTheSameRoad) {
    AddReceiver("Button", 100, 1);
    SDL_Event finger{.tfinger = {.type = SDL_FINGERDOWN, .fingerId = 7, .x = 612 / 1024.0f, .y = 0.5f}};
    Send(finger);
    finger.type = SDL_FINGERUP;
    Send(finger);
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Button pressed, Button released, Button clicked");

    Send({.motion = {.type = SDL_MOUSEMOTION, .x = 5, .y = 5}});
    engine.Step();
    Send({.motion = {.type = SDL_MOUSEMOTION, .x = 612, .y = 384}});
    Send({.wheel = {.type = SDL_MOUSEWHEEL, .y = -1, .mouseX = 612, .mouseY = 384}});
    engine.Step();
    Send({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 612, .y = 384}});
    Send({.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT, .x = 612, .y = 384}});
    Send({.motion = {.type = SDL_MOUSEMOTION, .x = 5, .y = 5}});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Button scrolled down, Button under the mouse, "
                                 "Button pressed, Button released, Button clicked, Button left");

    camera.Get<UICamera>()->SetUsesMouse(false);
    Send({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 612, .y = 384}});
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "");
}

TEST_F(Input, AMinimisedWindowLetsGoOfWhatTheMouseHeld) {
    AddReceiver("Button", 0, 1);
    auto& ground = engine.Add<Receiver>("Ground");
    ground.Object().AddComponent<TapRecognizer>();
    const Subscription drags = ground.Object().AddComponent<DragRecognizer>().gesture.Listen(
        [](Gesture&) { SteppedEngine::Record("dragged"); });
    const auto recordedAfterPressAt = [&](int x) {
        Send({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = x, .y = 384}});
        Send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}});
        Send({.motion = {.type = SDL_MOUSEMOTION, .x = 50, .y = 50}});
        engine.Step(2);
        return engine.Recorded();
    };
    EXPECT_EQ(recordedAfterPressAt(512), "Button pressed, Button released, Button under the mouse, Button left");
    EXPECT_EQ(recordedAfterPressAt(900), "");

    Touches::Tap(OnScreen(0, 0));
    engine.Step();
    engine.Recorded();
    EXPECT_EQ(recordedAfterPressAt(512), "") << "the second half of a double click";
}

TEST_F(Input, AFingerThatComesTwiceLetsGoOfWhatItHeld) {
    AddReceiver("First", 0, 1);
    AddReceiver("Second", 200, 1);
    Touches::Down(0, OnScreen(0, 0));
    Touches::Down(0, OnScreen(200, 0));
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "First pressed, First released, Second pressed");
}

TEST_F(Input, ATapRightAfterAClickIsNotForWhatThatHasBrought) {
    const auto recordedAfterTapAt = [&](float x) {
        Touches::Tap(OnScreen(x, 0));
        engine.Step();
        return engine.Recorded();
    };
    constexpr auto Clicked = "Row pressed, Row released, Row clicked";
    AddReceiver("Behind", 0, 1);
    AddReceiver("Beside", 60, 3);
    Ref<SceneObject> row = &AddReceiver("Row", 0, 5).Object();
    EXPECT_EQ(recordedAfterTapAt(0), Clicked);

    row->Destroy();
    engine.Step(1, 2);  // a slow frame, in which the player couldn't see yet what lies behind
    for (int tap = 0; tap < 5; ++tap) {
        EXPECT_EQ(recordedAfterTapAt(0), "") << "whoever taps on and on hasn't looked";
        engine.Step(9);
    }
    EXPECT_EQ(recordedAfterTapAt(60), "Beside pressed, Beside released, Beside clicked");
    EXPECT_EQ(recordedAfterTapAt(0), "Behind pressed, Behind released, Behind clicked");

    EXPECT_EQ(recordedAfterTapAt(300), "");
    AddReceiver("Page", 300, 1);
    EXPECT_EQ(recordedAfterTapAt(300), "") << "a tap on the scene has opened it";

    AddReceiver("Close", -300, 1);
    EXPECT_EQ(recordedAfterTapAt(-246), "");
    EXPECT_EQ(recordedAfterTapAt(-254), "Close pressed, Close released, Close clicked")
        << "the first tap has missed it";

    const auto ask = [this] {
        SceneObject& question = Add("Question");
        question.AddComponent<UIPanel>().SetDepth(9);
        AddReceiver("Yes", 0, 1).Object().SetParent(&question);
        return Ref(question);
    };
    const Ref<SceneObject> first = ask();
    EXPECT_EQ(recordedAfterTapAt(0), "Yes pressed, Yes released, Yes clicked");
    first->Destroy();
    ask();
    EXPECT_EQ(recordedAfterTapAt(0), "") << "the next question";

    // A page that opens late, as after a server's answer, has an impatient finger on it just as well.
    AddReceiver("Open", 200, 3);
    EXPECT_EQ(recordedAfterTapAt(200), "Open pressed, Open released, Open clicked");
    engine.Step(60);
    AddReceiver("Late", 200, 5);
    engine.Step();
    EXPECT_EQ(recordedAfterTapAt(200), "");
    engine.Step(15);
    EXPECT_EQ(recordedAfterTapAt(200), "Late pressed, Late released, Late clicked");
    AddReceiver("List", 200, 6);
    engine.Step();
    Touches::Down(0, OnScreen(200, 0));
    Touches::Move(0, OnScreen(230, 0));
    Touches::Up(0, OnScreen(230, 0));
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "List pressed, List released") << "a finger that drags means what it moves";
    EXPECT_EQ(recordedAfterTapAt(200), "List pressed, List released, List clicked");
    AddReceiver("Row", 200, 7);
    Touches::Scroll(OnScreen(200, 0), 1);
    engine.Step();
    engine.Recorded();
    EXPECT_EQ(recordedAfterTapAt(200), Clicked) << "the player has brought it there himself";

    AddReceiver("Notice", 200, 8);
    engine.Step();
    int ignored = 0;
    for (; ignored < 20 && recordedAfterTapAt(200).empty(); ++ignored) engine.Step(9);
    EXPECT_EQ(ignored, 5) << "three taps a second are ignored for a second and a half";
}

TEST_F(Input, InALongFrameATapAfterAClickMeetsWhatThisHasOpened) {
    AddReceiver("Close", 0, 1);
    for (const int finger : {0, 1}) {
        SceneObject& buy = AddReceiver("Buy", 200, 1).Object();
        Touches::Down(0, OnScreen(0, 0));
        if (finger == 1) Touches::Down(1, OnScreen(200, 0));
        Touches::Up(0, OnScreen(0, 0));
        if (finger == 0) Touches::Down(0, OnScreen(200, 0));
        Touches::Up(finger, OnScreen(200, 0));
        engine.Step();
        EXPECT_TRUE(engine.Recorded().ends_with("Close clicked"));
        buy.Destroy();
        engine.Step();
        AddReceiver("Next", 200, 1);
        engine.Step(3);
        EXPECT_EQ(engine.Recorded(), finger == 0 ? "Next pressed, Next released, Next clicked" : "");
        engine.Step(30);
    }
}

TEST_F(Input, ADoubleClickActsOnceUnlessItIsOnSomethingForFastTaps) {
    const auto clicksOfTapAt = [&](float x) {
        Touches::Tap(OnScreen(x, 0));
        engine.Step();
        const std::string all = engine.Recorded();
        return all.ends_with("clicked") ? 1 : all.empty() ? 0 : -1;
    };
    Ref<SceneObject> buy = &AddReceiver("Buy", 0, 1).Object();
    EXPECT_EQ(clicksOfTapAt(0), 1);
    EXPECT_EQ(clicksOfTapAt(0), 0);
    engine.Step(12);
    EXPECT_EQ(clicksOfTapAt(0), 1) << "the player has seen what the first has done";

    auto& events = *camera.Get<UICamera>();
    events.SetEnabled(false);  // a request is under way
    engine.Step(60);
    EXPECT_EQ(clicksOfTapAt(0), 0);
    events.SetEnabled(true);
    buy->Destroy();
    buy = &AddReceiver("Buy", 0, 1).Object();
    engine.Step();
    EXPECT_EQ(clicksOfTapAt(0), 0) << "the next of a list has its price, too";
    engine.Step(12);
    EXPECT_EQ(clicksOfTapAt(0), 1);

    SceneObject& list = Add("List");
    for (const int number : {1, 2})
        AddReceiver("Card_" + std::to_string(number), 110.0f * number - 400, 1).Object().SetParent(&list);
    EXPECT_EQ(clicksOfTapAt(-290), 1);
    engine.Step(12);
    list.Transform().SetLocalPosition({-110, 0, 0});
    engine.Step();
    EXPECT_EQ(clicksOfTapAt(-290), 1) << "the list has glided on to the next card";

    AddReceiver("More", 200, 1).Object().AddComponent<FastTaps>();
    for (int i = 0; i < 4; ++i) EXPECT_EQ(clicksOfTapAt(200), 1);
}

TEST_F(Input, AButtonThatComesUnaskedTakesNoTapBeforeItIsNoticed) {
    SceneObject& endTurn = AddReceiver("EndTurn", 0, 1).Object();
    endTurn.AddComponent<ComesUnasked>();
    for (int turn = 0; turn < 2; ++turn) {
        endTurn.SetActive(true);
        engine.Step(15);
        Touches::Tap(OnScreen(0, 0));
        engine.Step(15);
        EXPECT_EQ(engine.Recorded(), "");
        Touches::Tap(OnScreen(0, 0));
        engine.Step();
        EXPECT_EQ(engine.Recorded(), "EndTurn pressed, EndTurn released, EndTurn clicked");
        endTurn.SetActive(false);
    }

    endTurn.SetActive(true);
    Touches::Down(TouchInput::Mouse, OnScreen(0, 0));
    Touches::Up(TouchInput::Mouse, OnScreen(100, 0));
    engine.Step(60);
    EXPECT_EQ(engine.Recorded(), "EndTurn pressed, EndTurn released") << "a drag is meant for it";
    Touches::Move(TouchInput::Mouse, OnScreen(200, 0));
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "") << "no mouse button is down any longer";
}

TEST_F(Input, APopupThatNoClickHasBroughtTakesNoTapBeforeItIsSeen) {
    AddReceiver("Open", 200, 1);
    SceneObject& popup = AddReceiver("Popup", 0, 1).Object();
    popup.AddComponent<PopIn>();
    for (const bool isAsked : {false, true}) {
        popup.SetActive(false);
        engine.Step(60);
        if (isAsked) Touches::Tap(OnScreen(200, 0));
        engine.Step(6);
        engine.Recorded();
        popup.SetActive(true);
        engine.Step(3);
        Touches::Tap(OnScreen(0, 0));
        engine.Step();
        EXPECT_EQ(engine.Recorded(), isAsked ? "Popup pressed, Popup released, Popup clicked" : "");
    }
    popup.SetActive(false);
    engine.Step(60);
    popup.SetActive(true);
    engine.Step(30);
    Touches::Tap(OnScreen(0, 0));
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Popup pressed, Popup released, Popup clicked");
}

TEST_F(Input, QuickTapsOnTheWayBackLeavePageAfterPageButNoPopup) {
    std::vector<SceneObject*> pages;
    for (const char* name : {"Popup", "Second", "First"}) {
        pages.push_back(&Add(name));
        pages.back()->AddComponent<UIPanel>().SetDepth(static_cast<int>(pages.size()));
        SceneObject& back = AddReceiver(name, 0, 1).Object();
        back.AddComponent<BackKeyTarget>();
        back.SetParent(pages.back());
    }
    pages.front()->AddComponent<PopIn>();
    Touches::Tap(OnScreen(0, 0));  // closes something that the first page shows
    engine.Step(9);
    engine.Recorded();
    for (const char* left :
         {"First pressed, First released, First clicked", "Second pressed, Second released, Second clicked", ""}) {
        Touches::Tap(OnScreen(0, 0));
        engine.Step();
        EXPECT_EQ(engine.Recorded(), left);
        pages.back()->Destroy();
        pages.pop_back();
        engine.Step();
        Touches::Tap(OnScreen(0, 0));
        engine.Step();
        EXPECT_EQ(engine.Recorded(), "") << "a double click leaves one page";
        engine.Step(6);
    }
}

TEST_F(Input, AnIgnoredFingerWhoseLiftIsNeverReportedLeavesNoTrace) {
    AddReceiver("First", 0, 1);
    AddReceiver("Second", 200, 1);
    Touches::Tap(OnScreen(0, 0));
    engine.Step();
    Touches::Down(0, OnScreen(0, 0));
    engine.Step();
    engine.Recorded();
    Touches::Tap(OnScreen(200, 0));
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "Second pressed, Second released, Second clicked");
}

TEST_F(Input, AFingerMayTrembleAsMuchOnTheSceneAsInTheUI) {
    camera.Get<UICamera>()->SetDragThreshold(30);
    AddReceiver("Button", 0, 1);
    engine.Add<Receiver>("Ground").Object().AddComponent<TapRecognizer>();
    GestureKit::SetFilter(&root, [](int, Vec2 position) { return !UICamera::Raycast(position); });
    const auto recordedAfterTapThatMoves = [&](float x, float by) {
        Touches::Down(0, OnScreen(x, 0));
        Touches::Move(0, OnScreen(x + by, 0));
        Touches::Up(0, OnScreen(x, 0));
        engine.Step(15);
        return engine.Recorded();
    };
    EXPECT_EQ(recordedAfterTapThatMoves(0, 29), "Button pressed, Button released, Button clicked");
    EXPECT_EQ(recordedAfterTapThatMoves(300, 29), "Ground tapped");
    EXPECT_EQ(recordedAfterTapThatMoves(0, 31), "Button pressed, Button released");
    EXPECT_EQ(recordedAfterTapThatMoves(300, 31), "");
}

TEST_F(Input, KeysCountInOneFrame) {
    const auto press = [this](SDL_Keycode code, bool repeats) {
        Send({.key = {.type = SDL_KEYDOWN, .repeat = repeats, .keysym = {.sym = code}}});
    };
    press(SDLK_AC_BACK, false);
    press('m', false);
    press(SDLK_BACKSPACE, true);
    press(SDLK_RETURN, true);
    SDL_Event written{.text = {.type = SDL_TEXTINPUT, .text = "ä"}};
    Send(written);
    Keys::Write("b");
    EXPECT_FALSE(Keys::WentDown(27)) << "not before the next frame";
    engine.Step();
    EXPECT_TRUE(Keys::WentDown(27));
    EXPECT_TRUE(Keys::WentDown('M'));
    EXPECT_TRUE(Keys::WentDown(Key::Backspace));
    EXPECT_FALSE(Keys::WentDown(Key::Return)) << "one long press submits once";
    std::string text;
    for (const Stroke& stroke : Keys::TakeAll()) text += stroke.text;
    EXPECT_EQ(text, "äb");
    EXPECT_FALSE(Keys::WentDown('M')) << "a key has one taker";

    bool wasAsked = false;
    engine.Player().Post([&] { wasAsked = !Keys::WentDown(27) && Keys::TakeAll().empty(); });
    engine.Step();
    EXPECT_TRUE(wasAsked) << "early in the next frame they are old";
    EXPECT_FALSE(Keys::WentDown('M'));
}

TEST_F(Input, AFilmIsNotShownInASteppedRun) {
    Film::Play("movies/Intro.mp4");
    EXPECT_FALSE(Film::IsPlaying());
}

TEST(Film, GoesWithATapOrTheBackKey) {
    const ScratchFolder data;
    {
        Player player({.data = data.Path()});
        Film::Play("movies/Intro.mp4");
        EXPECT_FALSE(Film::IsPlaying()) << "there is nowhere to show it";
        SceneObject::Make("Loading screen at rest").AddComponent<UIRoot>();
        auto& root = SceneObject::Make("UI").AddComponent<UIRoot>();
        root.Object().SetLayer(Layers::UI);
        auto& camera = UIKit::AddChild<Camera>(root.Object(), "Camera");
        camera.SetOrthographic(true);
        camera.SetOrthographicSize(1);
        camera.SetPlanes(-10, 100);
        camera.Object().AddComponent<UICamera>();
        Film::Play("movies/Unlock_Archers.mp4", Color::White);
        player.Step();
        ASSERT_TRUE(Film::IsPlaying());
        EXPECT_EQ(root.Object().Child("Film/Title")->Get<UILabel>()->Text(), "Unlock Archers");
        Touches::Tap(Vec2(3, 3));
        player.Step();
        EXPECT_FALSE(Film::IsPlaying());

        Film::Play("movies/Unlock_Archers.mp4");
        player.Step();
        Keys::Press(Key::Escape);
        player.Step();
        EXPECT_FALSE(Film::IsPlaying());
    }
}

}  // namespace
