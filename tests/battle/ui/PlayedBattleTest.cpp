#include "battle/runner/BattleRunner.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/BattleTooltip.h"
#include "battle/ui/hud/PlayerOwnedBattleHud.h"
#include "battle/ui/hud/StartBattleButton.h"
#include "battle/ui/results/SequencedBattleResults.h"
#include "battle/ui/results/resultSignals.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/RegimentXpCalculatorHelper.h"
#include "battle/view/board/TapTarget.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "engine/drawing/Camera.h"
#include "engine/input/UICamera.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UIPanel.h"
#include "frame/IGameFlow.h"
#include "gameserver/GameServer.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/spells/Nova.h"
#include "rules/abilities/spells/RainOfFire.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/TileHelpers.h"
#include "support/game/PlayedGame.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"

namespace Diza {

namespace {

/// An early battle, with a player who has all regiments.
class PlayedBattle : public testing::Test {
protected:
    explicit PlayedBattle(const char* beginning = "deploy \n turn") {
        game.Arrive(GameModule::WorldMap);
        game.Play(Format("battle C01_S181 \n {0}", {beginning}));
        view = engine::FindComponent<BattleRunnerView>();
    }

    std::string_view State() const { return view->BattleUIStateMachine().CurrentState().Name(); }
    BattleLogic::BaseUnit& UnitOf(int side, size_t place = 0) const {
        return *view->Views().GetPlayer(side)->GetUnits().at(place)->AsUnit();
    }
    void Tap(Link<BattleLogic::ITile> tile) { game.Play(Format("tile {0} {1}", {tile->X(), tile->Y()})); }
    Vec2 HeadOf(const BattleLogic::BaseUnit& unit) const {
        const Vec3 feet = view->Views().GetUnitView(unit)->GetRootTransform()->Transform().Position();
        return engine::Camera::Main()->WorldToScreen(feet + Vec3::Up * 0.7f).XY();
    }
    BattleLogic::Tiles Marked(TileViewOverlay overlay) const {
        BattleLogic::Tiles tiles = view->BattleRunner().GetTiles();
        std::erase_if(tiles,
                      [&](const auto& tile) { return !view->Views().GetTileView(*tile)->ShowsOverlay(overlay); });
        return tiles;
    }

    /// Selects the player's first unit with this ability.
    template <class Ability>
    Ability& SelectCasterOf() {
        for (const auto& object : view->Views().GetPlayer(0)->GetUnits())
            if (const auto ability = object->AsUnit()->FindAbility<Ability>()) {
                Tap(object->CurrentTile());
                return *ability;
            }
        throw GameError("none of the strongest regiments has this ability");
    }

    PlayedGame game{"all"};
    Ref<BattleRunnerView> view;
};

TEST_F(PlayedBattle, AMoveTakesTwoTapsOnOneTile) {
    BattleLogic::BaseUnit& unit = UnitOf(0);
    const auto start = unit.CurrentTile();
    EXPECT_EQ(State(), "NoUnitSelectedState");
    Tap(start);
    EXPECT_EQ(State(), "AbilityWithUnitTargetState");
    const BattleLogic::Tiles reach = Marked(TileViewOverlay::Moveable);
    ASSERT_GT(reach.size(), 1u);

    Tap(reach.front());
    Tap(reach.back());
    EXPECT_THAT(Marked(TileViewOverlay::TileTarget), testing::ElementsAre(reach.back()));
    Tap(start);
    EXPECT_THAT(Marked(TileViewOverlay::TileTarget), testing::IsEmpty()) << "a tap on the unit drops the preview";
    EXPECT_EQ(unit.CurrentTile(), start);

    Tap(reach.back());
    Tap(reach.back());
    EXPECT_EQ(unit.CurrentTile(), reach.back());
    EXPECT_THAT(Marked(TileViewOverlay::Moveable), testing::IsEmpty());
}

TEST_F(PlayedBattle, AFoeIsStruckOnlyAfterTheForecastHasBeenSeenInsteadOfAPlannedMarch) {
    BattleRunner& runner = view->BattleRunner();
    BattleLogic::BaseUnit &unit = UnitOf(0), &foe = UnitOf(1);
    const auto start = unit.CurrentTile();
    runner.MoveUnit(foe, *BattleLogic::TileHelpers::EmptyNeighbors(*start, runner.GetBoard()).at(0));
    runner.InvalidateAllVisualInfos();
    Tap(start);
    BattleLogic::Tiles away = Marked(TileViewOverlay::Moveable);
    std::erase_if(away, [&](const auto& tile) {
        return !unit.FindAbility<BattleLogic::AttackAbility>()->ValidCastTiles(*tile, runner.GetBoard()).empty();
    });
    ASSERT_FALSE(away.empty());

    const int before = foe.HP();
    Tap(away.front());
    EXPECT_THAT(Marked(TileViewOverlay::InteractableConfirm), testing::IsEmpty());
    Tap(foe.CurrentTile());
    EXPECT_EQ(foe.HP(), before);
    EXPECT_THAT(Marked(TileViewOverlay::InteractableConfirm), testing::ElementsAre(foe.CurrentTile()));
    Tap(foe.CurrentTile());
    EXPECT_LT(foe.HP(), before);
    EXPECT_EQ(unit.CurrentTile(), start);
}

TEST_F(PlayedBattle, ATapOnAHeadMeansItsRegimentAndNotTheTileBehind) {
    const BattleLogic::BaseUnit& unit = UnitOf(0);
    const UnitView& figure = *view->Views().GetUnitView(unit);
    const Vec2 head = HeadOf(unit);
    const auto tiles = TapTarget::TilesAt(*engine::Camera::Main(), head);
    const BattleLogic::AxialCoord own{figure.X(), figure.Y()};
    ASSERT_GT(tiles.size(), 1u);
    EXPECT_FALSE(tiles.back() == own);
    game.Script().Tap(head);
    EXPECT_TRUE(figure.IsSelected());
}

class PlacedArmy : public PlayedBattle {
protected:
    PlacedArmy() : PlayedBattle("wait Battlefield_Btn_Start \n step 1") {}
};

TEST_F(PlacedArmy, ADoubleClickPlacesOneRegiment) {
    const auto first = view->Hud().GetSelectedUnitForPlayer(0);
    const auto place = view->BattleRunner().GetTile(1, 2);
    Tap(place);
    Tap(place);
    EXPECT_EQ(view->BattleRunner().GetContent(*place).As<BattleLogic::BaseUnit>(), first);
}

TEST_F(PlacedArmy, ASecondTapOnFightDoesNotEndTheTurn) {
    Tap(view->BattleRunner().GetTile(1, 2));
    const Vec2 fight = engine::SeenScreen::PointToTap(view->Hud().StartBattleButton->Object()).value();
    for (int tap = 0; tap < 2; ++tap) {
        game.Script().Tap(fight);
        game.Script().Step(0.4);
    }
    EXPECT_TRUE(view->Hud().EndTurnActionsLeftButton->Object().IsActiveInHierarchy());
}

TEST_F(PlayedBattle, ATapRightAfterAPauseDoesNotRetreat) {
    game.Play("pause 5 \n step 0.1");
    const auto* retreat = engine::SceneObject::Find("ConfirmRetreat");
    game.Script().Tap(engine::SeenScreen::PointToTap(*retreat).value());
    game.Play("step 1");
    EXPECT_TRUE(view->Hud().RetreatPopup->IsActive());
}

TEST_F(PlacedArmy, AQuickTapOnTheNextTilePlacesAnotherRegiment) {
    const BattleRunner& runner = view->BattleRunner();
    const auto near = runner.GetTile(1, 4), far = runner.GetTile(1, 5);
    const auto middleOf = [&](const auto& tile) {
        return engine::Camera::Main()->WorldToScreen(view->Views().GetTileView(*tile)->Position()).XY();
    };
    const Vec2 from = middleOf(near), to = middleOf(far);
    game.Script().Tap(Lerp(from, to, 0.4f));
    game.Script().Tap(Lerp(from, to, 0.6f));  // as close as the halves of a double click
    EXPECT_TRUE(runner.GetContent(*near));
    EXPECT_TRUE(runner.GetContent(*far));
}

TEST_F(PlacedArmy, ARegimentThatWasTakenBackTakesNoShareOfTheExperience) {
    const auto& experience = BattleInstaller::Resolve<RegimentXpCalculatorHelper>();
    const auto place = view->BattleRunner().GetTile(1, 2);
    Tap(place);
    const int ofOne = experience.CalculateXP(1000, 0);
    game.Play("step 0.5 \n tap PortraitButton_GUA_1 \n step 0.5 \n tap PortraitButton_PIK_1");
    Tap(place);
    EXPECT_EQ(experience.CalculateXP(1000, 0), ofOne);
}

TEST_F(PlacedArmy, AFreePlaceCountsBeforeTheHeadInFrontOfIt) {
    BattleRunner& runner = view->BattleRunner();
    for (const auto& place : runner.GetTiles()) {
        if (!view->BoardView().isSpawnPoint(*place) || runner.GetContent(*place)) continue;
        Tap(place);
        const auto unit = runner.GetContent(*place).As<BattleLogic::BaseUnit>();
        ASSERT_TRUE(unit);
        game.Play("step 0.5");
        const auto behind = TapTarget::TilesAt(*engine::Camera::Main(), HeadOf(*unit)).back();
        const auto next = runner.GetTile(behind.X, behind.Y);
        if (!view->BoardView().isSpawnPoint(*next) || runner.GetContent(*next)) continue;
        game.Script().Tap(HeadOf(*unit));
        EXPECT_TRUE(runner.GetContent(*next));
        EXPECT_EQ(unit->CurrentTile(), place);
        return;
    }
    FAIL() << "no place lies behind another";
}

TEST_F(PlayedBattle, AnAreaIsShownBeforeItIsCastOn) {
    const auto& rain = SelectCasterOf<BattleLogic::RainOfFire>();
    game.Play("tap AbilityIcon_RainOfFire");
    BattleLogic::Tiles targets = Marked(TileViewOverlay::Control);
    ASSERT_GT(targets.size(), 1u);
    Tap(targets.front());
    Tap(targets.back());
    EXPECT_FALSE(rain.Used());
    Tap(targets.back());
    EXPECT_TRUE(rain.Used());
    EXPECT_EQ(State(), "NoUnitSelectedState");

    game.Play("turn \n tap Battlefield_Btn_EndTurn \n turn");
    SelectCasterOf<BattleLogic::RainOfFire>();
    game.Play("tap AbilityIcon_RainOfFire \n wait \"Already used\"");
    EXPECT_EQ(State(), "AbilityWithUnitTargetState");
}

TEST_F(PlayedBattle, AnInstantCastFollowsAMoveOrASecondTapOnItsIcon) {
    const auto& nova = SelectCasterOf<BattleLogic::Nova>();
    const auto start = nova.Owner().CurrentTile();
    BattleRunner& runner = view->BattleRunner();
    runner.MoveUnit(UnitOf(1), *BattleLogic::TileHelpers::EmptyNeighbors(*start, runner.GetBoard()).at(0));
    runner.InvalidateAllVisualInfos();
    game.Play("tap AbilityIcon_LightningNova");
    const auto away = Marked(TileViewOverlay::Moveable).back();
    Tap(away);
    game.Play("tap AbilityIcon_LightningNova");
    EXPECT_FALSE(nova.Used()) << "the icon casts only in place";
    EXPECT_THAT(Marked(TileViewOverlay::TileTarget), testing::ElementsAre(away));

    Tap(start);
    game.Play("tap AbilityIcon_LightningNova");
    EXPECT_TRUE(nova.Used());
    EXPECT_EQ(nova.Owner().CurrentTile(), start);
}

TEST_F(PlayedBattle, EnemiesAreInspectedButNotInTheirOwnTurn) {
    const engine::SceneObject& bar = view->Hud().PlayerOwnedBattleHuds[1]->AbilityBar->Object();
    Tap(UnitOf(1).CurrentTile());
    EXPECT_TRUE(bar.IsActive());
    EXPECT_THAT(Marked(TileViewOverlay::Terror), testing::Not(testing::IsEmpty()));

    game.Play("tap Battlefield_Btn_EndTurn");
    game.WaitUntil([&] { return State() == "AITurnState"; });
    Tap(UnitOf(1).CurrentTile());
    EXPECT_FALSE(bar.IsActive());
    EXPECT_THAT(Marked(TileViewOverlay::Terror), testing::IsEmpty());
}

TEST_F(PlayedBattle, ASelectionEndsWithTheTurn) {
    const auto isChosen = [&](const RegimentPortraitWidget* portrait) { return portrait->selectedState->IsActive(); };
    const auto portraits =
        view->Hud().PlayerOwnedBattleHuds[0]->UnitPortraitGrid->Object().GetAllInChildren<RegimentPortraitWidget>();
    Tap(UnitOf(0).CurrentTile());
    EXPECT_EQ(std::ranges::count_if(portraits, isChosen), 1);

    game.Play("tap Battlefield_Btn_EndTurn");
    game.WaitUntil([&] { return State() == "AITurnState"; });
    EXPECT_EQ(std::ranges::count_if(portraits, isChosen), 0);
}

TEST_F(PlayedBattle, ATurnLastsAsLongAsARegimentCanStrike) {
    BattleRunner& runner = view->BattleRunner();
    BattleLogic::Board& board = runner.GetBoard();
    BattleLogic::BaseUnit& foe = UnitOf(1);
    Link<BattleLogic::BaseUnit> last;
    BattleLogic::Tiles places;  // from which the last regiment can strike
    for (const auto& object : runner.GetPlayer(0).GetUnits()) {
        if (!places.empty()) {
            object->FinishTurn();
            continue;
        }
        if (last) last->FinishTurn();
        last = object->AsUnit();
        runner.MoveUnit(foe, *BattleLogic::TileHelpers::EmptyNeighbors(*last->CurrentTile(), board).at(0));
        places = last->ReachableTiles(board);
        std::erase_if(places, [&](const auto& tile) {
            return last->FindAbility<BattleLogic::AttackAbility>()->ValidCastTiles(*tile, board).empty();
        });
    }
    ASSERT_FALSE(places.empty());
    runner.InvalidateAllVisualInfos();

    view->MoveUnit(*view->Views().GetUnit(*last), *places.at(0));
    EXPECT_EQ(&runner.CurrentPlayer(), &runner.GetPlayer(0)) << "the last regiment has moved, but not struck";
    game.Play("turn");
    Tap(last->CurrentTile());
    Tap(foe.CurrentTile());
    EXPECT_NE(&runner.CurrentPlayer(), &runner.GetPlayer(0));
}

TEST_F(PlayedBattle, TheTooltipOfTheLootGoesWithTheLoot) {
    const BattleLogic::Tiles tiles = view->BattleRunner().GetTiles();
    const auto wagon = std::ranges::find_if(tiles, [](const auto& tile) { return bool(tile->Item()); });
    ASSERT_NE(wagon, tiles.end());
    Tap(*wagon);
    const engine::SceneObject& tooltip = view->Hud().TerrainTooltip->Object();
    ASSERT_TRUE(tooltip.IsActive());
    BattleLogic::MoveAction(UnitOf(0), **wagon, BattleLogic::MoveFlags::Teleport)
        .Apply(view->BattleRunner().CurrentState());
    game.WaitUntil([&] { return !view->Visualizer().VisualSteps().IsRunning(); });
    EXPECT_FALSE(tooltip.IsActive());
}

TEST_F(PlayedBattle, ATapOnPlainGroundEndsTheTooltipOfAnotherTile) {
    const BattleLogic::Tiles tiles = view->BattleRunner().GetTiles();
    Tap(*std::ranges::find_if(tiles, [](const auto& tile) { return bool(tile->Item()); }));
    const engine::SceneObject& tooltip = view->Hud().TerrainTooltip->Object();
    ASSERT_TRUE(tooltip.IsActive());
    Tap(UnitOf(0).CurrentTile());
    EXPECT_FALSE(tooltip.IsActive());
}

TEST_F(PlayedBattle, ATooltipThatIsShownAgainDoesNotBlink) {
    BattleTooltip& tooltip = *view->Hud().TerrainTooltip;
    tooltip.Show();
    game.Play("step 3");
    tooltip.Show();
    game.Play("step 0.03");
    EXPECT_GE(tooltip.Get<engine::UIPanel>()->Alpha(), 1);
    game.Play("step 3");
    EXPECT_TRUE(tooltip.Object().IsActive()) << "its time began anew";
}

TEST_F(PlayedBattle, NothingLeadsOutOfTheEnd) {
    game.Play("fight");
    EXPECT_EQ(State(), "GameEndedState") << "although the state that has dealt the last blow asks for another";
    view->BattleUIStateMachine().GoToHumanTurn();
    EXPECT_FALSE(view->BattleUIStateMachine().TappedOutsideBattlefield());
    EXPECT_EQ(State(), "GameEndedState");
}

TEST_F(PlayedBattle, NothingLiesOverTheResult) {
    game.Play("fight");
    const BattleHud& hud = view->Hud();
    hud.TerrainTooltip->Show();
    hud.RetreatPopup->SetActive(true);  // after a pause, it may be open while the enemy wins
    game.WaitUntil([] { return engine::FindComponent<SequencedBattleResults>() != nullptr; });
    EXPECT_FALSE(hud.TerrainTooltip->Object().IsActive());
    EXPECT_FALSE(hud.RetreatPopup->IsActive());
}

TEST_F(PlayedBattle, ARetreatThatComesTooLateClosesItsQuestion) {
    game.Play("fight");
    BattleHud& hud = view->Hud();
    hud.OnSurrenderButtonClicked();  // after a pause, it may be open while the last blow is shown
    hud.OnConfirmSurrenderClicked();
    EXPECT_FALSE(hud.RetreatPopup->IsActive());
}

TEST_F(PlayedBattle, TheFieldStaysDarkBetweenTheQuestionAndTheResultOfARetreat) {
    BattleHud& hud = view->Hud();
    hud.OnSurrenderButtonClicked();
    game.Play("step 1");
    hud.OnConfirmSurrenderClicked();
    const auto hasResult = [] { return engine::FindComponent<SequencedBattleResults>() != nullptr; };
    for (int frame = 0; !hasResult(); ++frame) {
        ASSERT_LT(frame, 300) << "there is no result";
        ASSERT_TRUE(hud.RetreatPopup->IsActiveInHierarchy()) << "in picture " << frame;
        game.Play("step 0.03");
    }
}

TEST_F(PlayedBattle, NoTapReachesTheHudOnceTheRulesAreGone) {
    Tap(UnitOf(0).CurrentTile());
    game.Play("step 1");
    const auto icon = engine::SeenScreen::MiddleOf(*engine::SceneObject::Find("ZBarElement_0"));
    ASSERT_TRUE(icon && engine::UICamera::Raycast(*icon));

    // The battle's scene stays open for some frames, until the loading screen is built.
    BattleInstaller::LeaveForWorldMap();
    game.WaitUntil([&] { return !view->HasBattle(); });
    EXPECT_FALSE(engine::UICamera::Raycast(*icon));
    game.Arrive(GameModule::WorldMap);
}

TEST_F(PlayedBattle, AReloadInTheMiddleOfTheResultsEndsThem) {
    game.Play("tap Battlefield_Btn_Retreat \n tap ConfirmRetreat");
    game.WaitUntil([] { return engine::FindComponent<SequencedBattleResults>() != nullptr; });
    IGameFlow::Instance()->ReloadMetaGame();
    game.Script().Step();
    EXPECT_FALSE(engine::FindComponent<SequencedBattleResults>()) << "it would go on with an empty model";
    game.Arrive(GameModule::WorldMap);
}

TEST_F(PlayedBattle, AReplyAfterTheBattleIsGoneStillReachesTheGame) {
    struct Listener : base::Object {
        void Hear() { ++replies; }
        int replies = 0;
    } listener;
    auto& signals = game.Get<engine::SignalBus>();
    const auto listening = signals.Subscribe<BattleRewardsReceivedSignal>(&listener, &Listener::Hear);

    game.Play("disturb FinishBattle 503 \n tap Battlefield_Btn_Retreat \n tap ConfirmRetreat");
    game.WaitUntil([&] { return game.Server().Count("FinishBattle") == 1; });
    // These signals are sent when the results screen is closed.
    signals.Fire(BattleEndSignal{});
    signals.Fire(ChangeGameModuleSignal{GameModule::WorldMap});
    game.Play("step 3 \n tap \"Retry\"");
    game.WaitUntil([&] { return listener.replies > 0; });
    EXPECT_EQ(listener.replies, 1);
}

}  // namespace

}  // namespace Diza
