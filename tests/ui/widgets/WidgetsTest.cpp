#include "assets/settings/MasterAssetSettings.h"
#include "engine/animation/AnimationClip.h"
#include "foundation/Foundation.h"
#include "meta/presenters/CostPresenter.h"
#include "support/game/GameStage.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/NumberDisplayHelper.h"
#include "ui/views/BaseScreenView.h"
#include "ui/views/ScreenServices.h"
#include "ui/widgets/HoldableButton.h"
#include "ui/widgets/UIObjectFollower.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"
#include "ui/widgets/cost/CostWidget.h"
#include "ui/widgets/time/TimerWidget.h"
#include "visuals/animation/AnimationCallbackListener.h"

namespace Diza {

namespace {

class Widgets : public GameStage {
protected:
    Widgets() {
        LocalizationManager::ServeFoundation();
        LocalizationManager::ProcessLanguageData(
            R"({"timedisplay_seconds": "{0}s", "gatcha_free_cost": "Free", "Capital": "x"})");
    }

    static std::vector<Ptr<ICostPresenter>> Gold(std::vector<int> amounts) {
        std::vector<Ptr<ICostPresenter>> costs;
        for (const int amount : amounts) costs.push_back(Make<CostPresenter>("gold", amount));
        return costs;
    }

    Foundation foundation;
};

TEST_F(Widgets, TextsAreAskedInAnyCaseAndAMissGivesTheDefaultOrTheKey) {
    EXPECT_EQ(Localized("TimeDisplay_Seconds", 5), "5s");
    EXPECT_EQ(Localized("TimeDisplay_Seconds"), "{0}s");
    EXPECT_EQ(Localized("Capital"), "Capital");
    EXPECT_EQ(LocalizationManager::GetLocalizedString("gone", "Ok"), "Ok");
    EXPECT_FALSE(LocalizationManager::LocalizationExists(""));

    LocalizationManager::ProcessLanguageData(R"({"a": "dropped"})");
    LocalizationManager::ProcessLanguageData(R"({"a": "new"})");
    EXPECT_EQ(Localized("A"), "new");
    EXPECT_FALSE(LocalizationManager::LocalizationExists("gatcha_free_cost"));

    LocalizationManager::ProcessLanguageData("<html>busy</html>");
    EXPECT_EQ(Localized("A"), "new") << "what can't be read changes nothing";
}

TEST_F(Widgets, LargeNumbersAreShortAndHaveTheDecimalSeparatorOfTheLanguage) {
    LocalizationManager::ProcessLanguageData(R"({"decimal_separator": ","})");
    const std::pair<int, const char*> amounts[] = {{-1500, "-1500"}, {999, "999"},    {1000, "1k"},    {1234, "1,23k"},
                                                   {12345, "12,3k"}, {99999, "100k"}, {123999, "123k"}};
    for (const auto& [amount, text] : amounts) EXPECT_EQ(NumberDisplayHelper::KiloFormat(amount), text);
    const std::pair<int64_t, const char*> sizes[] = {
        {1023, "1023 B"}, {1024, "1,0 kB"}, {3 << 19, "1,5 MB"}, {INT64_MAX, "8,0 EB"}};
    for (const auto& [bytes, text] : sizes) EXPECT_EQ(NumberDisplayHelper::HumanReadableByteCount(bytes), text);
}

TEST_F(Widgets, ACostShowsThePriceOfSoManyPieces) {
    auto& cost = Open<CostWidget>();
    const std::tuple<std::vector<int>, int, const char*> cases[] = {{{250}, 3, "750"},
                                                                    {{100, 200, 300, 400}, 3, "600"},
                                                                    {{100000, 5}, 1, "100000"},
                                                                    {{250}, 0, "0"},
                                                                    {{40000}, 500, "20000000"}};
    for (const auto& [prices, pieces, text] : cases) {
        cost.SetCostPresenter(Gold(prices), pieces);
        EXPECT_EQ(cost.CostLabel->Text(), text);
        EXPECT_EQ(cost.CostCurrency->SpriteName(), pieces > 0 ? "Generic_Icon_gold" : "");
    }
}

TEST_F(Widgets, ACostButtonSaysFreeOnlyWhenAskedToAndIgnoresTapsWhileDisabled) {
    struct Buyer final : Object, IWidgetClickObserver<ButtonWithCostWidget> {
        void HandleOnClicked(ButtonWithCostWidget&) override { ++taps; }
        int taps = 0;
    } buyer;
    auto& button = Open<ButtonWithCostWidget>();
    button.SetCostPresenter(Gold({0}));
    EXPECT_FALSE(button.FreeCostLabel->Object().IsActive());
    button.Init({.Show_Free_LabelWhenCostIsFree = true});
    button.SetCostPresenter(Gold({0}));
    EXPECT_EQ(button.FreeCostLabel->Text(), "Free");
    EXPECT_FALSE(button.CostLabel->Object().IsActive());

    button.RegisterClickObserver(buyer);
    button.RegisterClickObserver(buyer);
    for (const bool enabled : {false, true}) {
        button.Toggle(enabled);
        engine.Step(40);
        Tap(button.Name());
    }
    EXPECT_EQ(buyer.taps, 1);
}

TEST_F(Widgets, TheCaptionOfACostButtonStandsInTheMiddleWhenTheCostIsHidden) {
    auto& button = Open<ButtonWithCostWidget>();
    const auto distanceFromMiddle = [&] {
        engine.Step(2);
        return std::abs(button.Label->Transform().Position().x - button.Transform().Position().x);
    };
    button.SetCostPresenter(Gold({250}));
    const float besideCost = distanceFromMiddle();
    button.HideCost();
    EXPECT_LT(distanceFromMiddle(), besideCost / 10);
}

TEST_F(Widgets, ATimerCountsDownGoesOnWhenShownAgainAndFinishesOnce) {
    auto& timer = Open<TimerWidget>();
    int remaining = 5, finishes = 0;
    const auto start = [&] { timer.StartTimer([&] { return remaining; }, false, [&] { ++finishes; }, "in "); };
    start();
    EXPECT_EQ(timer.TimerLabel->Text(), "in 5s");
    timer.Object().SetActive(false);
    remaining = 3;
    timer.Object().SetActive(true);
    EXPECT_EQ(timer.TimerLabel->Text(), "in 3s");
    start();
    remaining = -3;
    engine.Step(100);
    EXPECT_EQ(timer.TimerLabel->Text(), "in ");
    EXPECT_EQ(finishes, 1);
}

TEST_F(Widgets, AHeldButtonRepeatsInGrowingStepsThatNeverOverflow) {
    auto& button = engine.Add<HoldableButton>();
    std::vector<int> steps;
    button.ClickAction = [&](int step) { steps.push_back(step); };
    button.OnPress(true);
    button.OnPress(false);
    engine.Step(30);
    EXPECT_THAT(steps, testing::ElementsAre(1));

    button.OnPress(true);
    engine.Step(45);
    EXPECT_EQ(steps.back(), 10);
    engine.Step(600);
    EXPECT_TRUE(std::ranges::is_sorted(steps));
}

TEST_F(Widgets, AFollowerStandsOverItsTargetUntilItIsStopped) {
    auto& world = engine.Add<engine::Camera>("World");
    world.SetLayerMask(engine::Layers::MaskOf(engine::Layers::Default));
    world.SetOrthographic(true);
    world.SetOrthographicSize(10);
    engine::SceneObject& target = engine::SceneObject::Make("Target");
    target.Transform().SetPosition({0, 5, 3});
    auto& follower = Add("Follower").AddComponent<UIObjectFollower>();
    follower.Init(&target, {2.5f, 0, 0});
    engine.Step();
    follower.StopFollowing();
    target.Transform().SetPosition({0, 0, 3});
    engine.Step();
    EXPECT_NEAR(follower.Transform().LocalPosition().x, 96, 0.1f);
    EXPECT_NEAR(follower.Transform().LocalPosition().y, 192, 0.1f);
}

class ScreenViews : public GameStage {
protected:
    ScreenViews() {
        services.Bind<ScreenViewManager>().Single();
        services.Bind<ScreenServices>().Single();
        services.Bind<MasterAssetSettings>().FromInstance(Make<MasterAssetSettings>());
        services.Resolve<ScreenViewManager>().RegisterWorldMapCamera(mapCamera);
    }

    engine::Camera& mapCamera = engine.Add<engine::Camera>("Map");
};

TEST_F(ScreenViews, OnlyTheViewInFrontTakesTapsAndTheMapIsOffBehindIt) {
    auto& back = Add("Back").AddComponent<ScreenViewAggregate>();
    auto& front = Add("Front").AddComponent<ScreenViewAggregate>();
    const auto& button = Add("Button", back.Object()).AddComponent<engine::UIButton>();
    auto& names = engine.Add<engine::UIWidget>("Names").Object();
    services.Resolve<ScreenViewManager>().RegisterWorldMapObject(names);
    back.Show();
    front.Show();
    EXPECT_FALSE(names.IsActive()) << "they would lie over the first picture of the view";
    EXPECT_FALSE(button.IsClickable());
    engine.Step();
    EXPECT_FALSE(mapCamera.Object().IsActive());

    front.Hide();
    EXPECT_TRUE(button.IsClickable());
    front.Show();
    front.Hide();
    engine.Step();
    EXPECT_TRUE(mapCamera.Object().IsActive());
    EXPECT_TRUE(names.IsActive());
}

TEST_F(ScreenViews, AViewThatIsHiddenDuringItsShowClipLeavesTheMapOn) {
    engine.Add<AnimationCallbackListener>();
    const auto clip = Make<engine::AnimationClip>();
    clip->SetName("Show");
    clip->Set(0.5f, false, {}, {});
    for (const bool isHidden : {true, false}) {
        auto& view = Add("View").AddComponent<ScreenViewAggregate>();
        view.Anim = engine.Add<engine::Animation>();
        view.ShowAnim.Clip = clip;
        view.Show();
        engine.Step(3);
        EXPECT_TRUE(mapCamera.Object().IsActive());
        if (isHidden) view.Hide();
        engine.Step(30);
        EXPECT_EQ(mapCamera.Object().IsActive(), isHidden);
        EXPECT_EQ(view.Object().IsActive(), !isHidden);
    }
}

}  // namespace

}  // namespace Diza
