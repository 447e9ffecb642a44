#include "engine/ui/UIPanel.h"
#include "support/UIStage.h"
#include "ui/table/UIScrollTableView.h"
#include "ui/table/fannedLayouts.h"
#include "ui/utils/UIScrollViewExtensions.h"

namespace Diza {

namespace {

struct NumberedCell final : engine::Component, IUITableViewCell {
    std::string ReuseIdentifier() const override { return "row"; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }
};

struct NumberedRows final : AUITableViewCellSource {
    int GetNumCells() override { return count; }
    float GetHeightForCellAtIndex(int) override { return 100; }
    std::string GetIdForCellAtIndex(int index) override { return std::to_string(newest - index); }
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& table, int) override {
        ++filled;
        if (IUITableViewCell* parked = table.DequeueCellWithReuseIdentifier("row")) return parked;
        ++made;
        return &engine::UIKit::AddChild<engine::UIWidget>(Object(), "Cell").Object().AddComponent<NumberedCell>();
    }

    int count = 10000, made = 0, filled = 0;
    int newest = 10000;  // the name of the first row; the next ones count down
};

/// A table view of 300 × 400 in the centre of the screen.
class TableView : public UIStage {
protected:
    TableView() {
        panel.SetClipping(engine::PanelClipping::Soft);
        panel.SetBaseRegion({0, 0}, {300, 400});
        table.SetCellSourceDelegate(rows);
    }

    Vec2 PlaceOfRow(int index) {
        return root.Transform().PointToLocal(Ref(table.GetCellAtIndex(index))->Widget()->WorldCenter()).XY();
    }

    NumberedRows& rows = Add("Source").AddComponent<NumberedRows>();
    engine::UIPanel& panel = Add("List").AddComponent<engine::UIPanel>();
    UIScrollTableView& table = panel.Object().AddComponent<UIScrollTableView>();
};

TEST_F(TableView, OnlyRowsNearTheWindowHaveCellsAndScrollingUsesThemAgain) {
    table.Reload(false);
    engine.Step();
    EXPECT_EQ(table.LastVisibleCellIndex(), 3);
    EXPECT_TRUE(table.GetCellAtIndex(7));
    EXPECT_NEAR(PlaceOfRow(0).y, 144, 1);
    EXPECT_NEAR(PlaceOfRow(0).x, 4, 1);

    for (int i = 0; i < 200; ++i) table.MoveRelative({0, 100, 0});
    EXPECT_NEAR(PlaceOfRow(200).y, 144, 1);
    EXPECT_FALSE(table.GetCellAtIndex(100));
    EXPECT_LE(rows.made, 11);
    EXPECT_EQ(rows.filled, 208) << "each row once";
}

TEST_F(TableView, AFingerDragsIt) {
    table.Reload(false);
    engine.Step();
    engine::Touches::Down(0, OnScreen(0, -150));
    for (int i = 1; i <= 10; ++i) {
        engine::Touches::Move(0, OnScreen(0, -150.0f + 30.0f * static_cast<float>(i)));
        engine.Step();
    }
    EXPECT_GT(table.LastVisibleCellIndex(), 5);
}

TEST_F(TableView, ScrollingToARowCentresItAsFarAsTheEndsAllow) {
    table.Reload(false);
    const std::tuple<int, int, float> cases[] = {{50, 50, 0}, {20000, 9999, -150}, {-5, 0, 144}};
    for (const bool animated : {false, true})
        for (const auto& [asked, row, y] : cases) {
            table.ScrollToIndex(asked, animated);
            engine.Step(animated ? 300 : 1);
            EXPECT_NEAR(PlaceOfRow(row).y, y, 1) << asked << (animated ? " gliding" : "");
        }
}

TEST_F(TableView, AHorizontalTableRunsToTheRight) {
    table.SetMovement(engine::ScrollMovement::Horizontal);
    table.Reload(false);
    EXPECT_NEAR(PlaceOfRow(0).x, -94, 1);
    table.ScrollToIndex(30, false);
    EXPECT_NEAR(PlaceOfRow(30).x, 0, 1);
}

TEST_F(TableView, ItBearsRowsThatGrowOrGoAndCellsThatAreDestroyed) {
    table.Reload(false);
    table.AnimateCellSizeChanged(0, 200, 0.3f);
    engine.Step(20);
    EXPECT_NEAR(PlaceOfRow(1).y, -56, 1);

    table.AnimateCellSizeChanged(5, 200, 0.3f);
    rows.count = 0;
    table.Reload(true);
    engine.Step(20);
    EXPECT_EQ(table.LastVisibleCellIndex(), -1);
    for (engine::SceneObject* cell : std::vector(table.ContentView()->Object().Children())) {
        EXPECT_FALSE(cell->IsActive());
        cell->Destroy();
    }
    rows.count = 2;
    table.Reload(false);
    EXPECT_NEAR(PlaceOfRow(1).y, 44, 1);
}

TEST_F(TableView, APointOfTheContentIsBroughtToTheCentreOrTheTopWithinTheEnds) {
    rows.count = 7;
    table.Reload(false);
    const auto centerOf = [&](int row) { return table.GetCellAtIndex(row)->Widget()->WorldCenter(); };
    UIScrollViewExtensions::ScrollToCenter(table, centerOf(3), false);
    engine.Step(100);
    EXPECT_NEAR(PlaceOfRow(3).y, 0, 1);
    UIScrollViewExtensions::ScrollToTop(table, centerOf(6), true);
    EXPECT_NEAR(PlaceOfRow(6).y, -150, 1);
    EXPECT_NEAR(PlaceOfRow(6).x, 4, 1);

    rows.count = 2;
    table.Reload(false);
    UIScrollViewExtensions::ScrollToCenter(table, centerOf(0), true);
    EXPECT_NEAR(PlaceOfRow(1).y, 44, 1) << "what fits stays at its start";
}

TEST_F(TableView, WhatThePlayerReadsStaysInItsPlaceWhenRowsComeAndGoAboveIt) {
    table.Reload(false);
    const auto add = [&](int added) {
        rows.newest += added;
        rows.count += added;
        table.Reload(true);
        engine.Step();
    };
    add(1);
    EXPECT_NEAR(PlaceOfRow(0).y, 144, 1) << "at the start of the list, the new row is shown";

    table.ScrollToIndex(50, false);
    add(3);
    EXPECT_NEAR(PlaceOfRow(53).y, 0, 1);
    add(-3);
    EXPECT_NEAR(PlaceOfRow(50).y, 0, 1);

    rows.count = 10;
    table.Reload(true);
    EXPECT_NEAR(PlaceOfRow(9).y, -150, 1) << "the end of a list that has become shorter";
}

TEST_F(TableView, FannedLayoutsTurnAndRaiseTheirChildren) {
    auto& hand = Add("Hand").AddComponent<UIGridRotation>();
    auto& arch = Add("Arch").AddComponent<UITableOffset>();
    for (int i = 0; i < 5; ++i) {
        Add("Card", hand.Object());
        AddWidget<engine::UIWidget>(Add("Stone", arch.Object()), 100, 100);
    }
    arch.childOffset = 40;
    arch.childCount = 5;
    hand.Reposition();
    arch.Reposition();
    EXPECT_NEAR(hand.Object().Children()[0]->Transform().EulerAngles().z, 16, 0.01f);
    EXPECT_NEAR(hand.Object().Children()[3]->Transform().EulerAngles().z, 352, 0.01f);
    EXPECT_NEAR(arch.Object().Children()[0]->Transform().LocalPosition().y, -50, 1);
    EXPECT_NEAR(arch.Object().Children()[2]->Transform().LocalPosition().y, -10, 1);
}

}  // namespace

}  // namespace Diza
