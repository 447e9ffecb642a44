#include "battle/runner/BattleRunner.h"
#include "battle/runner/players.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/BattleAttacks.h"
#include "battle/view/handlers/shownEvents.h"
#include "battle/view/steps/EndBattleVisualStep.h"
#include "battle/view/steps/boardSteps.h"
#include "battle/view/units/UnitView.h"
#include "engine/ui/UIButton.h"

// Batches, turns and the end of the battle.
namespace Diza::ShownEvents {

namespace {

void HideTurnButtons(BattleHud& hud) {
    hud.EndTurnActionsLeftButton->Object().SetActive(false);
    hud.SurrenderButton->Object().SetActive(false);
}

void PlayAllEffects(const TurnChangedEvent& event, Visualizer& visualizer) {
    {
        const auto together = visualizer.ParallelBlock();
        for (const Ptr<EffectEvent>& effect : event.Effects) visualizer.Visit(effect);
    }
    for (const Ptr<ExplodeEvent>& explosion : event.Explosions) visualizer.Visit(explosion);
    GameEvents shown(event.Effects.begin(), event.Effects.end());
    shown.insert(shown.end(), event.Explosions.begin(), event.Explosions.end());
    ShowRest(visualizer, *event.Events, shown);
}

void QueueTurnStart(Visualizer& visualizer, Callback onStart) {
    const auto step = Make<RoutineWaitVisualStep>(0.05f);
    step->SetOnExecuteStart(std::move(onStart));
    visualizer.QueueVisualStep(step);
}

void ShowEnvironmentTurn(const TurnChangedEvent& event, Visualizer& visualizer) {
    BaseDizaPlayer& player = *event.Player;
    HideTurnButtons(visualizer.BattleHud());
    PlayAllEffects(event, visualizer);
    visualizer.OnTurnChanged.Raise(player);
    visualizer.EnqueueEndOfTurn();
    QueueTurnStart(visualizer, [&visualizer, &player] {
        visualizer.DequeueEndOfTurn();
        visualizer.UIStateMachine().TurnChanged(player);
    });
}

/// Announces a turn: a computer player is told at once, a human player only when the turn change is shown.
void ShowPlayerTurn(const TurnChangedEvent& event, Visualizer& visualizer) {
    BaseDizaPlayer& player = *event.Player;
    const Link<PlayerView> playerView = visualizer.UnitsDelegate().GetPlayerView(player);
    const bool isHuman = player.IsHumanPlayer();
    visualizer.EnqueueEndOfTurn();
    visualizer.ResultsInfo().NewTurn();
    if (!isHuman) {
        HideTurnButtons(visualizer.BattleHud());
        visualizer.OnTurnChanged.Raise(player);
    }
    QueueTurnStart(visualizer, [&visualizer, &player, playerView, isHuman] {
        BattleHud& hud = visualizer.BattleHud();
        hud.ChangeTurn(playerView->Index(), isHuman);
        if (visualizer.Ending()->HasBegun()) HideTurnButtons(hud);  // bleeding or fire may end the battle in this turn
        hud.StartChangeTurnAnimations(playerView->Index(), isHuman);
        playerView->StartTurn();
        visualizer.DequeueEndOfTurn();
        if (isHuman) visualizer.OnTurnChanged.Raise(player);
        visualizer.UIStateMachine().TurnChanged(player);
        hud.Update3DBuffs();
    });
    PlayAllEffects(event, visualizer);
}

/// Updates the number of survivors. Attacks and heals keep it up to date, but fire, bleeding and splinters don't.
void CountSurvivors(BattleResultsInfo& results) {
    for (const auto& [unit, result] : results.GetUnits())
        result->Statistics.StackSizeLeft = std::max(0, unit->DamageSystem().UnitsLeft());
}

/// Removes the last bodies shortly after the end. A loss is counted when its body is removed, which usually waits for
/// floating texts, but the result is sent two seconds after the end and must include all losses.
void QueueLastLosses(Visualizer& visualizer, float delay) {
    const auto fork = visualizer.ForkBlock();
    QueueAction(visualizer, nullptr);
    const auto later = visualizer.SequentialBlock();
    QueueWait(visualizer, delay);
    QueueAction(visualizer, [&visualizer] {
        for (const auto& [unit, result] : visualizer.ResultsInfo().GetUnits())
            if (const UnitView* view = visualizer.UnitsDelegate().GetUnitView(*unit); view && unit->HP() < 1)
                visualizer.Attacks().RemoveBodyFromBattleField(view->Unit());
    });
}

}  // namespace

void Show(const Ptr<SequenceEvent>& event, Visualizer& visualizer) {
    const auto inOrder = visualizer.SequentialBlock();
    ShowRest(visualizer, *event);
}

void Show(const Ptr<GenericEvent>& event, Visualizer& visualizer) { QueueAction(visualizer, event->Action); }

void Show(const Ptr<ForkEvent>& event, Visualizer& visualizer) {
    const auto fork = visualizer.ForkBlock();
    QueueWait(visualizer, event->OffsetDuration);
    const auto inOrder = visualizer.SequentialBlock();
    for (const GameEvent& member : event->Events) visualizer.Visit(member);
}

void Show(const Ptr<TurnChangedEvent>& event, Visualizer& visualizer) {
    if (visualizer.Ending()->HasBegun()) return;
    if (event->Player == &visualizer.Runner().CurrentState().EnvironmentPlayer())
        ShowEnvironmentTurn(*event, visualizer);
    else
        ShowPlayerTurn(*event, visualizer);
}

void Show(const Ptr<CheckGameEndEvent>&, Visualizer& visualizer) {
    if (const Link<BaseDizaPlayer> winner = visualizer.Runner().Game().Winner())
        visualizer.Visit(
            Make<GameEndedEvent>(*winner, winner->IsHumanPlayer() ? GameEndReason::Won : GameEndReason::Lost));
}

void Show(const Ptr<GameEndedEvent>& event, Visualizer& visualizer) {
    const Ptr<EndBattleVisualStep> ending = visualizer.Ending();
    if (ending->HasBegun()) return;  // both the runner and each bleeding unit may report the end
    HideTurnButtons(visualizer.BattleHud());
    const bool hasGivenUp = event->Reason == GameEndReason::Surrender;
    if (hasGivenUp) visualizer.VisualSteps().Clear();  // nobody waits for the rest of the enemy's moves
    const std::vector<TileItemView*> loot = visualizer.UnitsDelegate().GetTileItemViews();
    ending->Begin(event->Reason, !loot.empty());

    QueueAction(visualizer, [&visualizer] { CountSurvivors(visualizer.ResultsInfo()); });
    if (!loot.empty() && !hasGivenUp) visualizer.QueueVisualStep(Make<RemoveLootsVisualStep>(loot));
    QueueLastLosses(visualizer, hasGivenUp ? 0 : 1.7f);
    visualizer.QueueVisualStep(ending);
    visualizer.UIStateMachine().GoToGameEnded();
}

}  // namespace Diza::ShownEvents
