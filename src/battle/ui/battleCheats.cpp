#include "battle/ui/battleCheats.h"

#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/board/BoardView.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/units/SimpleRanged.h"

namespace Diza {

namespace {

/// Ends the turn, and also that of the environment if it is next.
void PassTurn(BattleRunner& runner) {
    do runner.EndTurn();
    while (!runner.IsOver() && &runner.CurrentPlayer() == &runner.CurrentState().EnvironmentPlayer());
}

}  // namespace

void PlaceArmy() {
    auto* view = engine::FindComponent<BattleRunnerView>();
    if (!view || !view->AllUnitsLoaded() || view->Stage() != BattleStage::Setup) return;
    int placed = 0;
    for (const Link<BattleLogic::ITile>& tile : view->BattleRunner().GetTiles()) {
        if (!view->BoardView().isSpawnPoint(*tile)) continue;
        if (!view->SelectObject(tile->X(), tile->Y()) || ++placed == 3) break;
    }
    view->Hud().StartBattle();
}

engine::Routine KillSide(int loser, int winner) {
    co_yield engine::EndOfFrame{};
    const Ref<BattleRunnerView> view = engine::FindComponent<BattleRunnerView>();
    if (!view || view->Stage() != BattleStage::Active || view->BattleRunner().IsOver()) co_return;
    BattleRunner& runner = view->BattleRunner();
    if (!runner.CurrentPlayer().IsHumanPlayer()) PassTurn(runner);
    view->BattleUIStateMachine().GoToHumanTurn();

    Link<BattleLogic::SimpleRanged> killer;
    for (const Link<BattleLogic::TileObject>& unit : runner.GetPlayer(winner).GetUnits())
        if (!killer) killer = dynamic_cast<BattleLogic::SimpleRanged*>(&*unit);
    if (!killer) co_return;
    const std::vector<Link<BattleLogic::TileObject>> victims = runner.GetPlayer(loser).GetUnits();
    for (auto victim = victims.rbegin(); victim != victims.rend(); ++victim) {
        if ((*victim)->ExistsOnBoard()) killer->RawKill(*(*victim)->AsUnit(), 0);
        co_yield engine::EndOfFrame{};
        if (!view || !view->HasBattle()) co_return;
    }
    PassTurn(runner);
    view->NextStep();
}

}  // namespace Diza
