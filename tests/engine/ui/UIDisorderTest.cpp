#include "engine/drawing/Graphics.h"
#include "engine/drawing/Window.h"
#include "engine/input/Keys.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UIPopupList.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UITable.h"
#include "engine/ui/UIToggle.h"
#include "support/UIStage.h"
#include <SDL2/SDL_video.h>

using namespace engine;

namespace {

class UIDisorder : public UIStage {
protected:
    /// An object with its own panel, which one of its own events destroys.
    struct Room {
        SceneObject& object;
        std::function<void()> end = [this] {
            SteppedEngine::Record("end");
            object.Destroy();
        };
    };
    Room AddRoom() {
        SceneObject& object = Add("Room");
        object.AddComponent<UIPanel>();
        AddWidget<UISprite>(object, 400, 300);
        return {object};
    }
    void Swipe(float by) {
        Touches::Down(0, OnScreen(0, 10));
        for (int i = 1; i <= 4; ++i) {
            Touches::Move(0, OnScreen(0, 10 + by * static_cast<float>(i) / 4));
            engine.Step();
        }
        Touches::Up(0, OnScreen(0, 10 + by));
        engine.Step(20);
    }
};

TEST_F(UIDisorder, AnythingMayBeDestroyedByItsOwnEvents) {
    Subscription told;
    const std::vector<std::pair<const char*, std::function<void(Room&, SceneObject&)>>> cases = {
        {"click",
         [&](Room& room, SceneObject& object) {
             object.AddComponent<UIButton>().clicks.Add(nullptr, room.end);
             Touches::Tap(object);
         }},
        {"press",
         [&](Room& room, SceneObject& object) {
             told = object.AddComponent<UIButton>().presses.Listen([&room](bool down) { down ? room.end() : void(); });
             Touches::Tap(object);
         }},
        {"toggle",
         [&](Room& room, SceneObject& object) {
             auto& toggle = object.AddComponent<UIToggle>();
             toggle.SetMark(AddWidget<UISprite>(Add("Mark", object), 10, 10));
             toggle.changes.Add(nullptr, room.end);
             Touches::Tap(object);
         }},
        {"slider",
         [&](Room& room, SceneObject& object) {
             auto& slider = object.AddComponent<UISlider>();
             slider.changes.Add(nullptr, room.end);
             Touches::Tap(object);
         }},
        {"written",
         [&](Room& room, SceneObject& object) {
             auto& input = object.AddComponent<UIInput>();
             input.SetLabel(AddWidget<UILabel>(Add("Text", object), 100, 30));
             input.changes.Add(nullptr, room.end);
             input.SetSelected(true);
             Keys::Write("a");
             Keys::Press(Key::Backspace);
             Keys::Press(Key::Return);
         }},
        {"submitted",
         [&](Room& room, SceneObject& object) {
             auto& input = object.AddComponent<UIInput>();
             input.submits.Add(nullptr, room.end);
             input.SetSelected(true);
             Keys::Press(Key::Return);
         }},
        {"chosen",
         [&](Room& room, SceneObject& object) {
             auto& list = object.AddComponent<UIPopupList>();
             list.SetItems({"a", "b"});
             list.changes.Add(nullptr, room.end);
             list.Open();
             engine.Step();
             Touches::Tap(*SceneObject::Find("PopupList/Sheet/b"));
         }},
        {"arranged",
         [&](Room& room, SceneObject& object) {
             auto& grid = object.AddComponent<UIGrid>();
             told = grid.repositioned.Listen(room.end);
             grid.RepositionLater();
         }},
    };
    float x = 0;
    for (const auto& [name, run] : cases) {
        Room room = AddRoom();
        SceneObject& object = Add("Thing", room.object, x += 20);  // or it would be tapped by a double click
        AddWidget<UISprite>(object, 100, 40);
        run(room, object);
        engine.Step(5);
        EXPECT_EQ(engine.Recorded(), "end") << name;
    }
}

TEST_F(UIDisorder, AListMayBeDestroyedWhileItMoves) {
    Subscription told;
    const std::vector<std::pair<const char*, std::function<void(Room&, UIScrollView&)>>> cases = {
        {"start", [&](Room& room, UIScrollView& view) { told = view.dragStarted.Listen(room.end); }},
        {"finish", [&](Room& room, UIScrollView& view) { told = view.dragFinished.Listen(room.end); }},
        {"momentum", [&](Room& room, UIScrollView& view) { told = view.momentumMoved.Listen(room.end); }},
        {"center",
         [](Room& room, UIScrollView& view) {
             view.Object().AddComponent<UICenterOnChild>().onCenter = [&](SceneObject*) { room.end(); };
         }},
    };
    for (const auto& [name, listen] : cases) {
        Room room = AddRoom();
        SceneObject& list = Add("List", room.object);
        auto& panel = list.AddComponent<UIPanel>();
        panel.SetClipping(PanelClipping::Soft);
        auto& view = list.AddComponent<UIScrollView>();
        for (int i = 0; i < 20; ++i) {
            SceneObject& row = Add("Row", list, 0, static_cast<float>(75 - i * 50));
            AddWidget<UISprite>(row, 180, 50);
            row.AddComponent<UIDragScrollView>();
        }
        listen(room, view);
        engine.Step();
        Swipe(100);
        EXPECT_EQ(engine.Recorded(), "end") << name;
    }
}

TEST_F(UIDisorder, AlphaPassesDownWhateverIsAddedLater) {
    Room room = AddRoom();  // the sprite is on the same object as the panel
    SceneObject& page = Add("Page", room.object);
    auto& inner = Add("Inner", page).AddComponent<UIPanel>();
    auto& text = AddWidget<UILabel>(Add("Text", inner.Object()), 100, 20);
    engine.Step();
    room.object.Get<UIPanel>()->SetAlpha(0.5f);
    EXPECT_FLOAT_EQ(room.object.Get<UISprite>()->FinalAlpha(), 0.5f);
    EXPECT_FLOAT_EQ(text.FinalAlpha(), 0.5f);
    page.AddComponent<UIWidget>().SetAlpha(0.5f);
    engine.Step();
    EXPECT_FLOAT_EQ(text.FinalAlpha(), 0.25f);
}

TEST_F(UIDisorder, WidgetsOutliveTheirPanel) {
    auto& inner = Add("Inner").AddComponent<UIPanel>();
    auto& sprite = AddWidget<UISprite>(inner.Object(), 100, 20);
    engine.Step();
    ASSERT_EQ(sprite.Panel(), &inner);
    inner.Destroy();
    engine.Step();
    EXPECT_EQ(sprite.Panel(), &root.Panel());
}

TEST_F(UIDisorder, WhatIsMadeOutsideOfTheUIIsDrawnByThePanelThatItIsPutInto) {
    auto& screen = Add("Screen").AddComponent<UIPanel>();
    screen.SetDepth(5);
    const auto make = [] {
        SceneObject& object = SceneObject::Make("Item");
        return &object.AddComponent<UISprite>();
    };
    UISprite* item = make();
    UISprite* faded = make();
    faded->Panel()->SetAlpha(0.5f);
    for (UISprite* sprite : {item, faded}) sprite->Object().SetParent(&screen.Object());
    engine.Step();
    EXPECT_EQ(item->Panel(), &screen);
    EXPECT_EQ(&faded->Panel()->Object(), &faded->Object()) << "somebody needs this one";
}

TEST_F(UIDisorder, LongTextsOfAnyKindStayWithinTheirLabel) {
    const std::vector<std::string_view> parts = {"word ",
                                                 "w",
                                                 "[",
                                                 "[FF0000]w",
                                                 "[b]x[/b",
                                                 "\xF0\x9F\x98\x80",
                                                 "\xD9\x85\xD8\xB1\xD8\xAD\xD8\xA8\xD8\xA7 \xE4\xBD\xA0\xE5\xA5\xBD",
                                                 "\xFF\xC0",
                                                 "\n",
                                                 std::string_view("\0", 1)};
    auto& label = AddWidget<UILabel>(Add("Label"), 200, 30);
    auto& input = Add("Input").AddComponent<UIInput>();
    input.SetLabel(AddWidget<UILabel>(Add("Text"), 200, 30));
    input.SetSelected(true);
    for (const std::string_view part : parts) {
        std::string text;
        while (text.size() < 5000) text += part;
        for (const LabelOverflow overflow : {LabelOverflow::Shrink, LabelOverflow::GrowHeight}) {
            label.SetOverflow(overflow);
            label.SetSize(200, 30);
            label.SetText(text);
            label.Geometry();
            EXPECT_LE(label.PrintedSize().x, 200.5f) << part;
            label.SetSize(0, 0);
            label.Geometry();
        }
        EXPECT_GE(static_cast<float>(label.Height()), label.PrintedSize().y) << part;
        input.SetValue(text);
        EXPECT_LE(input.Label()->PrintedSize().x, 200.5f) << part;
        EXPECT_TRUE(input.Label()->PrintedSize().y <= 30 || part == "\n") << part;
    }
}

TEST_F(UIDisorder, ATableGivesAListTheRoomOfItsWindow) {
    SceneObject& object = Add("Table");
    auto& table = object.AddComponent<UITable>();
    table.SetColumns(1);
    SceneObject& list = Add("List", Add("First", object));
    auto& panel = list.AddComponent<UIPanel>();
    panel.SetClipping(PanelClipping::Soft);
    panel.SetBaseRegion({50, -50}, {100, 100});
    for (int i = 0; i < 10; ++i) AddWidget<UISprite>(Add("Row", list, 0, static_cast<float>(-i * 50)), 100, 50);
    AddWidget<UISprite>(Add("Second", object), 100, 20);
    engine.Step();
    EXPECT_EQ(object.Children()[1]->Transform().LocalPosition(), Vec3(50, -110));
}

TEST_F(UIDisorder, ATapIntoALongLineSetsTheCursorWhereItWas) {
    auto& label = AddWidget<UILabel>(Add("Label"), 200, 30);
    label.SetAlignment(TextAlignment::Left);
    auto& input = label.Object().AddComponent<UIInput>();
    input.SetLabel(label);
    input.SetValue("a long line of which only a part can be seen at any time");
    input.SetSelected(true);
    ASSERT_TRUE(label.Text().ends_with("any time"));
    Touches::Tap(OnScreen(label.PrintedSize().x - 108, 0));  // just before the last letter
    engine.Step();
    Keys::Write("!");
    engine.Step();
    EXPECT_EQ(input.Value(), "a long line of which only a part can be seen at any tim!e");
}

TEST_F(UIDisorder, TheCursorOfAnEmptyInputStandsWhereTheFirstLetterWillBe) {
    auto& label = AddWidget<UILabel>(Add("Label"), 200, 30);
    auto& input = label.Object().AddComponent<UIInput>();
    input.SetLabel(label);
    input.SetSelected(true);
    const Transform& cursor = SceneObject::Find("Cursor")->Transform();
    const float height = cursor.LocalPosition().y;
    input.SetValue("a");
    EXPECT_EQ(cursor.LocalPosition().y, height);
}

TEST_F(UIDisorder, APopupListStaysOnTheScreen) {
    for (const Vec2 corner : {Vec2(-490, -370), Vec2(490, 370), Vec2(490, -370), Vec2(0, 0)}) {
        SceneObject& object = Add("Faction", corner.x, corner.y);
        AddWidget<UISprite>(object, 40, 700);
        auto& list = object.AddComponent<UIPopupList>();
        list.SetItems({"1", "2", "3", "4", "5", "6", "7", "8", "9"});
        list.Open();
        const Corners sheet = SceneObject::Find("PopupList/Sheet")->Get<UIWidget>()->WorldCorners();
        const Vec2 low = camera.WorldToScreen(sheet[0]).XY(), high = camera.WorldToScreen(sheet[2]).XY();
        EXPECT_GE(low.x, 0);
        EXPECT_GE(low.y, 0);
        EXPECT_LE(high.x, 1024);
        EXPECT_LE(high.y, 768);
        object.Destroy();
    }
}

TEST_F(UIDisorder, AnchorsWrittenDirectlyAreFollowedInTheSameFrame) {
    std::vector<UIWidget*> all;
    for (int i = 0; i < 1000; ++i) all.push_back(&AddWidget<UIWidget>(Add("Widget"), 10, 10));
    for (UIWidget* widget : all) widget->leftAnchor = {&root.Object(), 0, 0};
    engine.Step();
    for (const UIWidget* widget : all) ASSERT_EQ(widget->Transform().LocalPosition().x, -507);
}

TEST_F(UIDisorder, AListKnowsOfRowsThatHaveComeAndOfFingersThatHaveGone) {
    SceneObject& list = Add("List");
    auto& panel = list.AddComponent<UIPanel>();
    panel.SetClipping(PanelClipping::Soft);
    panel.SetBaseRegion({0, 0}, {200, 300});
    auto& view = list.AddComponent<UIScrollView>();
    SceneObject& rows = Add("Rows", list, 0, 125);
    auto& grid = rows.AddComponent<UIGrid>();
    grid.SetCellHeight(50);
    grid.SetMaxPerLine(1);
    const auto add = [&](int count) {
        for (int i = 0; i < count; ++i) {
            SceneObject& row = Add("Row", rows);
            AddWidget<UISprite>(row, 180, 50);
            row.AddComponent<UIDragScrollView>();
        }
        grid.RepositionLater();
        engine.Step(2);
    };
    add(3);
    add(20);
    Touches::Scroll(OnScreen(0, 100), -1);
    engine.Step(60);
    EXPECT_NEAR(list.Transform().LocalPosition().y, 90, 1);

    Touches::Down(1, OnScreen(0, 100));
    engine.Step();
    Touches::Move(1, OnScreen(0, 130));
    engine.Step();
    rows.Children()[2]->SetActive(false);  // the row under the finger
    engine.Step(60);
    view.ResetPosition();
    Touches::Up(1, OnScreen(0, 130));
    Touches::Down(0, OnScreen(0, 0));
    Touches::Move(0, OnScreen(0, 60));
    engine.Step();
    EXPECT_NEAR(list.Transform().LocalPosition().y, 60, 1);
}

class Resized : public UIStage {
protected:
    Resized() : UIStage({.display = Display::OffScreen}) {}
};

TEST_F(Resized, LettersAreDrawnForTheNewSizeOfTheScreen) {
    auto& label = AddWidget<UILabel>(Add("Label"), 200, 30);
    label.SetText("w");
    engine.Step();
    const auto width = [&] {
        const auto& corners = label.Geometry().Vertices();
        return corners.at(2).u - corners.at(0).u;
    };
    const float before = width();
    SDL_SetWindowSize(Window::Current().Handle(), 2048, 1536);
    engine.Step(2);
    ASSERT_EQ(Graphics::ScreenWidth(), 2048);
    EXPECT_GT(width(), before * 1.5f);
}

}  // namespace
