/*
 * Writes small JSON layouts into a content folder, loads them as templates and checks the objects,
 * sizes and taps that come out. The component structs declare with FIELDS and ACTIONS which names
 * a layout may place or call. LayoutContent holds the folder and the shared layouts; Layout adds a
 * stage, and its Open loads a view, puts a copy under the root and steps the engine. A layout has
 * to be written before it is loaded, and tests step the engine between a change and its
 * measurement unless they check that no step is needed.
 */
#include "engine/animation/Tween.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Layers.h"
#include "engine/layout/FixedTexts.h"
#include "engine/layout/LayoutBox.h"
#include "engine/layout/Layouts.h"
#include "engine/storage/files.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UITable.h"
#include "support/ContentFolder.h"
#include "support/ErrorOf.h"
#include "support/UIStage.h"
#include <gmock/gmock.h>

using namespace engine;
using testing::HasSubstr;

namespace {

// The layout names just amount. The collider has to be found on the view's own object without a
// line, and a layout without it is no mistake, while one without amount and OnTapped gets an error
// that names both.
struct Portrait : Component {
    Ref<UILabel> amount;
    Ref<Collider> collider;
    int taps = 0;
    void OnTapped() { ++taps; }
    FIELDS(amount, collider)
    ACTIONS(OnTapped)
};

struct PriceButton : UIButton {
    Ref<UILabel> price;
    FIELDS_OF(UIButton, price)
};

struct LongList : UIScrollView {};

// Not a component, so it has no object of its own: a layout reaches its fields through the list,
// as in "prizes.icon", and "count" decides how many entries there are.
struct Prize {
    Ref<UISprite> icon;
    Ref<UILabel> label;
    FIELDS(icon, label)
};

struct Briefing : Component {
    Ref<UILabel> title, story;
    std::vector<Ref<UISprite>> skulls;
    std::vector<Prize> prizes;
    Ref<SceneObject> replace, spot;
    Ref<UIGrid> portraits;
    // The bare word "leader" in the layout places a whole Portrait. No line names portraitPrefab;
    // it must still be set, to a template from which code makes the cells of portraits.
    Ref<Portrait> leader, portraitPrefab;
    Ref<PriceButton> buy;
    Ref<UIButton> start;
    Ref<UISprite> startSprite;
    // No layout here names a tween, yet the field must be set and playing it must report its end.
    Ref<Tween> appear;
    // Grows with each action, so a test sees the order of the calls and also a call that came
    // twice.
    std::string calls;
    void OnStart() { calls += "start "; }
    void OnBuy() { calls += "buy "; }
    void OnClose() { calls += "close "; }
    FIELDS(title, story, skulls, prizes, replace, spot, portraits, leader, portraitPrefab, buy, start, startSprite,
           appear)
    ACTIONS(OnStart, OnBuy, OnClose)
};

struct BossBriefing : Briefing {
    Ref<UIProgressBar> beaten;
    FIELDS_OF(Briefing, beaten)
};

struct Ledger : Component {
    Ref<LongList> list;
    Ref<UITable> rows;
    FIELDS(list, rows)
};

struct SideBar : Component {
    Ref<UILabel> player;
    Ref<UIGrid> army;
    FIELDS(player, army)
};

// Both names contain "effect", but just castEffect may lack a line. The semicolon right after
// effectLabel in the expected message shows that no second field is listed.
struct Spell : Component {
    Ref<UILabel> effectLabel;
    Ref<SceneObject> castEffect;
    FIELDS(effectLabel, castEffect)
};

struct Hud : Component {
    std::vector<Ref<SideBar>> sides;
    Ref<SceneObject> retreat;
    Ref<UILabel> question;
    Ref<UIButton> surrender;
    Ref<UIPanel> panel;
    int retreats = 0;
    void OnSurrender() { retreat->SetActive(true); }
    void OnConfirm() { ++retreats; }
    FIELDS(sides, retreat, question, surrender, panel)
    ACTIONS(OnSurrender, OnConfirm)
};

struct LayoutContent {
    ContentFolder content;

    LayoutContent() {
        // The layouts use style names such as "card", "well" and "paragraph" from this file, so
        // measured distances can depend on it.
        content.Write("styles.json", *ReadFile("content/styles.json"));
        content.Write("texts/en/test.json", R"({"start": "To battle", "enemy": "Enemy"})");
        Write("Portrait",
              R"({"view": "Portrait", "style": "card", "size": [80, 100], "tap": "OnTapped", "column": ["amount"]})");
        Write("PriceButton", R"({"view": "PriceButton", "style": "green", "row": ["price"]})");
        // "skulls" with a count of 3 fills the list with three objects, "also" puts startSprite on
        // the same object as start, and "name" replaces the field's name as the object's name. The
        // slot "extra" stays empty here; BossBriefing fills it.
        Write("Briefing", R"({"view": "Briefing", "popup": 700, "title": "title", "close": "OnClose", "column": [
            {"story": "paragraph"},
            {"name": "Line", "row": [{"replace": [{"label": "enemy"}], "width": 100}, {"skulls": 30, "count": 3}, "leader"]},
            {"row": [{"prizes": [{"prizes.icon": 20}, "prizes.label"], "count": 2}, {"spot": 10}]},
            {"well": ["portraits"]}, {"slot": "extra"}],
            "buttons": [{"buy": "", "tap": "OnBuy"}, {"start": "gold", "also": "startSprite", "text": "start", "tap": "OnStart", "name": "Go"}]})");
    }
    // The folder "test" is not part of the guid: what is written as "Army" is loaded as
    // "views/Army".
    void Write(const std::string& name, std::string_view text) const {
        content.Write("assets/views/test/" + name + ".json", text);
    }
};

// The order of the bases matters: they are constructed from left to right, so the files exist
// before UIStage gets the settings of their folder.
class Layout : protected LayoutContent, public UIStage {
protected:
    Layout() : UIStage(content.Settings()) {
        // Layouts name their classes as text, so each class is asked for once here, before a
        // layout is loaded. The results are not used.
        Class::Of<Portrait>(), Class::Of<PriceButton>(), Class::Of<LongList>(), Class::Of<Spell>();
        Class::Of<Briefing>(), Class::Of<BossBriefing>(), Class::Of<Ledger>(), Class::Of<SideBar>(), Class::Of<Hud>();
    }

    // The guid follows from the class. A test passes its own where the file has another name, as
    // "views/Army", which holds a Ledger. What comes back is the copy in the scene and not the
    // loaded template.
    template <class T>
    T& Open(const std::string& guid = Layouts::GuidOf<T>()) {
        T* view = UIKit::AddChild(root.Object(), Assets::Load<T>(guid).Get());
        engine.Step(12);  // until a popup takes taps
        return *view;
    }
    // Takes two opposite corners, lower left and upper right, into the root's own units, so the
    // numbers can be compared with those in the layouts. The object must have a UIWidget.
    Bounds BoxOf(const SceneObject& object) const {
        const Corners corners = object.Get<UIWidget>()->WorldCorners();
        return Bounds::FromMinMax(root.Transform().PointToLocal(corners[0]), root.Transform().PointToLocal(corners[2]));
    }
    Bounds BoxOf(std::string_view name) const { return BoxOf(*SceneObject::Find(name)); }
    // The object must exist under this name. The step afterwards lets the engine handle the touch
    // before the test looks at the result.
    void Tap(std::string_view name) {
        Touches::Tap(*SceneObject::Find(name));
        engine.Step();
    }
};

TEST_F(Layout, GivesEveryKindOfFieldItsObjectAndCallsTheNearestView) {
    Briefing& view = Open<Briefing>();
    EXPECT_EQ(view.skulls.size(), 3u);
    ASSERT_EQ(view.prizes.size(), 2u);
    // Repeated objects are numbered from 1 while the list counts from 0, so the entry at 1 stands
    // in "prizes2".
    EXPECT_EQ(view.prizes[1].label->Object().Parent()->Name(), "prizes2");
    EXPECT_EQ(&view.start->Object(), &view.startSprite->Object());
    EXPECT_EQ(view.start->Object().GetInChildren<UILabel>()->Text(), "To battle");
    EXPECT_TRUE(view.buy->price->Object().IsInside(view.Object()));
    EXPECT_TRUE(view.portraitPrefab->Object().IsTemplate());
    EXPECT_EQ(&view.leader->collider->Object(), &view.leader->Object());
    EXPECT_EQ(view.leader->amount->Object().Layer(), Layers::UI);

    // The tap on leader is missing from calls because it goes to the nearest view above the
    // touched object, the Portrait itself. The buttons have no nearer view with these actions and
    // reach the Briefing.
    for (const char* name : {"Go", "buy", "leader", "Close"}) Tap(name);
    EXPECT_EQ(view.calls, "start buy close ");
    EXPECT_EQ(view.leader->taps, 1);

    bool hasAppeared = false;
    view.appear->SetFinished(&view, [&] { hasAppeared = true; });
    view.appear->PlayForward();
    engine.Step(10);
    EXPECT_TRUE(hasAppeared) << "a stand-in works";
}

TEST_F(Layout, FollowsTextsHidingAndCells) {
    Briefing& view = Open<Briefing>();
    view.story->SetText("One line.");
    engine.Step();
    const float height = BoxOf("Window").Size().y, skull = BoxOf("skulls1").Min().x;
    EXPECT_NEAR(BoxOf("Window").Size().x, 700, 0.1);

    view.story->SetText("One line.\nAnd a second.");
    view.replace->SetActive(false);
    engine.Step();
    EXPECT_NEAR(BoxOf("Window").Size().y - height, view.story->Layout().LineHeight(), 2);
    // Hiding the object takes away its width of 100 and the gap of 10 beside it, so the first
    // skull moves left by 110.
    EXPECT_NEAR(skull - BoxOf("skulls1").Min().x, 110, 0.1);

    std::vector<Portrait*> cells;
    for (int i = 0; i < 3; ++i) cells.push_back(UIKit::AddChild(view.portraits->Object(), view.portraitPrefab.Get()));
    engine.Step();
    const Bounds well = BoxOf(*view.portraits->Object().Parent());
    // The cells are 100 high, which leaves 24 for the rim of the well. Of three equal cells the
    // middle one must lie in its centre.
    EXPECT_NEAR(well.Size().y, 124, 0.1);
    EXPECT_NEAR(BoxOf(cells[1]->Object()).center.x, well.center.x, 1);
    EXPECT_NEAR(BoxOf(cells[1]->Object()).center.y, well.center.y, 1);
    EXPECT_NEAR(BoxOf(cells[2]->Object()).Min().x - BoxOf(cells[1]->Object()).Max().x, 10, 0.1);
}

TEST_F(Layout, LeavesWhatCodeHasMovedSizedOrAnchored) {
    Briefing& view = Open<Briefing>();
    view.skulls[0]->Transform().SetLocalPosition({5, 7, 0});
    view.skulls[1]->SetWidth(90);
    view.skulls[2]->AnchorTo(&view.start->Object());
    // Hiding and showing a neighbour changes the row each time, which would give the layout a
    // chance to put its own position and widths back over those set by code.
    for (const bool isShown : {false, true}) {
        view.replace->SetActive(isShown);
        engine.Step(2);
        EXPECT_EQ(view.skulls[0]->Transform().LocalPosition(), Vec3(5, 7, 0));
        EXPECT_EQ(view.skulls[1]->Width(), 90);
        EXPECT_EQ(view.skulls[2]->Width(), view.startSprite->Width());
    }
}

TEST_F(Layout, CodeCanReadCellsRightAfterRepositioningAndAnchorOneAxisToThem) {
    Write(
        "Army",
        R"({"view": "Ledger", "absent": ["list"], "width": 600, "stack": [{"name": "Ground", "style": "well"}, "rows"]})");
    Ledger& view = Open<Ledger>("views/Army");
    std::vector<Portrait*> cells;
    for (int i = 0; i < 2; ++i)
        cells.push_back(UIKit::AddChild(view.rows->Object(), Assets::Load<Portrait>("views/Portrait").Get()));
    // No step follows before the measurement, so Reposition itself must pass the new size up to
    // the view: one row of portraits is 100 high.
    view.rows->Reposition();
    EXPECT_NEAR(BoxOf(view.Object()).Size().y, 100, 0.1);

    UIWidget& ground = *SceneObject::Find("Ground")->Get<UIWidget>();
    // Only left and right are tied to the cells: from the left edge of the first to the right edge
    // of the second is 80 + 10 + 80 = 170. The height is still the layout's, so it follows the
    // cell that grows to 140.
    ground.leftAnchor = {&cells[0]->Object(), 0, 0};
    ground.rightAnchor = {&cells[1]->Object(), 1, 0};
    cells[0]->Get<UIWidget>()->SetHeight(140);
    engine.Step(3);
    EXPECT_EQ(ground.Width(), 170);
    EXPECT_EQ(ground.Height(), 140);
    EXPECT_NEAR(BoxOf(view.Object()).Size().x, 600, 0.1);
}

TEST_F(Layout, AGridKeepsItsPaddingOnEverySide) {
    // The padding runs left, top, right, bottom. It leaves 300 - 30 - 10 = 260, room for two cells
    // of 100, so the third wraps and ends at the lower edge, where the padding is 0. If the
    // padding were ignored, all three would fit into one line.
    Write("Padded", R"({"view": "", "name": "Around", "width": 300, "column": [{"columns": "wrap", "align": "top-left",
        "gap": 0, "pad": [30, 20, 10, 0], "cells": [{"name": "Cell", "size": 100, "count": 3}]}]})");
    UIKit::AddChild(root.Object(), Assets::Load<SceneObject>("views/Padded").Get());
    engine.Step(2);
    const Bounds around = BoxOf(*SceneObject::Find("Cell1")->Parent()->Parent());
    EXPECT_NEAR(BoxOf("Cell1").Min().x, around.Min().x + 30, 0.5);
    EXPECT_NEAR(BoxOf("Cell1").Max().y, around.Max().y - 20, 0.5);
    EXPECT_NEAR(BoxOf("Cell3").Min().y, around.Min().y, 0.5);
}

TEST_F(Layout, AnEffectNeedsNoLineButALabelNamedAfterOneDoes) {
    Write("Spell", R"({"view": "Spell"})");
    EXPECT_THAT(ErrorOf([] { Assets::Load<SceneObject>("views/Spell"); }), HasSubstr("for effectLabel;"));
}

TEST_F(Layout, AFrameIsNeverBehindThePanelThatItIsPutInto) {
    Write("Hint", R"({"view": "", "hud": true, "stack": [{"use": "Portrait", "name": "Next"}]})");
    SceneObject& overlay = Add("Overlay");
    overlay.AddComponent<UIPanel>().SetDepth(300);
    UIKit::AddChild(overlay, Assets::Load<SceneObject>("views/Hint").Get());
    Open<Briefing>();
    // The popup opens later and covers the same point, yet Next must be hit: a frame put into an
    // overlay of depth 300 may not fall behind it because of a lower depth of its own.
    EXPECT_EQ(UICamera::Raycast(OnScreen(0, 0)), SceneObject::Find("Next"));
}

TEST_F(Layout, AViewInTheSceneHasItsOwnScaleLayerAndPanel) {
    // The portrait is 100 high, so a scale of 0.01 makes it 1 unit in the world. The flag isn't
    // under the UI root, so it has to carry the panel that draws its label.
    Write("Flag", R"({"view": "", "world": 0.01, "column": [{"use": "Portrait"}]})");
    const SceneObject* flag = Instantiate(Assets::Load<SceneObject>("views/Flag").Get());
    engine.Step();
    const UILabel& label = *flag->GetInChildren<UILabel>();
    EXPECT_EQ(label.Object().Layer(), Layers::Default);
    EXPECT_EQ(&label.Panel()->Object(), flag);
    const Corners corners = flag->Get<UIWidget>()->WorldCorners();
    EXPECT_NEAR(corners[2].y - corners[0].y, 1, 0.001);
}

TEST_F(Layout, ADerivedViewFillsTheSlotsOfItsBase) {
    // "like" takes over the lines of Briefing, "extra" fills the slot left there, and "absent"
    // takes out a line that the base has. The field leader is then empty, so code has to check it
    // before use.
    Write("BossBriefing", R"({"view": "BossBriefing", "like": "Briefing", "extra": ["beaten"], "absent": ["leader"]})");
    BossBriefing& view = Open<BossBriefing>();
    EXPECT_EQ(view.beaten->Foreground()->Name(), "Fill");
    EXPECT_GT(view.beaten->Foreground()->Width(), 600);
    EXPECT_FALSE(view.leader);
    Tap("Go");
    EXPECT_EQ(view.calls, "start ");
}

TEST_F(Layout, ALineMayBeLikeALayoutAndFillItsSlots) {
    Write("Badged", R"({"view": "Portrait", "size": 90, "tap": "OnTapped", "column": ["amount", {"slot": "badge"}]})");
    Write("Ranks", R"({"view": "", "row": [{"name": "First", "like": "Badged", "badge": [{"label": "start"}]},
                                           {"name": "Second", "like": "Badged", "badge": [{"label": "enemy"}]}]})");
    SceneObject* ranks = UIKit::AddChild(root.Object(), Assets::Load<SceneObject>("views/Ranks").Get());
    engine.Step();
    Tap("Second");
    const auto taps = [&](const char* name) { return ranks->Child(name)->Get<Portrait>()->taps; };
    // The label of the badge comes after amount in the column, so it is the last one found.
    const auto badge = [&](const char* name) { return ranks->Child(name)->GetAllInChildren<UILabel>().back()->Text(); };
    EXPECT_EQ(badge("First"), "To battle");
    EXPECT_EQ(badge("Second"), "Enemy");
    EXPECT_EQ(taps("First"), 0);
    EXPECT_EQ(taps("Second"), 1);
}

TEST_F(Layout, AListScrollsByItsButtonsAndLiesUnderALaterPopup) {
    Write("Ledger", R"({"view": "Ledger", "popup": [500, 500], "column": [{"list": [{"rows": "", "columns": 1}]}]})");
    Ledger& ledger = Open<Ledger>();
    std::vector<Portrait*> rows;
    for (int i = 0; i < 12; ++i)
        rows.push_back(UIKit::AddChild(ledger.rows->Object(), Assets::Load<Portrait>("views/Portrait").Get()));
    engine.Step(2);
    EXPECT_NEAR(BoxOf(rows[0]->Object()).Max().y, BoxOf("Aroundlist").Max().y - 5, 0.1);
    EXPECT_EQ(UICamera::Raycast(OnScreen(0, BoxOf(rows[1]->Object()).center.y)), &rows[1]->Object());

    const float y = BoxOf(rows[2]->Object()).center.y;
    // The touch starts on a row that takes taps itself, and the list must scroll all the same. The
    // finger moves up in five steps of 30, 150 in all, of which the row must follow more than 100.
    Touches::Down(0, OnScreen(0, y));
    for (int i = 1; i <= 5; ++i) {
        engine.Step();
        Touches::Move(0, OnScreen(0, y + 30.0f * static_cast<float>(i)));
    }
    engine.Step();
    EXPECT_GT(BoxOf(rows[2]->Object()).center.y, y + 100);
    Touches::Up(0, OnScreen(0, y + 150));

    const Briefing& popup = Open<Briefing>();
    // Switching the list off and on must not lift it above the popup that was opened after it.
    ledger.list->Object().SetActive(false);
    ledger.list->Object().SetActive(true);
    engine.Step();
    EXPECT_TRUE(UICamera::Raycast(OnScreen(0, BoxOf(rows[3]->Object()).center.y))->IsInside(popup.Object()));
}

TEST_F(Layout, AHudStandsAtTheEdgesAndLetsTapsThroughUntilItsPopupOpens) {
    Write("SideBar", R"({"view": "SideBar", "column": ["player", "army"]})");
    // Two lines with the same name fill the list sides in their order. The second brings a row of
    // its own in place of the column of SideBar, with a button whose field and action belong to
    // the Hud around it.
    Write("Hud", R"({"view": "Hud", "hud": true, "stack": [
        {"sides": "", "at": "bottom-right"},
        {"sides": "", "at": "top-left", "row": ["army", "player", {"surrender": "red", "tap": "OnSurrender"}]},
        {"retreat": "hidden", "popup": 500, "column": ["question"], "buttons": [{"gold": "start", "tap": "OnConfirm", "name": "Yes"}]}]})");
    Hud& hud = Open<Hud>();
    ASSERT_EQ(hud.sides.size(), 2u);
    EXPECT_EQ(&hud.panel->Object(), &hud.Object());
    const Portrait* cell =
        UIKit::AddChild(hud.sides[0]->army->Object(), Assets::Load<Portrait>("views/Portrait").Get());
    engine.Step();
    EXPECT_NEAR(BoxOf(cell->Object()).Max().x, 500, 0.1);
    EXPECT_NEAR(BoxOf(cell->Object()).Min().y, -372, 0.1);
    EXPECT_FALSE(UICamera::Raycast(OnScreen(-500, 0)));

    Tap("surrender");
    // The popup is 500 wide, so x = 460 lies beyond its edge at 250. The hit shows that an open
    // popup also catches taps beside its window, where the bare HUD lets them through.
    EXPECT_EQ(UICamera::Raycast(OnScreen(460, -330)), hud.retreat.Get());
    Tap("Yes");
    EXPECT_EQ(hud.retreats, 1);
}

TEST_F(Layout, ADockStacksItsWindowsWithoutCoordinatesAndCoversTheLowerEdge) {
    Write("Docked", R"({"view": "", "dock": true, "header": {"name": "Head", "size": [300, 100]},
        "left": {"name": "Left", "size": 200}, "right": {"name": "Right", "size": 100}, "column": [{"height": 200}]})");
    UIKit::AddChild(root.Object(), Assets::Load<SceneObject>("views/Docked").Get());
    engine.Step(2);
    EXPECT_LT(BoxOf("Left").Max().y, BoxOf("Header").Min().y);
    EXPECT_GT(BoxOf("Left").Min().y, BoxOf("Sheet").Max().y);
    EXPECT_GT(BoxOf("Right").Min().x, 200);
    constexpr float Rim = 16;  // the rim of a window is transparent
    // The root's origin is in the middle, so half its height below is the screen's lower edge. The
    // sheet must reach more than its rim beyond it, or a strip would show through, while its
    // content stays above the edge.
    EXPECT_LT(BoxOf("Sheet").Min().y + Rim, -root.Height() / 2);
    EXPECT_GT(BoxOf("Sheet/Content").Min().y, -root.Height() / 2);
}

TEST(LayoutOfAScreen, CoversTheOutermostPixelsOfEveryWindow) {
    const LayoutContent layouts;
    layouts.Write("Page", R"({"view": "", "page": true, "column": []})");
    // Odd sizes put the middle of the screen between two pixels, where rounding can leave an edge
    // uncovered. Each size gets an engine of its own because the size is part of the settings it
    // starts with.
    for (const auto& [width, height] : {std::pair(1334, 750), {1335, 751}, {1441, 901}, {1152, 865}}) {
        SCOPED_TRACE(width);
        PlayerSettings settings = layouts.content.Settings();
        settings.width = width, settings.height = height;
        SteppedEngine engine(std::move(settings));
        const auto& root = engine.Add<UIRoot>("UI");
        const auto& page = UIKit::AddChild(root.Object(), Assets::Load<SceneObject>("views/Page").Get());
        engine.Step(2);
        constexpr float Seen = 0.25f;  // so little of a pixel doesn't show
        // Dividing by the adjustment turns layout units into pixels; at a width of 1441 the page
        // must cover more than 1440.75 of them.
        EXPECT_GT(page->Get<UIWidget>()->Width() / root.PixelSizeAdjustment(), width - Seen);
        EXPECT_GT(page->Get<UIWidget>()->Height() / root.PixelSizeAdjustment(), height - Seen);
    }
}

TEST_F(Layout, ColoursHaveNamesAndAnOpacityInTheLongFormToo) {
    // "rare" is a new name and becomes blue. "white" is already known, and the file must not
    // change it: the view is still expected in plain white.
    content.Write("looks/colors.json", R"({"colors": {"rare": "#0000FF", "white": "#FF0000"}})");
    Write("Tinted", R"({"view": "SideBar", "absent": ["army"], "color": "white 25%",
        "row": [{"player": "", "set": {"color": "rare 50%"}}]})");
    SideBar& view = Open<SideBar>("views/Tinted");
    EXPECT_EQ(view.Get<UIWidget>()->Color(), Color::White.WithAlpha(0.25f));
    EXPECT_EQ(view.player->Color(), Color::Blue.WithAlpha(0.5f));
}

TEST_F(Layout, FixedTextsAreInThePlayersLanguage) {
    // No value means that the translator doesn't know the key. The text from the content folder is
    // used then, so "enemy" stays "Enemy".
    FixedTexts::SetTranslator(
        [](const std::string& key) { return key == "start" ? std::optional<std::string>("Los") : std::nullopt; });
    const Briefing& view = Open<Briefing>();
    // The translator is shared by the whole program, so it is taken away before the next test. The
    // view already has its texts by now.
    FixedTexts::SetTranslator(nullptr);
    EXPECT_EQ(view.start->Object().GetInChildren<UILabel>()->Text(), "Los");
    EXPECT_EQ(view.replace->GetInChildren<UILabel>()->Text(), "Enemy");
}

TEST_F(Layout, AnAbsurdFontSizeHangsNothing) {
    Write(
        "Giant",
        R"({"view": "Portrait", "tap": "OnTapped", "column": [{"amount": "", "fontSize": 1000000000, "text": "enemy"}]})");
    EXPECT_LE(Open<Portrait>("views/Giant").amount->Layout().Size(), 2000);
}

TEST_F(Layout, AMistakeIsNamedWithItsLineAndTheNearestName) {
    const std::pair<std::string, std::string> cases[] = {
        {R"("tap": "OnTapped", "column": ["amuont"])", R"("amuont"; did you mean "amount")"},
        {R"("tap": "OnTapped", "column": [{"amonut": 20}])", R"("amonut"; did you mean "amount")"},
        {R"("tap": "OnTaped", "column": ["amount"])", R"(action "OnTaped"; did you mean "OnTapped")"},
        {R"("tap": "OnTapped", "column": [{"amount": "titel"}])", R"(style "titel"; did you mean "title")"},
        {R"("tap": "OnTapped", "column": [{"amount": "", "text": "enmy"}])",
         R"(text key "enmy"; did you mean "enemy")"},
        {R"("tap": "OnTapped", "column": ["amount", {"use": "Nothing"}])", R"(no template "views/Nothing")"},
        {R"("tap": "OnTapped", "column": [{"amount": "", "color": "sepai"}])", R"("sepai"; did you mean "sepia")"},
        {R"("tap": "OnTapped", "column": [{"amount": "", "color": "gold 0.5"}])", "expected an opacity"},
        {R"("column": [])", "amount, OnTapped()"},
    };
    for (size_t i = 0; i < std::size(cases); ++i)
        Write("Bad" + std::to_string(i), "\n\n{\"view\": \"Portrait\", " + cases[i].first + "}");
    Write("Empty", R"({"children": []})");
    Write("Spare", R"({"view": "Portrait", "unused": ["amount", "OnTapped"]})");
    for (size_t i = 0; i < std::size(cases); ++i) {
        const std::string name = "Bad" + std::to_string(i);
        const std::string error = ErrorOf([&] { Assets::Load<SceneObject>("views/" + name); });
        EXPECT_THAT(error, HasSubstr(name + ".json:3:"));
        EXPECT_THAT(error, HasSubstr(cases[i].second));
    }
    EXPECT_THAT(ErrorOf([] { Assets::Load<SceneObject>("views/Empty"); }), HasSubstr("needs a \"view\""));
    Portrait& spare = Open<Portrait>("views/Spare");
    // Unlike "absent", "unused" still gives the field an object, so code can call it without a
    // check. Even switched on, it must not show.
    spare.amount->Object().SetActive(true);
    EXPECT_FALSE(spare.amount->IsShown());
}

}  // namespace
