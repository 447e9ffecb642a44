#pragma once
#include "rules/logic/DetRNG.h"
#include "rules/logic/EventHandler.h"
#include "rules/logic/GameStateEventDispatcher.h"
#include "rules/logic/actions/ActionSideEffects.h"
#include "rules/logic/damage/DamageOnUnitScheduler.h"

namespace BattleLogic {

class BaseDizaPlayer;
class Board;

/// The whole state of one battle, and whose turn it is. The environment has a turn after each side: A, environment, B,
/// environment, A, … The state and all objects that it refers to are owned by the battle's objects.
class DizaBattleState final : public BattleObject {
public:
    using Sides = std::vector<Link<BaseDizaPlayer>>;

    /// The board may be set later. The generator is copied; all units must use the copy in this state.
    DizaBattleState(BattleObjects& objects, Sides players, Link<GameStateEventDispatcher> dispatcher,
                    DetRNG rng = DetRNG(0));

    /// Returns the owner of all objects of this battle, which also creates them.
    BattleObjects& Objects() const { return _objects; }

    BattleLogic::Board& Board() const { return *_board; }
    bool HasBoard() const { return static_cast<bool>(_board); }
    void SetBoard(BattleLogic::Board& board) { _board = &board; }
    /// Returns the sides in turn order, without the environment.
    const Sides& Players() const { return _players; }
    void SetPlayers(Sides players) { _players = std::move(players); }
    BaseDizaPlayer& EnvironmentPlayer() const { return *_environmentPlayer; }
    void SetEnvironmentPlayer(BaseDizaPlayer& player) { _environmentPlayer = &player; }

    /// Returns null in simulations, which report no events.
    Link<GameStateEventDispatcher> EventDispatcher() const { return _eventDispatcher; }
    /// Sets the dispatcher of the state and of every unit.
    void SetEventDispatcher(Link<GameStateEventDispatcher> dispatcher);

    DamageOnUnitScheduler FireDamageScheduler;
    BattleLogic::ActionSideEffects ActionSideEffects;
    DetRNG RNG;                                                  // the source of all randomness in the rules
    EventHandler<DizaBattleState> OnTurnWillChangeEventHandler;  // before fire damage and side effects
    EventHandler<DizaBattleState> OnTurnChangedEventHandler;     // after a change to a side, not to the environment
    EventHandler<DizaBattleState> OnBattleStarted;

    BaseDizaPlayer& CurrentPlayer() const;
    /// Counts a side's turn and the following turn of the environment as one.
    int CurrentTurn() const { return _playerIndex / 2; }
    bool TurnOver() const;

    /// Call this once, when board, sides and units are in place.
    void StartBattle() { OnBattleStarted.Trigger(*this); }
    void NextPlayer();
    /// Applies the queued side effects, and those that they queue in turn.
    void ExecuteSideEffects();
    /// Removes the side from the turn order.
    void Surrender(const BaseDizaPlayer& player);

private:
    BattleObjects& _objects;
    Link<BattleLogic::Board> _board;
    Sides _players;
    Link<BaseDizaPlayer> _environmentPlayer;
    Link<GameStateEventDispatcher> _eventDispatcher;
    int _playerIndex = 0;
};

/// The two steps that drive a battle.
struct StepExecutorHelper {
    /// Marks the acting unit as done before it applies the action.
    static void ExecutePlayerAction(PlayerAction& action, DizaBattleState& state);
    static void ChangeTurnIfNeeded(DizaBattleState& state);
};

}  // namespace BattleLogic
