#include "engine/animation/Tween.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "support/game/ScreenStage.h"
#include "ui/screens/TransitioningScreen.h"

namespace Diza {

namespace {

class ScreenChanges : public ScreenStage {};

TEST_F(ScreenChanges, ExitsRunOutwardsAndEntriesInwardsWithTheArgumentsThatAHandlerTakes) {
    const std::pair<std::function<void(IUIExecutor&)>, std::string> road[] = {
        {[](auto& s) { s.OpenBarracksWithRegiment({}); }, "+NavigationRoot, +Barracks(regiment), !Barracks"},
        {[](auto& s) { s.SamePortraitSelected(); }, ""},
        {[](auto& s) { s.ActivePortraitSelected({}, {}); }, "~Barracks, +Barracks(regiment), !Barracks"},
        {[](auto& s) { s.OpenUnitAbility({}, {}); }, "+AbilityInformation, !AbilityInformation"},
        {[](auto& s) { s.BackToBarracks(false); }, "-AbilityInformation, +Barracks(0), !Barracks"},
        {[](auto& s) { s.CloseRequest(); }, "-Barracks, +RegimentGridMediator, !RegimentGridMediator"},
        {[](auto& s) { s.OpenLeaderboard(0.5f); }, "-RegimentGridMediator, +Leaderboard(0.5), !Leaderboard"},
        {[](auto& s) { s.OpenLeaderboard(); }, "-Leaderboard, +WorldMap"},
        {[](auto& s) { s.OpenWorldMap(); }, "~WorldMap, +WorldMap"},
        {[](auto& s) { s.ShowGatchaRewards({}); }, "+Harbour, +GatchaReward"},
        {[](auto& s) { s.CloseState(); }, "-GatchaReward, +Harbour, !Harbour"},
        {[](auto& s) { s.OpenDrillSergeantWithUnit({}); },
         "-Harbour, -WorldMap, +DrillSergeant(regiment), !DrillSergeant"},
        {[](auto& s) { s.OpenBrigandIslandState(State::BrigandIslandClosed); }, "-DrillSergeant, +WorldMap, !WorldMap"},
    };
    for (const auto& [fire, steps] : road) {
        fire(Screens());
        EXPECT_EQ(Steps(), steps);
    }
}

TEST_F(ScreenChanges, AChangeOverSeveralFramesLeavesInTheSecondAndEntersInTheThird) {
    Screens().OpenWorldMap();
    Steps();
    Screens().OpenInventory();
    for (const char* frame : {"-WorldMap", "+Inventory(0)", "!Inventory"}) {
        EXPECT_EQ(engine.Recorded(), "");
        engine.Step();
        EXPECT_EQ(engine.Recorded(), frame);
    }
}

class DrawnScreenChanges : public ScreenStage {
protected:
    DrawnScreenChanges() : ScreenStage({.display = engine::Display::OffScreen, .width = 64, .height = 48}) {}
};

TEST_F(DrawnScreenChanges, TheMapDoesNotFlashUpBetweenTwoPages) {
    auto& camera = engine.Add<engine::Camera>();
    struct Page : BaseUI {
        Page(engine::Camera& camera, const Color& color) : camera(camera), color(color) {}
        void OnEntry() override { camera.SetBackground(color); }
        void OnExit(bool) override { camera.SetBackground(Color::Black); }

        engine::Camera& camera;
        Color color;
    };
    Factory().AddHandlerClass("InventoryScreen", [&](auto&) { return Make<Page>(camera, Color::Red); });
    Factory().AddHandlerClass("LeaderboardScreen", [&](auto&) { return Make<Page>(camera, Color::Green); });
    engine::Drawing::Current().drawsChanges = true;
    Screens().OpenInventory();
    Steps();
    Screens().OpenLeaderboard();
    EXPECT_EQ(Seen(), "red green green green ");
}

TEST_F(ScreenChanges, TapsDuringAChangeEnterEachScreenOnceAndLeaveItAgain) {
    for (const int frames : {0, 1}) {
        Screens().OpenWorldMap();
        Steps();
        Screens().OpenInventory();
        engine.Step(frames);
        Screens().OpenInventory(0.3f);
        EXPECT_EQ(Steps(), "-WorldMap, +Inventory(0.3), !Inventory") << "a double tap";

        Screens().OpenWorldMap();
        Steps();
        Screens().OpenInventory();
        engine.Step(frames);
        Screens().OpenChat();
        EXPECT_EQ(Steps(), "-WorldMap, +Inventory(0), !Inventory, -Inventory, +ChatMediator(0), !ChatMediator");
    }
}

TEST_F(ScreenChanges, AScreenIsNotShownIfTheOneBelowItHasLedElsewhere) {
    struct Infirmary final : BaseUI {
        explicit Infirmary(IUIExecutor& screens) : screens(screens) {}
        void OnEntry() override { screens.RecoveringPortraitSelected({}); }

        IUIExecutor& screens;
    };
    Factory().AddHandlerClass<Infirmary>("BarracksScreen");
    Screens().OpenBarracksWithRegiment({});
    Steps();
    Screens().OpenInventory();
    Screens().OpenUnitItems({}, Ptr<ISlotPresenter>(), {});
    EXPECT_THAT(Steps(), testing::Not(testing::HasSubstr("+ItemEquip")));
    EXPECT_EQ(Screens().CurrentState(), State::UnitRecovery);
}

TEST_F(ScreenChanges, AResetLetsWhatIsShownExitOnceBeforeItsHandlerGoes) {
    const std::pair<int, std::string> cases[] = {
        {0, "-WorldMap, -NavigationRoot, xNavigationRoot, xWorldMap, xInventory"},
        {1, "-WorldMap, -NavigationRoot, xNavigationRoot, xWorldMap, xInventory"},
        {9,
         "-WorldMap, +Inventory(0), !Inventory, -Inventory, -NavigationRoot, xNavigationRoot, xWorldMap, xInventory"},
    };
    for (const auto& [frames, steps] : cases) {
        Screens().OpenWorldMap();
        Steps();
        Screens().OpenInventory();
        engine.Step(frames);
        services.Resolve<IUIStateResetService>().Reset();
        EXPECT_EQ(Screens().CurrentState(), State::Init);
        EXPECT_EQ(Steps(), steps) << "after " << frames << " frames";
        EXPECT_EQ(Screens().CurrentState(), State::Init);
    }
}

TEST_F(ScreenChanges, AScreenWhoseEndResetsAllStillLeadsToTheWholeMap) {
    Screens().OpenWorldMap();
    Screens().ShowLeaderboardNewSeason("season", [this] { Screens().ResetToInit(); });
    Steps();
    Screens().CloseState();
    EXPECT_EQ(Screens().CurrentState(), State::WorldMap);
    EXPECT_THAT(Steps(), testing::EndsWith("-WorldMap, -NavigationRoot, +NavigationRoot, +WorldMap"));
}

TEST_F(ScreenChanges, AScreenMayRefuseTheBackKey) {
    Screens().OpenChat();
    Factory().FindHandler<RecordingScreen>(State::Chat)->closes = false;
    Screens().CloseRequest();
    EXPECT_EQ(Screens().CurrentState(), State::Chat);
}

TEST_F(ScreenChanges, AScreenOpensByItsNameWhereTheTablePlacesIt) {
    Screens().OpenWorldMap();
    Steps();
    Screens().OpenScreen(State::Harbour);
    EXPECT_EQ(Steps(), "+Harbour, !Harbour");
    Screens().OpenWorldMap();
    Steps();
    Screens().OpenScreen(State::Leaderboard, With(Ptr<IRegimentPresenter>()));
    EXPECT_EQ(Steps(), "-WorldMap, +Leaderboard(regiment)");
    Screens().OpenScreen(State::Harbour);
    EXPECT_EQ(Steps(), "-Leaderboard, +WorldMap") << "the harbour lies below the map";
    engine.Expect("doesn't take these arguments");
    Screens().OpenScreen(State::Harbour, With(true));
    EXPECT_EQ(Steps(), "+Harbour, !Harbour");
    EXPECT_THROW(Screens().OpenScreen(State::UnitPurchasePopup), GameError) << "it has no row";
}

TEST_F(ScreenChanges, EveryScreenButTheMapIsLeftByClosing) {
    for (const ScreenRow& row : ScreenTable()) {
        if (row.state == State::Init || row.state == State::NavigationRoot || row.state == State::WorldMap) continue;
        const auto close = std::ranges::find(row.rules, Trigger::CloseState, &ScreenRow::Rule::trigger);
        ASSERT_NE(close, row.rules.end()) << NameOf(row.state);
        EXPECT_NE(close->destination.value_or(row.state), row.state) << NameOf(row.state);
    }
}

TEST_F(ScreenChanges, AStateWithoutItsClassIsReportedByNameWhenItIsEnteredAndCanBeLeft) {
    Screens().OpenWorldMap();
    Steps();
    engine.Expect("No Screen handler defined for state type Shop");
    engine.Expect("needs the class ShopMediator");
    Screens().OpenShop({});
    EXPECT_EQ(Steps(), "-WorldMap");
    Screens().CloseRequest();
    EXPECT_EQ(Steps(), "+WorldMap, !WorldMap");
}

TEST_F(ScreenChanges, AHandlerThatFailsOnItsWayInDoesNotBlockLaterChanges) {
    struct WithoutBundle final : BaseUI {
        engine::Routine OnPreEntry() override {
            throw GameError("no bundle");
            co_return;
        }
    };
    struct WithoutView final : BaseUI {
        void OnEntry() override { throw GameError("no view"); }
        void OnPostEntry() override { SteppedEngine::Record("it went on without its view"); }
    };
    Factory().AddHandlerClass<WithoutBundle>("InventoryScreen");
    Factory().AddHandlerClass<WithoutView>("ShopMediator");
    Screens().OpenWorldMap();
    engine.Expect("no bundle");
    Screens().OpenInventory();
    Steps();
    engine.Expect("no view");
    Screens().OpenShop({});
    EXPECT_EQ(Steps(), "-WorldMap");
    Screens().OpenChat();
    Steps();
    EXPECT_EQ(Screens().CurrentState(), State::Chat);
}

TEST_F(ScreenChanges, ObserversHearOfEveryEnteredStateOnce) {
    struct Watcher final : Object, IFsmStateChangeObserver {
        void OnStateChanged(State state) override { SteppedEngine::Record(std::string(NameOf(state))); }
    } watcher;
    Screens().RegisterStateChangedObserver(watcher);
    Screens().RegisterStateChangedObserver(watcher);
    Screens().OpenWorldMap();
    EXPECT_EQ(Steps(), "+NavigationRoot, NavigationRoot, +WorldMap, WorldMap");
}

TEST(TransitioningScreen, TheWayInAndTheWayOutCancelEachOther) {
    SteppedEngine stepped;
    struct Sliding final : TransitioningScreen {
        Ref<engine::Tween> transitionInTween() const override { return in; }
        Ref<engine::Tween> transitionOutTween() const override { return out; }
        Ref<engine::Tween> in, out;
    } screen;
    screen.in = stepped.Add<engine::ScaleTween>();
    screen.out = stepped.Add<engine::ScaleTween>();
    screen.in->SetEnabled(false);
    screen.out->SetEnabled(false);

    screen.ShowTransitionInAnimation(0.3f);
    screen.ShowTransitionOutAnimation();
    stepped.Step(15);
    EXPECT_FALSE(screen.in->IsEnabled());
    EXPECT_TRUE(screen.OutAnimationRunning());

    screen.ShowTransitionInAnimation(5);
    stepped.Step(2);
    EXPECT_TRUE(screen.in->IsEnabled()) << "it comes back without the delay";
    EXPECT_FALSE(screen.out->IsEnabled());
    stepped.Step(35);
    EXPECT_FALSE(screen.InAnimationRunning());
}

}  // namespace

}  // namespace Diza
