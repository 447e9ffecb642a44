/*
 * Checks how widgets are placed, drawn and used: pivots, panels, labels, atlases, sliders, text
 * inputs and popup lists. A widget belongs to the nearest panel above it, and a refresh of that
 * panel decides what is shown and builds the geometry that the tests look at. Input is simulated
 * through Touches and Keys and is handled in the next Step. Events are collected with Record;
 * reading them with Recorded also empties the record, so each check covers what has happened since
 * the last one.
 */
#include "engine/content/Assets.h"
#include "engine/drawing/Material.h"
#include "engine/input/Keys.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UIPopupList.h"
#include "engine/ui/UIProgressBar.h"
#include "support/UIStage.h"

using namespace engine;

namespace {

class Widgets : public UIStage {
protected:
    UISprite& AddSprite(std::string name, float x = 0, float y = 0) {
        return AddWidget<UISprite>(Add(std::move(name), x, y), 100, 40);
    }

    static std::string Shown(UIPanel& panel) {
        // The list of shown widgets is brought up to date by the refresh, so it has to come first.
        // The names follow in drawing order, from back to front.
        panel.Refresh();
        std::string names;
        for (const UIWidget* widget : panel.ShownWidgets()) names += (names.empty() ? "" : " ") + widget->Name();
        return names;
    }
};

TEST_F(Widgets, ALabelStandsOverAThingOfTheScene) {
    auto& eye = engine.Add<Camera>("Eye");
    eye.SetMain(true);
    // Keeps this camera to the default layer, so that it looks at the scene and not at the
    // interface.
    eye.SetLayerMask(Layers::MaskOf(Layers::Default));
    eye.Transform().SetPosition({3, 8, -12});
    eye.Transform().LookAt({0, 0, 2});
    const Vec3 tower(2, 1.5f, 4);

    auto& name = AddWidget<UILabel>(Add("Name"), 200, 30);
    name.SetText("Tower");
    // The viewport is what both cameras have in common: the tower's place in one is turned into a
    // world position of the other. The depth that comes with it belongs to the scene, so z is set
    // back to 0.
    Vec3 at = camera.ViewportToWorld(eye.WorldToViewport(tower));
    at.z = 0;
    name.Transform().SetPosition(at);
    EXPECT_LT(Distance(camera.WorldToScreen(name.WorldCenter()).XY(), eye.WorldToScreen(tower).XY()), 0.1f);

    // Without a UI root above it, a widget is a part of the 3D scene and has its own scale.
    auto& health = engine.Add<UILabel>("Health");
    health.SetSize(2, 2);
    health.Transform().SetPosition(tower);
    ASSERT_TRUE(health.Panel());
    // The widget has made a panel on its own object, as there is none above it.
    EXPECT_EQ(&health.Panel()->Object(), &health.Object());
    EXPECT_EQ(health.WorldCorners()[2], tower + Vec3(1, 1));
}

TEST_F(Widgets, ThePivotNamesAPointAndTheWidgetStays) {
    UISprite& sprite = AddSprite("Sprite", 50, 0);
    const Corners before = sprite.WorldCorners();
    sprite.SetPivot(UIPivot::BottomRight);
    // The sprite spans 0 to 100 and -20 to 20, so its lower right corner is at 100, -20. The
    // object moves there and the corners stay.
    EXPECT_EQ(sprite.Transform().LocalPosition(), Vec3(100, -20));
    EXPECT_EQ(sprite.WorldCorners()[0], before[0]);
    sprite.SetRect(-10, -10, 30, 20);
    // The rectangle starts at its lower left corner, -10, -10. With the pivot at the lower right,
    // the object stands at -10 + 30 = 20.
    EXPECT_EQ(sprite.Transform().LocalPosition(), Vec3(20, -10));
    EXPECT_EQ(sprite.Width(), 30);
    sprite.SetSize(-5, 0);
    // Sizes that are too small or negative are raised to at least 2.
    EXPECT_GE(sprite.Width(), 2);
}

TEST_F(Widgets, PanelsShowWhatStandsBelowThemInOrder) {
    UIPanel& all = root.Panel();
    UISprite& a = AddSprite("a");
    UISprite& b = AddSprite("b");
    UISprite& c = AddSprite("c");
    a.SetDepth(1);
    // Depth comes first; b and c have the same one, so their order among the siblings decides.
    EXPECT_EQ(Shown(all), "b c a");
    c.Object().SetSiblingIndex(0);
    EXPECT_EQ(Shown(all), "c b a");
    const uint32_t version = all.Version();
    root.Transform().SetLocalPosition({1, 0, 0});
    EXPECT_EQ(Shown(all), "c b a");
    EXPECT_EQ(all.Version(), version) << "it has moved as a whole";

    b.SetAlpha(0);
    EXPECT_EQ(Shown(all), "c a");
    // Very faint is still shown; an alpha of exactly 0 takes a widget out of the list.
    b.SetAlpha(0.001f);
    c.SetEnabled(false);
    EXPECT_EQ(Shown(all), "b a");
    UIPanel& inner = Add("Inner").AddComponent<UIPanel>();
    a.Object().SetParent(&inner.Object());
    EXPECT_EQ(Shown(all), "b");
    EXPECT_EQ(Shown(inner), "a");
    EXPECT_EQ(a.Panel(), &inner);
    all.SetAlpha(0);
    EXPECT_EQ(Shown(inner), "") << "alpha passes down";
    all.SetAlpha(1);
    b.Object().Destroy();
    EXPECT_EQ(Shown(all), "");
    inner.Destroy();
    // Only the panel component is gone, and "a" still has the same parent object. The call makes
    // it look for its panel again.
    a.ParentChanged();
    EXPECT_EQ(Shown(all), "a");
}

TEST_F(Widgets, ALabelGrowsWithItsTextAndShowsWhatPlayersWrote) {
    auto& label = AddWidget<UILabel>(Add("Label"), 200, 30);
    label.SetOverflow(LabelOverflow::GrowHeight);
    label.SetText("short");
    const int line = label.Height();
    label.SetText("a text that is far too long for a single line of two hundred units");
    // No frame has passed since the text was set, so a layout can use the new height right away.
    EXPECT_GE(label.Height(), 2 * line) << "known as soon as it is set";
    label.SetText(UILabel::Escape("[FF0000][b]x"));
    // If the codes in brackets were obeyed, a single "x" would be printed, which is much narrower
    // than this.
    EXPECT_GT(label.PrintedSize().x, 80);
}

TEST_F(Widgets, APrivateAtlasLeavesTheSharedOneAsItIs) {
    UISprite& first = AddSprite("first");
    UISprite& second = AddSprite("second");
    EXPECT_EQ(first.OwnAtlas(), nullptr);
    for (UISprite* sprite : {&first, &second}) {
        sprite->SetAtlas(Assets::Load<UIAtlas>("ui/Common"));
        sprite->SetSpriteName("shield");
    }
    // The first call makes a copy for this sprite alone and puts it in place of the shared atlas.
    // Later calls return the same copy.
    UIAtlas* own = first.OwnAtlas();
    ASSERT_TRUE(own);
    EXPECT_EQ(first.OwnAtlas(), own);
    EXPECT_EQ(first.Atlas(), own);
    EXPECT_NE(second.Atlas(), own);
    Shown(root.Panel());
    const UIGeometry& shared = second.Geometry();
    const auto texture = shared.Pieces().at(0).texture;
    EXPECT_EQ(first.Geometry().Pieces().at(0).texture, texture);

    const auto picture = Make<Texture>(64, 64, std::vector<Texture::Pixel>(64 * 64));
    own->SetTexture(picture);
    // Geometry follows a changed atlas with the next refresh.
    Shown(root.Panel());
    EXPECT_EQ(first.Geometry().Pieces().at(0).texture, picture.Get());
    EXPECT_EQ(second.Geometry().Pieces().at(0).texture, texture);
    second.SetSpriteName("");
    EXPECT_TRUE(second.Geometry().IsEmpty());

    const auto painted = Make<Texture>(32, 32, std::vector<Texture::Pixel>(32 * 32));
    own->Material().SetTexture("_MainTex", painted);
    // The texture was set on the material, past the atlas, so the atlas has to be told before its
    // sprites are built anew.
    own->MarkChanged();
    auto* copy = Instantiate(&first, &root.Object());
    // The copy must not depend on the sprite that made the atlas, which is destroyed here.
    first.Object().Destroy();
    engine.Step();
    EXPECT_EQ(copy->Geometry().Pieces().at(0).texture, painted.Get()) << "a copy keeps what its original showed";
}

TEST_F(Widgets, ASliderReachesEveryStepAndTellsOnlyOfChanges) {
    auto& track = AddWidget<UISprite>(Add("Track"), 200, 20);
    auto& slider = track.Object().AddComponent<UISlider>();
    auto& thumb = AddWidget<UISprite>(Add("Thumb", track.Object()), 20, 20);
    slider.SetThumb(thumb.Object());
    int changes = 0;
    slider.changes.Add(&slider, [&] { ++changes; });
    slider.SetValue(7);
    // Values are held between 0 and 1. The slider already stood at 1, so no change is told.
    EXPECT_EQ(slider.Value(), 1);
    EXPECT_EQ(changes, 0);
    for (int steps = 1; steps <= 60; ++steps) {
        slider.SetSteps(steps);
        for (int k = 0; k <= steps; ++k) {
            slider.SetValue(static_cast<float>(k) / static_cast<float>(steps));
            ASSERT_EQ(static_cast<int>(std::floor(slider.Value() * static_cast<float>(steps))), k) << steps;
            // Code that uses a slider often takes the floor of value times steps. The float
            // nearest to 7 / 10 is slightly below 0.7, and floor would make 6 of it in double
            // precision, so the slider has to choose a value that gives k in both.
            ASSERT_EQ(static_cast<int>(std::floor(static_cast<double>(slider.Value()) * steps)), k) << steps;
        }
    }
    slider.SetSteps(4);
    // NaN fails every comparison, so simply limiting the value to 0 and 1 would let it through.
    slider.SetValue(std::nanf(""));
    EXPECT_EQ(slider.Value(), 0);

    changes = 0;
    slider.dragFinished.Add(&slider, [] { SteppedEngine::Record("finished"); });
    Touches::Down(0, OnScreen(-93, 0));  // on the thumb, but not at its centre
    engine.Step();
    EXPECT_EQ(changes, 0);
    Touches::Move(0, OnScreen(10, 0));
    engine.Step();
    // The finger has moved 103 of the 200 units, a little over half, and the value snaps to the
    // nearest quarter. The last 2 units before it is lifted change nothing, so a single change is
    // told.
    EXPECT_EQ(slider.Value(), 0.5f);
    EXPECT_EQ(thumb.Transform().LocalPosition().x, 0);
    Touches::Up(0, OnScreen(12, 0));
    engine.Step();
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(engine.Recorded(), "finished");
}

TEST_F(Widgets, AnInputTakesWhatItsFilterAndItsLimitAllow) {
    auto& label = AddWidget<UILabel>(Add("Label"), 300, 30);
    auto& input = label.Object().AddComponent<UIInput>();
    input.SetLabel(label);
    input.SetPlaceholder("Name");
    EXPECT_EQ(label.Text(), "Name");
    input.changes.Add(&input, [] { SteppedEngine::Record("changed"); });
    input.submits.Add(&input, [] { SteppedEngine::Record("sent"); });
    input.SetLimit(5);
    input.filter = [](const std::string& text, int place, char32_t character) -> char32_t {
        // Returning 0 drops the character. The first letter becomes a capital only if the text is
        // still empty, so "axb[" turns into "Ab[".
        return character == 'x' ? 0 : place == 0 && text.empty() ? ToUpper(character) : character;
    };

    Touches::Tap(label.Object());
    engine.Step();
    ASSERT_TRUE(input.IsSelected());
    Keys::Write("axb[");
    engine.Step();
    EXPECT_EQ(input.Value(), "Ab[");
    // The label gets the bracket doubled, so that it shows it instead of reading it as the start
    // of a code.
    EXPECT_EQ(label.Text(), "Ab[[");
    Keys::Press(Key::Left);
    engine.Step();
    Keys::Press(Key::Backspace);
    engine.Step();
    EXPECT_EQ(input.Value(), "A[");
    Keys::Write("\U0001F600\U0001F600");  // two UTF-16 units each
    engine.Step();
    // "A[" has two units and the first emoji makes it four. The second would make six, above the
    // limit of 5, and is refused whole rather than cut in half.
    EXPECT_EQ(input.Value(), "A\U0001F600[");
    EXPECT_EQ(engine.Recorded(), "changed, changed, changed");
    Keys::Press(Key::Backspace);  // as from quick fingers in a slow frame
    Keys::Press(Key::Backspace);
    Keys::Write("bc");
    Keys::Press(Key::Left);
    Keys::Write("d");
    engine.Step();
    // The keys take effect in the order they came: the emoji and "A" go, "bc" is written before
    // the bracket, and "d" lands between the two. The "b" stays small because the text still holds
    // "[".
    EXPECT_EQ(input.Value(), "bdc[");
    EXPECT_EQ(engine.Recorded(), "changed, changed, changed, changed");
    Keys::Press(Key::Return);
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "sent");
    EXPECT_FALSE(input.IsSelected());

    input.SetSelected(true);
    Touches::Tap(OnScreen(0, 300));
    engine.Step();
    EXPECT_FALSE(input.IsSelected()) << "a tap beside it";
    // The input already has this value, so nothing is told. The next one is cut to five characters
    // and is the one change recorded.
    input.SetValue("bdc[");
    input.SetValue("0123456789");
    EXPECT_EQ(input.Value(), "01234");
    EXPECT_EQ(engine.Recorded(), "changed");
}

TEST_F(Widgets, APopupListTakesTheTappedItemAndClosesBesideIt) {
    UISprite& sprite = AddSprite("Faction", 0, 100);
    auto& list = sprite.Object().AddComponent<UIPopupList>();
    list.SetItems({"River", "Hills", "Sea"});
    list.changes.Add(&list, [] { SteppedEngine::Record("changed"); });
    Touches::Tap(sprite.Object());
    engine.Step();
    ASSERT_TRUE(list.IsOpen());
    // The open list stands in the scene as objects of its own, and each item can be found by its
    // text.
    Touches::Tap(*SceneObject::Find("PopupList/Sheet/Hills"));
    engine.Step();
    EXPECT_FALSE(list.IsOpen());
    EXPECT_EQ(list.Value(), "Hills");
    EXPECT_EQ(engine.Recorded(), "changed");
    list.Open();
    Touches::Tap(OnScreen(-400, -300));
    engine.Step();
    EXPECT_FALSE(list.IsOpen());
    // Closing it with a tap elsewhere keeps the value and tells no change.
    EXPECT_EQ(engine.Recorded(), "");
}

}  // namespace
