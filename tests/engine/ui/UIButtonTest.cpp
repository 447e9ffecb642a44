#include "engine/ui/UIButton.h"
#include "engine/content/Assets.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UIToggle.h"
#include "support/ContentFolder.h"
#include "support/UIStage.h"

using namespace engine;

namespace {

class Shop : public Component {
public:
    void OnBuyClicked() { SteppedEngine::Record("buy"); }
    void OnWrap() { SteppedEngine::Record("wrap"); }
    ACTIONS(OnBuyClicked, OnWrap)
};

/// A component that is created before the buttons below it.
class Keeper : public Component {
public:
    Ref<UIButton> buy, sell;
    void OnCreated() override {
        if (!buy) return;
        buy->SetClickable(false);
        buy->clicks.Replace(this, [] { SteppedEngine::Record("own"); });
        sell->SetNormalColor({0.5f, 1, 1});
    }
    void OnBuyClicked() { SteppedEngine::Record("authored"); }
    FIELDS(buy, sell)
    ACTIONS(OnBuyClicked)
};

class Buttons : public UIStage {
protected:
    UIButton& AddButton(std::string name, float x = 0) {
        SceneObject& object = Add(std::move(name), x);
        AddWidget<UISprite>(object, 100, 50);
        return object.AddComponent<UIButton>();
    }
};

TEST_F(Buttons, WhatContentHasBoundStandsInTheSameList) {
    Class::List(Class::Of<Shop>());
    auto& shop = engine.Add<Shop>("Shop");
    UIButton button;  // only its list of callbacks is used
    button.clicks.Bind(shop, {"#:Shop.OnBuyClicked", "#Nowhere:Shop.OnBuyClicked"});
    button.clicks.Add(&shop, &Shop::OnWrap);
    EXPECT_EQ(button.clicks.Count(), 3u);
    const Handlers saved = button.clicks;
    button.clicks.Run();
    EXPECT_EQ(engine.Recorded(), "buy, wrap");
    EXPECT_EQ(engine.Notices().size(), 1u) << "the call that leads nowhere is a warning";

    button.clicks.Replace(&shop, [] { SteppedEngine::Record("other"); });
    button.clicks.Run();
    EXPECT_EQ(engine.Recorded(), "other");
    button.clicks = saved;
    EXPECT_TRUE(button.clicks.Remove(&shop, &Shop::OnWrap));
    EXPECT_FALSE(button.clicks.Remove(&shop, &Shop::OnWrap));
    button.clicks.Add(&shop, [&] { button.clicks.Clear(); });
    button.clicks.Add(&shop, [] { throw GameError("sold out"); });
    button.clicks.Add(&shop, [] { SteppedEngine::Record("last"); });
    engine.Expect("sold out");
    button.clicks.Run();
    EXPECT_EQ(engine.Recorded(), "buy, last") << "it runs as it stood, past one that fails";
    button.clicks.Add(&shop, &Shop::OnWrap);
    shop.Object().Destroy();
    EXPECT_EQ(button.clicks.Count(), 0u);
    button.clicks.Run();
    EXPECT_EQ(engine.Recorded(), "");
}

TEST_F(Buttons, ATapPressesClicksAndSpringsBack) {
    UIButton& button = AddButton("Buy", 200);
    button.clicks.Add(&button, [] { SteppedEngine::Record("click"); });
    const Subscription presses = button.presses.Listen([](bool down) { SteppedEngine::Record(down ? "down" : "up"); });
    Touches::Down(0, OnScreen(210, 10));
    engine.Step(3);
    EXPECT_EQ(button.State(), UIButtonState::Pressed);
    EXPECT_LT(button.Transform().LocalScale().x, 0.98f);
    EXPECT_LT(button.Widget()->Color().r, 0.9f);
    Touches::Up(0, OnScreen(210, 10));
    engine.Step(20);
    EXPECT_EQ(engine.Recorded(), "down, up, click");
    EXPECT_EQ(button.Transform().LocalScale(), Vec3::One);
    EXPECT_EQ(button.Widget()->Color(), Color::White);
}

TEST_F(Buttons, AGreyOneIsDeafAndGetsItsColourBack) {
    UIButton& button = AddButton("Buy");
    auto& sprite = static_cast<UISprite&>(*button.Widget());
    sprite.SetAtlas(Assets::Load<UIAtlas>("ui/Common"));
    sprite.SetSpriteName("button_green");
    const UISprite& icon = AddWidget<UISprite>(Add("Icon", button.Object()), 20, 20);
    button.clicks.Add(&button, [] { SteppedEngine::Record("click"); });
    button.SetClickable(false);
    Touches::Tap(button.Object());
    engine.Step(5);
    button.OnClick();
    EXPECT_EQ(engine.Recorded(), "");
    EXPECT_EQ(sprite.SpriteName(), "button_grey");
    EXPECT_LT(icon.Alpha(), 1);
    EXPECT_TRUE(button.IsEnabled());

    button.SetClickable(true);
    engine.Step(12);  // or it would be a double click
    Touches::Tap(button.Object());
    engine.Step(5);
    EXPECT_EQ(engine.Recorded(), "click");
    EXPECT_EQ(sprite.SpriteName(), "button_green");
    EXPECT_EQ(sprite.Color(), Color::White);
    EXPECT_EQ(icon.Alpha(), 1);
}

TEST(Button, AViewMaySetItUpBeforeItIsReady) {
    const ContentFolder content;
    content.Write("assets/shop/Counter.json", R"({
        "components": [{"type": "Keeper", "buy": "#Buy", "sell": "#Sell"}],
        "children": [
            {"name": "Buy", "active": false, "components": [{"type": "UISprite"}, {"type": "UIButton", "onClick": ["#..:Keeper.OnBuyClicked"]}]},
            {"name": "Sell", "active": false, "components": [{"type": "UISprite"}, {"type": "UIButton"}]}]})");
    SteppedEngine engine(content.Settings());
    Class::List(Class::Of<Keeper>());
    Keeper* keeper = Instantiate(Assets::Load<Keeper>("shop/Counter").Get());
    ASSERT_TRUE(keeper);
    for (SceneObject* button : keeper->Object().Children()) button->SetActive(true);
    keeper->buy->SetClickable(true);
    engine.Step(10);
    EXPECT_EQ(keeper->buy->Widget()->Color(), Color::White);
    EXPECT_EQ(keeper->sell->Widget()->Color(), Color(0.5f, 1, 1));
    EXPECT_EQ(keeper->buy->clicks.Count(), 1u);
    keeper->buy->OnClick();
    EXPECT_EQ(engine.Recorded(), "own");
}

TEST_F(Buttons, OneThatGoesWhilePressedIsReleased) {
    UIButton& button = AddButton("Hold");
    const Subscription presses = button.presses.Listen([](bool down) { SteppedEngine::Record(down ? "down" : "up"); });
    Touches::Down(0, OnScreen(0, 0));
    engine.Step(3);
    button.Object().SetActive(false);
    EXPECT_EQ(engine.Recorded(), "down, up");
    EXPECT_EQ(button.Transform().LocalScale(), Vec3::One);
}

TEST_F(Buttons, AToggleShowsItsMarkWhileItIsOn) {
    SceneObject& object = Add("Sound");
    AddWidget<UIWidget>(object, 100, 40);
    auto& mark = AddWidget<UISprite>(Add("Mark", object), 20, 20);
    auto& toggle = object.AddComponent<UIToggle>();
    toggle.SetMark(mark);
    toggle.changes.Add(&toggle, [] { SteppedEngine::Record("changed"); });
    EXPECT_FALSE(mark.IsEnabled());
    toggle.SetValue(false);
    EXPECT_EQ(engine.Recorded(), "");
    Touches::Tap(object);
    engine.Step();
    EXPECT_TRUE(toggle.Value());
    EXPECT_TRUE(mark.IsEnabled());
    EXPECT_EQ(engine.Recorded(), "changed");
}

}  // namespace
