#include "battle/abilities/attacks/AttackAbility.h"
#include "battle/abilities/spells/Nova.h"
#include "battle/abilities/spells/RainOfFire.h"
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/PlayerOwnedBattleHud.h"
#include "battle/ui/results/resultSignals.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "gameserver/GameServer.h"
#include "support/game/PlayedGame.h"

namespace Diza {

namespace {

/// An early battle of a player who has every regiment.
class PlayedBattle : public testing::Test {
protected:
    PlayedBattle() {
        game.Arrive(GameModule::WorldMap);
        game.Play("battle C01_S181 \n deploy \n turn");
        view = engine::FindComponent<BattleRunnerView>();
    }

    std::string_view State() const { return view->BattleUIStateMachine().CurrentState().Name(); }
    BattleLogic::BaseUnit& UnitOf(int side, size_t place = 0) const {
        return *view->GetPlayer(side)->GetUnits().at(place)->AsUnit();
    }
    void Tap(Link<BattleLogic::ITile> tile) { game.Play(Format("tile {0} {1}", {tile->X(), tile->Y()})); }
    BattleLogic::Tiles Marked(TileViewOverlay overlay) const {
        BattleLogic::Tiles tiles = view->BattleRunner().GetTiles();
        std::erase_if(tiles, [&](const auto& tile) { return !view->GetTileView(*tile)->ShowsOverlay(overlay); });
        return tiles;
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

TEST_F(PlayedBattle, NothingLeadsOutOfTheEnd) {
    game.Play("fight");
    EXPECT_EQ(State(), "GameEndedState") << "although the state that has dealt the last blow asks for another";
    view->BattleUIStateMachine().GoToHumanTurn();
    EXPECT_FALSE(view->BattleUIStateMachine().TappedOutsideBattlefield());
    EXPECT_EQ(State(), "GameEndedState");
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
    // As a results screen leaves.
    signals.Fire(BattleEndSignal{});
    signals.Fire(ChangeGameModuleSignal{GameModule::WorldMap});
    game.Play("step 3 \n RETRY");
    game.WaitUntil([&] { return listener.replies > 0; });
    EXPECT_EQ(listener.replies, 1);
}

}  // namespace

}  // namespace Diza
