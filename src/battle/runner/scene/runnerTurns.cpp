// BattleRunnerView: from turn to turn.
#include "battle/abilities/Ability.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/players.h"
#include "battle/runner/replay/ReplayRecorder.h"
#include "battle/runner/replay/ReplayReproducer.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/units/UnitView.h"
#include "engine/Player.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/ITaskScheduler.h"

namespace Diza {

namespace {

/// How much of each frame a computer player may use for thinking, in seconds from the start of the frame.
constexpr double ThinkingBudget = 0.008;

bool IsThinkingTimeUp() {
    const engine::IClock& clock = engine::Player::Clock();
    return clock.RealTime() - clock.UnscaledTime() > ThinkingBudget;
}

}  // namespace

void BattleRunnerView::ScheduleNextStep() {
    BattleInstaller::Resolve<ITaskScheduler>().ScheduleEvent(1, Guard(this, [this] { NextStep(); }));
}

bool BattleRunnerView::FinishIfOver() {
    if (!_runner->IsOver()) return false;
    _battleStage = BattleStage::Finished;
    _recorder->Stop();
    return true;
}

void BattleRunnerView::NextStep() {
    if (!HasBattle() || FinishIfOver()) return;
    if (_currentPlayer->IsHumanPlayer()) _runner->ChangeTurnIfNeeded();
    if (FinishIfOver()) return;
    if (_reproducer) return ReplayTurn();
    if (!_isAIThinking && !_runner->CurrentPlayer().IsHumanPlayer()) StartRoutine(AITurn());
}

engine::Routine BattleRunnerView::AITurn() {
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
                       GetPlayerIndex(_runner->CurrentPlayer()));
    }
    _isAIThinking = false;
}

void BattleRunnerView::ReplayTurn() {
    try {
        if (!_reproducer->Step()) return BackMenu();
    } catch (const GameError& error) {
        DebugLog::Error("The replay \"{0}\" can't go on: {1}", _reproducer->GetRecords().FileName, error.what());
        return BackMenu();
    }
    DebugLog::Info("Ended Replay Step. Switching currentPlayer");
    if (!FinishIfOver()) ScheduleNextStep();
}

void BattleRunnerView::Record(const Ptr<BattleLogic::TileObjectAction>& action, bool keepsTurn) {
    _recorder->Record(action, _runner->CurrentState().CurrentTurn(), keepsTurn);
}

bool BattleRunnerView::IsHumansTurn() const {
    return _battleStage == BattleStage::Active && !_runner->IsOver() && _currentPlayer == &_runner->CurrentPlayer() &&
           _currentPlayer->IsHumanPlayer();
}

void BattleRunnerView::EndPlayerTurn() {
    if (!IsHumansTurn()) return;
    GetPlayerView(*_currentPlayer)->EndTurn();
    _runner->EndTurn();
    NextStep();
}

bool BattleRunnerView::CheckAutoEndOfTurn() {
    if (!IsHumansTurn()) return false;
    for (const Link<BattleLogic::TileObject>& unit : _currentPlayer->GetUnits())
        if (CanStillAct(*unit->AsUnit())) return false;
    EndPlayerTurn();
    return true;
}

bool BattleRunnerView::CanStillAct(BattleLogic::BaseUnit& unit) const {
    const UnitView* view = GetUnitView(unit);
    if (!view || !view->HasAction()) return false;
    if (!view->HasMoved() || CanDoAction(*_runner->GetVisualInfoForUnit(unit), unit)) return true;
    return std::ranges::any_of(unit.Abilities, [](Link<BattleLogic::IActiveAbility> ability) {
        const auto once = ability.As<BattleLogic::SingleUseAbility>();
        return once && !once->Used() && ability.As<BattleLogic::IMultiTileAbility>();
    });
}

bool BattleRunnerView::CanDoAction(const IUnitVisualInfo& unitInfo, BattleLogic::BaseUnit& unit) const {
    for (const Link<BattleLogic::IActiveAbility>& ability : unitInfo.ActiveAbilities())
        for (const auto& target : ability->ValidCastTiles(*unit.CurrentTile(), _runner->GetBoard()))
            if (!unitInfo.GetDamagePredictionTargets(ability, unit.CurrentTile(), target.As<BattleLogic::ITile>())
                     .IsEmpty())
                return true;
    return false;
}

}  // namespace Diza
