/*
 * Checks where grids, tables and anchors put widgets. The tests build a small tree of objects, let
 * a frame pass with Step or call Reposition, and compare local positions and sizes with numbers
 * that can be worked out by hand. Widgets are placed by their centre here, so a child 100 wide at
 * the left edge stands at x 50. The anchor numbers rest on a screen of 1024 × 768 with its origin
 * in the middle.
 */
#include "engine/ui/UITable.h"
#include "support/UIStage.h"

using namespace engine;

namespace {

class Layouts : public UIStage {
protected:
    std::vector<SceneObject*> AddChildren(SceneObject& parent,
                                          std::initializer_list<std::pair<const char*, Vec2>> sizes) {
        // The order of the list becomes the order of the children, which an unsorted layout
        // follows. The pointers don't own the objects, so one must not be used after its object
        // has been destroyed.
        std::vector<SceneObject*> children;
        for (const auto& [name, size] : sizes) {
            children.push_back(&Add(name, parent));
            AddWidget<UIWidget>(*children.back(), static_cast<int>(size.x), static_cast<int>(size.y));
        }
        return children;
    }
    /// Returns the positions of the children, such as "a 0 0, b 100 0".
    static std::string Places(const SceneObject& parent) {
        std::string text;
        for (const SceneObject* child : parent.Children()) {
            // Rounding to whole numbers hides small float errors and turns a negative zero into
            // "0". Hidden children are listed too, in the order of the hierarchy and not in that
            // of the layout.
            const Vec3& at = child->Transform().LocalPosition();
            text += (text.empty() ? "" : ", ") + child->Name() + ' ' + std::to_string(std::lround(at.x)) + ' ' +
                    std::to_string(std::lround(at.y));
        }
        return text;
    }
};

TEST_F(Layouts, AGridClosesTheGapOfARemovedChild) {
    SceneObject& object = Add("Grid");
    auto& grid = object.AddComponent<UIGrid>();
    grid.SetCellWidth(100);
    grid.SetCellHeight(50);
    grid.SetMaxPerLine(2);
    const auto children = AddChildren(object, {{"c", {80, 40}}, {"a", {80, 40}}, {"d", {80, 40}}, {"b", {80, 40}}});
    engine.Step();
    EXPECT_EQ(Places(object), "c 0 0, a 100 0, d 0 -50, b 100 -50");

    children[0]->Destroy();
    grid.Reposition();
    EXPECT_EQ(Places(object), "a 0 0, d 100 0, b 0 -50");
    grid.SetOrder(LayoutOrder::ByName);
    // The hidden "d" keeps its old place at 100 0, which "b" now takes as well.
    children[2]->SetActive(false);
    grid.Reposition();
    EXPECT_EQ(Places(object), "a 0 0, d 100 0, b 100 0") << "hidden ones are passed over";

    children[2]->SetActive(true);
    // Swapping the names sorts them downwards: d, b, a. Filled by columns of two, d and b come
    // first at x 0 and a follows at x 100; centring this block of 100 × 50 then shifts each by -50
    // and 25.
    grid.SetCompare([](const SceneObject& a, const SceneObject& b) { return b.Name().compare(a.Name()); });
    grid.SetArrangement(GridArrangement::Vertical);
    grid.SetPivot(UIPivot::Center);
    grid.RepositionLater();
    // RepositionLater moves nothing until the next frame.
    EXPECT_EQ(Places(object), "a 0 0, d 100 0, b 100 0");
    engine.Step();
    EXPECT_EQ(Places(object), "a 50 25, d -50 25, b -50 -25");
}

TEST_F(Layouts, ATableGivesEachColumnAndRowTheRoomOfItsLargestChild) {
    SceneObject& object = Add("Table");
    auto& table = object.AddComponent<UITable>();
    table.SetColumns(2);
    table.SetPadding({5, 10});
    const auto children = AddChildren(object, {{"a", {100, 20}}, {"b", {40, 60}}, {"c", {60, 20}}, {"d", {80, 20}}});
    engine.Step();
    // The columns are 100 + 2 · 5 = 110 and 80 + 2 · 5 = 90 wide, the rows 60 + 2 · 10 = 80 and 20
    // + 2 · 10 = 40 high. So "d" lies at x 110 + 5 + 40 = 155 and y -(80 + 10 + 10) = -100.
    EXPECT_EQ(Places(object), "a 55 -20, b 135 -40, c 35 -100, d 155 -100");

    children[1]->Destroy();
    table.Reposition();
    EXPECT_EQ(Places(object), "a 55 -20, c 145 -20, d 45 -60");
    table.SetCellAlignment(UIPivot::Center);
    table.SetDirection(TableDirection::Up);
    table.Reposition();
    EXPECT_EQ(Places(object), "a 55 20, c 145 20, d 55 60");
}

TEST_F(Layouts, AnInnerTableIsArrangedBeforeTheOneThatAsksForItsSize) {
    SceneObject& outer = Add("Outer");
    auto& table = outer.AddComponent<UITable>();
    table.SetColumns(1);
    SceneObject& inner = Add("Inner", outer);
    auto& list = inner.AddComponent<UITable>();
    list.SetColumns(1);
    AddChildren(outer, {{"Footer", {100, 20}}});
    engine.Step();
    AddChildren(inner, {{"1", {100, 30}}, {"2", {100, 30}}});
    // The outer table is asked first on purpose: it still has to see the inner one at its full
    // height of 60, which puts the centre of the footer at -(60 + 10) = -70.
    table.RepositionLater();
    list.RepositionLater();
    engine.Step();
    EXPECT_EQ(Places(outer), "Inner 0 0, Footer 50 -70");
}

TEST_F(Layouts, AnchorsFollowTheScreenAndEachOther) {
    auto& page = AddWidget<UIWidget>(Add("Page"), 10, 10);
    page.leftAnchor = {&root.Object(), 0, 20};
    page.rightAnchor = {&root.Object(), 0.5f, 0};
    page.topAnchor = {&root.Object(), 1, -10};
    auto& corner = AddWidget<UIWidget>(Add("Corner", page.Object()), 40, 30);
    corner.rightAnchor = {&page.Object(), 1, -5};
    corner.topAnchor = {&page.Object(), 1, -5};
    engine.Step();
    // The left edge is -512 + 20 = -492 and the right one lies at the middle, 0. The top edge is
    // 384 - 10 = 374, from which the unchanged height of 10 hangs down.
    EXPECT_EQ(page.Width(), 492);
    EXPECT_EQ(page.Height(), 10) << "one anchor moves, two stretch";
    EXPECT_EQ(page.Transform().LocalPosition(), Vec3(-246, 369));
    EXPECT_EQ(corner.Transform().LocalPosition(), Vec3(221, -15));
    EXPECT_EQ(corner.Width(), 40);

    auto& fixed = AddWidget<UIWidget>(Add("Fixed"), 10, 10);
    fixed.updateAnchors = AnchorUpdate::OnEnabled;
    fixed.AnchorTo(&page.Object());
    EXPECT_EQ(fixed.Width(), 492);
    page.rightAnchor.relative = 1;
    engine.Step();
    EXPECT_EQ(page.Width(), 1004);
    // With OnEnabled, a target that changes later has no effect until UpdateAnchors is called.
    EXPECT_EQ(fixed.Width(), 492);
    fixed.UpdateAnchors();
    EXPECT_EQ(fixed.Width(), 1004);

    auto& text = AddWidget<UILabel>(Add("Text", page.Object()), 10, 10);
    text.SetOverflow(LabelOverflow::GrowHeight);
    text.SetText("grows");
    text.AnchorTo(&root.Object());
    const auto version = [&] {
        engine.Step();
        root.Panel().Refresh();
        return root.Panel().Version();
    };
    // The first call lets the layout settle, so that the next two can be compared.
    version();
    const uint32_t rest = version();
    EXPECT_EQ(version(), rest) << "one that can't have the height of its target comes to rest";

    page.Transform().SetLocalScale({0.97f, 0.97f, 1});  // as a pressed button does
    engine.Step();
    page.Transform().SetLocalScale(Vec3::One);
    engine.Step();
    // Scaling down and back must not leave a changed size behind, or a button would drift with
    // every press.
    EXPECT_EQ(page.Width(), 1004);
    EXPECT_EQ(page.Height(), 10);
}

}  // namespace
