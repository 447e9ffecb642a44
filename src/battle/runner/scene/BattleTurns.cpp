#include "battle/runner/scene/BattleTurns.h"
#include "battle/runner/players.h"
#include "battle/runner/replay/ReplayReproducer.h"
#include "battle/runner/scene/BattleViews.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/view/BattleEventVisualizer.h"
#include "engine/Player.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/ITaskScheduler.h"
#include "rules/abilities/Ability.h"

namespace Diza {

namespace {

/// How much of each frame a computer player may use for thinking, in seconds from the start of the frame.
constexpr double ThinkingBudget = 0.008;

bool IsThinkingTimeUp() {
    const engine::IClock& clock = engine::Player::Clock();
    return clock.RealTime() - clock.UnscaledTime() > ThinkingBudget;
}

}  // namespace

BattleTurns::BattleTurns(engine::Component& scene, BattleViews& views, BattleEventVisualizer& visualizer,
                         const std::string& mapName, BattleRunner& runner,
                         Ptr<BattleLogic::IBattleDefinition> definition, ITaskScheduler& scheduler,
                         Ptr<Replays::Records> replay)
    : _scene(scene), _views(views), _visualizer(visualizer), _runner(runner), _scheduler(scheduler) {
    if (replay) _reproducer = Make<ReplayReproducer>(runner, replay);
    if (_reproducer) _recorder.Discard();  // recording would overwrite the file that is being played
    _recorder.Start("Reproduce.battle");
    _recorder.Initialize(*definition, mapName);
    visualizer.OnTurnChanged.Add(this, &BattleTurns::OnVisualizerChangedTurn);
}

void BattleTurns::StartBattle() {
    _stage = BattleStage::Active;
    ShowFirstPlayer();
}

void BattleTurns::OnBattleEnd() {
    _stage = BattleStage::Finished;
    _runner = nullptr;
    _currentPlayer = nullptr;
}

bool BattleTurns::FinishIfOver() {
    if (!_runner->IsOver()) return false;
    _stage = BattleStage::Finished;
    _recorder.Stop();
    return true;
}

void BattleTurns::ScheduleNextStep() {
    _scheduler.ScheduleEvent(1, Guard(this, [this] { NextStep(); }));
}

void BattleTurns::NextStep() {
    if (!_runner || FinishIfOver()) return;
    if (_currentPlayer->IsHumanPlayer()) _runner->ChangeTurnIfNeeded();
    if (FinishIfOver()) return;
    if (_reproducer) return ReplayTurn();
    if (!_isAIThinking && !_runner->CurrentPlayer().IsHumanPlayer()) _scene.StartRoutine(AITurn());
}

// The computer's turns

engine::Routine BattleTurns::AITurn() {
    _isAIThinking = true;
    const auto isComputersTurn = [this] { return !FinishIfOver() && !_runner->CurrentPlayer().IsHumanPlayer(); };
    DebugLog::Info("AITurn(): {0}", _runner->CurrentPlayer().IsHumanPlayer());

    // The player may end the next turn before the wait below notices that it has begun. In that case the computer plays
    // again.
    while (isComputersTurn()) {
        const double begun = engine::Player::Clock().RealTime();
        while (isComputersTurn()) {
            bool foundAnAction = false;
            int actionsChecked = 0, framesNeeded = 0;
            for (const Ptr<BattleLogic::PlayerAction>& action :
                 _runner->GetPlayerActionStep(_runner->CurrentPlayer())) {
                if (action) {
                    DebugLog::Info("AITurn evaluated: {0}, frames: {1}, Action(): {2}", actionsChecked, framesNeeded,
                                   action->ToString());
                    Record(action.As<BattleLogic::TileObjectAction>());
                    _runner->ExecutePlayerAction(action);
                    foundAnAction = true;
                }
                ++actionsChecked;
                if (!IsThinkingTimeUp()) continue;
                co_yield engine::NextFrame{};
                ++framesNeeded;
                if (_runner->IsOver()) break;
            }
            if (!foundAnAction)
                DebugLog::Warning("AI Error, GetPlayerActionStep() should always return an action at the end.");
            DebugLog::Info("AITurn TurnOver(): {0}", _runner->CurrentState().TurnOver());
            _runner->ChangeTurnIfNeeded();
            if (actionsChecked == 0 && IsThinkingTimeUp()) co_yield engine::NextFrame{};
        }
        if (_runner->IsOver()) break;

        DebugLog::Info("AITurn took {0}", static_cast<int>(1000 * (engine::Player::Clock().RealTime() - begun)));
        DebugLog::Info("AITurn TurnOver() waiting until all visual events of the AI finished");
        co_yield _visualizer->WaitUntilFinishedOrEndOfTurnFinished();
        DebugLog::Info("AITurn TurnOver() done waitin. Current Player is {0}",
                       _views.GetPlayerIndex(_runner->CurrentPlayer()));
    }
    _isAIThinking = false;
}

// Replays

void BattleTurns::ReplayTurn() {
    try {
        if (!_reproducer->Step()) return OnReplayEnded.Raise();
    } catch (const GameError& error) {
        DebugLog::Error("The replay \"{0}\" can't go on: {1}", _reproducer->GetRecords().FileName, error.what());
        return OnReplayEnded.Raise();
    }
    DebugLog::Info("Ended Replay Step. Switching currentPlayer");
    if (!FinishIfOver()) ScheduleNextStep();
}

void BattleTurns::Record(const Ptr<BattleLogic::TileObjectAction>& action, bool keepsTurn) {
    _recorder.Record(action, _runner->CurrentState().CurrentTurn(), keepsTurn);
}

void BattleTurns::RecordPlacement(BattleLogic::BaseUnit& unit) {
    if (const auto definition = _views.GetUnitDefinition(unit))
        _recorder.RecordPlacement(unit, definition->ViewDefinition()->UnitId, _views.GetPlayerIndex(unit.Owner()));
}

// The human's turn

bool BattleTurns::IsHumansTurn() const {
    return _stage == BattleStage::Active && !_runner->IsOver() && _currentPlayer == &_runner->CurrentPlayer() &&
           _currentPlayer->IsHumanPlayer();
}

void BattleTurns::EndPlayerTurn() {
    if (!IsHumansTurn()) return;
    _views.GetPlayerView(*_currentPlayer)->EndTurn();
    _runner->EndTurn();
    NextStep();
}

void BattleTurns::CheckAutoEndOfTurn() {
    if (!IsHumansTurn()) return;
    for (const Link<BattleLogic::TileObject>& unit : _currentPlayer->GetUnits())
        if (CanStillAct(*unit->AsUnit())) return;
    EndPlayerTurn();
}

bool BattleTurns::CanStillAct(BattleLogic::BaseUnit& unit) const {
    const UnitView* view = _views.GetUnitView(unit);
    if (!view || !view->HasAction()) return false;
    if (!view->HasMoved() || CanDoAction(*_runner->GetVisualInfoForUnit(unit), unit)) return true;
    return std::ranges::any_of(unit.Abilities, [](Link<BattleLogic::IActiveAbility> ability) {
        const auto once = ability.As<BattleLogic::SingleUseAbility>();
        return once && !once->Used() && ability.As<BattleLogic::IMultiTileAbility>();
    });
}

bool BattleTurns::CanDoAction(const IUnitVisualInfo& unitInfo, BattleLogic::BaseUnit& unit) const {
    for (const Link<BattleLogic::IActiveAbility>& ability : unitInfo.ActiveAbilities())
        for (const auto& target : ability->ValidCastTiles(*unit.CurrentTile(), _runner->GetBoard()))
            if (!unitInfo.GetDamagePredictionTargets(ability, unit.CurrentTile(), target.As<BattleLogic::ITile>())
                     .IsEmpty())
                return true;
    return false;
}

}  // namespace Diza
