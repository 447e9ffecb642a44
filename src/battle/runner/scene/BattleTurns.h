#pragma once

#include "base/enums.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/replay/ReplayRecorder.h"
#include "engine/scene/Component.h"

namespace Diza {

class BattleEventVisualizer;
class BattleViews;
class ITaskScheduler;
class IUnitVisualInfo;
class ReplayReproducer;

enum class BattleStage { Setup, Active, Finished };
ENUM_NAMES(BattleStage, Setup, Active, Finished)

/// Moves a battle from turn to turn. It lets the computer players think without holding up the frames, plays the turns
/// of a replay, ends the human's turn when none of his units can act any more, and records every action.
class BattleTurns final : public Object {
public:
    /// The computer's turns run on the scene's component. `replay` is null unless a replay is played.
    BattleTurns(engine::Component& scene, BattleViews& views, BattleEventVisualizer& visualizer,
                const std::string& mapName, BattleRunner& runner, Ptr<BattleLogic::IBattleDefinition> definition,
                ITaskScheduler& scheduler, Ptr<Replays::Records> replay);

    BattleStage Stage() const { return _stage; }
    /// The side whose turn the screen shows, while the rules may already be ahead. Null while the battle loads.
    Link<BattleLogic::BaseDizaPlayer> CurrentPlayer() const { return _currentPlayer; }
    void ShowFirstPlayer() { _currentPlayer = _runner->CurrentPlayer(); }
    void StartBattle();
    void OnBattleEnd();

    /// Lets the next side play.
    void NextStep();
    void ScheduleNextStep();
    /// Returns true if it is a human player's turn both in the rules and on the screen, and the battle isn't over.
    bool IsHumansTurn() const;
    void EndPlayerTurn();
    /// Ends the player's turn if no unit can act any more.
    void CheckAutoEndOfTurn();
    /// Must be called before the action is applied. If `keepsTurn` is true, the unit may act again afterwards.
    void Record(const Ptr<BattleLogic::TileObjectAction>& action, bool keepsTurn = false);
    void RecordPlacement(BattleLogic::BaseUnit& unit);
    bool FinishIfOver();

    /// Raised when a replay has no further turn.
    Event<> OnReplayEnded;

private:
    engine::Routine AITurn();
    void ReplayTurn();
    void OnVisualizerChangedTurn(BattleLogic::BaseDizaPlayer& player) { _currentPlayer = player; }
    bool CanStillAct(BattleLogic::BaseUnit& unit) const;
    bool CanDoAction(const IUnitVisualInfo& unitInfo, BattleLogic::BaseUnit& unit) const;

    engine::Component& _scene;
    BattleViews& _views;
    Ref<BattleEventVisualizer> _visualizer;
    Link<BattleRunner> _runner;  // null after the battle
    ITaskScheduler& _scheduler;
    ReplayRecorder _recorder;
    Ptr<ReplayReproducer> _reproducer;  // null unless a replay is played
    BattleStage _stage = BattleStage::Setup;
    Link<BattleLogic::BaseDizaPlayer> _currentPlayer;
    bool _isAIThinking = false;
};

}  // namespace Diza
