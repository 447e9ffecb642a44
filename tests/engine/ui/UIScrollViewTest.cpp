/*
 * Drives a scroll view with simulated fingers and the wheel and checks how far its content has
 * moved. The list object carries both the clipping panel and the view; a drag moves the list, and
 * the clip offset goes the opposite way, so that the window stays where it is. Touches are queued
 * by the test and take effect in the frames that Step runs, while calls such as SetDragAmount or
 * MoveRelative act at once. With n rows of 100, the offset runs from 0 to 100 · n - 300 once they
 * overfill the window, so ten rows end at 700.
 */
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UITable.h"
#include "support/UIStage.h"

using namespace engine;

namespace {

/// Counts how often its content has moved.
class WatchedView : public UIScrollView {
public:
    int moves = 0;
    void UpdateScrollbars(bool recalculate) override {
        // Counts each call, so a test that calls this itself raises the number too. Passing the
        // call on keeps the bars working.
        ++moves;
        UIScrollView::UpdateScrollbars(recalculate);
    }
    FIELDS_OF(UIScrollView)
};

/// A scroll view of 200 × 300 in the centre of the screen, with rows of height 100 that start at its upper edge.
class Scrolling : public UIStage {
protected:
    Scrolling() {
        panel.SetClipping(PanelClipping::Soft);
        panel.SetBaseRegion({0, 0}, {200, 300});
    }
    void AddRows(int count) {
        for (int i = 0; i < count; ++i) {
            // The window reaches up to y 150, so the first row, 100 high, has its centre at 100,
            // and row i lies i · 100 below it.
            SceneObject& row = Add("Row" + std::to_string(i), list, 0, 100 - static_cast<float>(i) * 100);
            AddWidget<UISprite>(row, 180, 100);
            // No view is named here, so the component has to find the one above it by itself.
            row.AddComponent<UIDragScrollView>();
            rows.push_back(&row);
        }
        engine.Step();
    }
    // Grows as the content moves up, towards later rows.
    float Offset() const { return list.Transform().LocalPosition().y; }
    // Moves the finger in equal parts, one per frame: from -50 to 100 in 10 frames is 15 a frame.
    // The finger stays down, so the caller decides when to lift it with Touches::Up.
    void Drag(float from, float to, int frames) {
        Touches::Down(0, OnScreen(0, from));
        for (int i = 1; i <= frames; ++i) {
            Touches::Move(0, OnScreen(0, from + (to - from) * static_cast<float>(i) / static_cast<float>(frames)));
            engine.Step();
        }
    }
    // 120 frames are enough for momentum and springs to come to rest in these tests.
    void Rest() { engine.Step(120); }

    // The order of these members matters: the panel and the view are added to the list, which must
    // exist first.
    SceneObject& list = Add("List");
    UIPanel& panel = list.AddComponent<UIPanel>();
    WatchedView& view = list.AddComponent<WatchedView>();
    std::vector<SceneObject*> rows;
};

TEST_F(Scrolling, ADragMovesTheContentAndTheWindowStays) {
    AddRows(10);
    const Corners window = panel.WorldCorners();
    const Subscription start = view.dragStarted.Listen([] { SteppedEngine::Record("start"); });
    const Subscription end = view.dragFinished.Listen([] { SteppedEngine::Record("end"); });
    const Subscription momentum = view.momentumMoved.Listen([] { SteppedEngine::Record("glide"); });
    const int moves = view.moves;
    Drag(-50, 100, 10);
    EXPECT_NEAR(Offset(), 150, 1);
    EXPECT_NEAR(panel.ClipOffset().y, -150, 1);
    EXPECT_EQ(panel.WorldCorners()[0], window[0]);
    // Leaves room for two frames in which the drag has not yet taken hold.
    EXPECT_GE(view.moves, moves + 8);
    // Moved up by 150, row 0 spans 200 to 300 and is above the window. Row 4 spans -200 to -100,
    // so its upper half is still in view above the lower edge at -150.
    EXPECT_FALSE(panel.Shows(*rows[0]->Get<UIWidget>()));
    EXPECT_TRUE(panel.Shows(*rows[4]->Get<UIWidget>()));

    Touches::Up(0, OnScreen(0, 100));
    engine.Step();
    // The glide is reported again as long as it lasts, so just the first 17 characters, one of
    // each event, are compared.
    EXPECT_EQ(engine.Recorded().substr(0, 17), "start, end, glide");
    Rest();
    const float rest = Offset();
    EXPECT_GT(rest, 200) << "the momentum carries on";
    // Well short of the end at 700, so it is the momentum that fades and not the edge that stops
    // it.
    EXPECT_LT(rest, 600);
    EXPECT_EQ(view.CurrentMomentum(), Vec3());
    engine.Step();
    EXPECT_EQ(Offset(), rest);
}

TEST_F(Scrolling, WhatIsDraggedOutOfTheWindowSpringsBack) {
    AddRows(10);
    Drag(100, -50, 10);
    // The finger went down by 150 from the very start of the list, so the content can follow only
    // part of the way.
    EXPECT_LT(Offset(), -20);
    EXPECT_GT(Offset(), -120) << "it follows ever more slowly";
    Touches::Up(0, OnScreen(0, -50));
    Rest();
    EXPECT_NEAR(Offset(), 0, 0.01f);

    view.SetDragAmount(0, 1);
    EXPECT_NEAR(Offset(), 700, 0.01f);
    // Pulls the content 150 further up although it is already at its end.
    Drag(-100, 50, 3);
    Touches::Up(0, OnScreen(0, 50));
    Rest();
    EXPECT_NEAR(Offset(), 700, 0.01f);
    rows.back()->Destroy();
    // The bounds are measured anew because a row is gone: 9 · 100 - 300 = 600 is now the furthest
    // offset, and the content stands 100 beyond it.
    view.UpdateBounds();
    EXPECT_TRUE(view.RestrictWithinBounds(true));
    EXPECT_NEAR(Offset(), 600, 0.01f);
    view.ResetPosition();
    EXPECT_EQ(Offset(), 0);
    EXPECT_EQ(panel.ClipOffset(), Vec2());
    panel.SetBaseRegion({0, 0}, {200, 400});
    engine.Step();
    // The upper edge of the window is now at 200 while the first row ends at 150, so the content
    // moves up by 50.
    EXPECT_NEAR(Offset(), 50, 0.01f) << "a window that has become larger is filled at once";
}

TEST_F(Scrolling, WhatFitsRestsAtItsStart) {
    AddRows(2);
    // Two rows are 200 high and fit into 300. With this flag the drag does nothing; without it the
    // content gives way and springs back.
    view.disableDragIfFits = true;
    Drag(50, 120, 5);
    EXPECT_NEAR(Offset(), 0, 0.01f);
    Touches::Up(0, OnScreen(0, 120));
    view.disableDragIfFits = false;
    Drag(50, -20, 5);
    EXPECT_LT(Offset(), -5);
    Touches::Up(0, OnScreen(0, -20));
    Rest();
    EXPECT_NEAR(Offset(), 0, 0.01f);
    view.SetDragEnabled(false);
    Drag(50, -20, 5);
    EXPECT_NEAR(Offset(), 0, 0.01f);
}

TEST_F(Scrolling, ARowThatMovesItsListIsNotClicked) {
    AddRows(10);
    auto& button = rows[1]->AddComponent<UIButton>();
    button.clicks.Add(&button, [] { SteppedEngine::Record("click"); });
    Drag(0, 60, 5);
    // The button lets go of its pressed state while the finger is still down, so lifting it can't
    // count as a click.
    EXPECT_EQ(button.State(), UIButtonState::Normal);
    Touches::Up(0, OnScreen(0, 60));
    Rest();
    EXPECT_EQ(engine.Recorded(), "");
    // Brings row 1 back to the middle of the window, where it can be tapped.
    view.ResetPosition();
    Touches::Tap(*rows[1]);
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "click");
}

TEST_F(Scrolling, WhatOnlyHoldsRowsDoesNotLieOverThem) {
    auto& content = AddWidget<UIWidget>(Add("Content", list, 0, 150), 200, 300);
    content.SetPivot(UIPivot::Top);
    // With the greatest depth there is, this widget lies in front of the row. It draws nothing
    // itself, and the tap has to reach the button behind it.
    content.SetDepth(std::numeric_limits<int>::max());
    content.Object().AddComponent<UIDragScrollView>().SetScrollView(view);
    SceneObject& row = Add("Row", content.Object());
    AddWidget<UISprite>(row, 180, 100);
    row.AddComponent<UIButton>().clicks.Add(nullptr, [] { SteppedEngine::Record("click"); });
    engine.Step();
    Touches::Tap(row);
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "click");
}

TEST_F(Scrolling, TheWheelAndTheBarMoveItWithinItsBounds) {
    SceneObject& barObject = Add("Bar", 120);
    AddWidget<UISprite>(barObject, 10, 300);
    auto& bar = barObject.AddComponent<UIScrollBar>();
    auto& piece = AddWidget<UISprite>(Add("Piece", barObject), 10, 300);
    bar.SetForeground(piece);
    view.SetBars(nullptr, bar);
    AddRows(10);
    view.UpdateScrollbars(true);
    // The window shows 300 of 1000. The piece is therefore 0.3 · 300 = 90 high, and at the top its
    // centre is at 150 - 45 = 105.
    EXPECT_NEAR(bar.BarSize(), 0.3f, 0.001f);
    EXPECT_NEAR(static_cast<float>(piece.Height()), 90, 1);
    EXPECT_NEAR(piece.Transform().LocalPosition().y, 105, 1) << "at the top";

    Touches::Scroll(OnScreen(0, 0), -1);
    Rest();
    EXPECT_NEAR(Offset(), 90, 1);
    EXPECT_NEAR(bar.Value(), 90 / 700.0f, 0.01f);
    // Far more than the 90 it has moved, so the content has to stop at its start.
    Touches::Scroll(OnScreen(0, 0), 5);
    Rest();
    EXPECT_NEAR(Offset(), 0, 0.01f);

    Touches::Down(0, OnScreen(120, 100));
    Touches::Move(0, OnScreen(120, -5));
    engine.Step();
    // The piece can travel 300 - 90 = 210. The finger moves it by 105, which is half, and half of
    // 700 is 350. It touched the piece 5 below its centre, and this distance must be kept.
    EXPECT_NEAR(Offset(), 350, 3);
    Touches::Up(0, OnScreen(120, -5));
    bar.SetValue(1);
    EXPECT_NEAR(Offset(), 700, 0.1f);
}

TEST_F(Scrolling, OnlyWhatIsNearTheWindowIsDrawn) {
    AddRows(200);
    panel.Refresh();
    EXPECT_GT(panel.ShownWidgets().size(), 3u);
    EXPECT_LT(panel.ShownWidgets().size(), 10u);
    const uint32_t version = panel.Version();
    view.MoveRelative({0, 30, 0});
    panel.Refresh();
    // A short move leaves the set of drawn rows as it is, so the geometry need not be built again.
    EXPECT_EQ(panel.Version(), version) << "the window alone has moved";
    view.MoveRelative({0, 5000, 0});
    panel.Refresh();
    EXPECT_NE(panel.Version(), version);
    const auto& shown = panel.ShownWidgets();
    EXPECT_LT(shown.size(), 10u);
    // The content has moved by 5030 in all, which puts row 50 at 100 - 5000 + 5030 = 130, inside
    // the window.
    EXPECT_TRUE(std::ranges::find(shown, rows[50]->Get<UIWidget>()) != shown.end());
    // Back at the start of the list, row 51 is 5030 above the middle. The panel must notice this
    // though the view itself has not moved.
    rows[51]->Transform().SetLocalPosition({0, 0, 0});
    panel.Refresh();
    EXPECT_TRUE(std::ranges::find(shown, rows[51]->Get<UIWidget>()) == shown.end());
}

TEST_F(Scrolling, AfterADragTheNearestRowComesToTheMiddle) {
    SceneObject& pages = Add("Pages", list);
    std::vector<SceneObject*> cards;
    for (int i = 0; i < 5; ++i) {
        cards.push_back(&Add("Card" + std::to_string(i), pages, static_cast<float>(i) * 150));
        AddWidget<UISprite>(*cards.back(), 140, 200);
        cards.back()->AddComponent<UIDragScrollView>();
    }
    view.SetMovement(ScrollMovement::Horizontal);
    auto& center = pages.AddComponent<UICenterOnChild>();
    std::vector<std::string> centered;
    center.onCenter = [&](SceneObject* card) { centered.push_back(card->Name()); };
    Rest();
    EXPECT_EQ(center.CenteredObject(), cards[0]);

    // The pause after each move lets the momentum die, so that the distance alone decides which
    // card is centred.
    const auto swipe = [&](float by) {
        Touches::Down(0, OnScreen(0, 0));
        Touches::Move(0, OnScreen(by / 2, 0));
        engine.Step(10);
        Touches::Move(0, OnScreen(by, 0));
        engine.Step(10);  // the finger rests before it is lifted
        Touches::Up(0, OnScreen(by, 0));
        Rest();
    };
    // At -170, card 1 (x 150) is just 20 from the middle, so the list settles at -150.
    swipe(-170);
    EXPECT_EQ(center.CenteredObject(), cards[1]);
    EXPECT_NEAR(list.Transform().LocalPosition().x, -150, 0.01f);
    // Card 1 is then 40 from the middle and card 2 is 110, so card 1 wins until a threshold below
    // 40 turns the page.
    swipe(-40);
    EXPECT_EQ(center.CenteredObject(), cards[1]) << "too little";
    center.nextPageThreshold = 30;
    swipe(-40);
    EXPECT_EQ(center.CenteredObject(), cards[2]) << "enough to turn the page";
    swipe(40);
    EXPECT_EQ(center.CenteredObject(), cards[1]);
    EXPECT_EQ(centered.back(), "Card1");

    for (const float x : {-900.0f, 200.0f}) Add("Parked", pages, x).SetActive(false);
    swipe(-40);
    EXPECT_EQ(center.CenteredObject(), cards[2]) << "pages count among the active rows";

    // There is no scroll view above this one, so it turns itself off and leaves a notice.
    auto& lost = engine.Add<UICenterOnChild>("Lost");
    lost.Recenter();
    EXPECT_FALSE(lost.IsEnabled());
    ASSERT_FALSE(engine.Notices().empty());
}

}  // namespace
