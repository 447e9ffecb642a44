#pragma once
#include "battle/logic/DetRNG.h"
#include "battle/logic/EventHandler.h"
#include "battle/logic/GameStateEventDispatcher.h"
#include "battle/logic/actions/ActionSideEffects.h"
#include "battle/logic/damage/DamageOnUnitScheduler.h"

namespace BattleLogic {

class BaseDizaPlayer;
class Board;

/// The whole state of one battle, and whose turn it is. Sides and the environment take turns: A, environment, B,
/// environment, A, … Made and owned by the battle's objects, like everything it points to.
class DizaBattleState final : public BattleObject {
public:
    using Sides = std::vector<Link<BaseDizaPlayer>>;

    /// The board may follow later. The generator is a copy; all units must roll with that of the state.
    DizaBattleState(BattleObjects& objects, Sides players, Link<GameStateEventDispatcher> dispatcher,
                    DetRNG rng = DetRNG(0));

    /// The owner and maker of all objects of this battle.
    BattleObjects& Objects() const { return _objects; }

    BattleLogic::Board& Board() const { return *_board; }
    bool HasBoard() const { return static_cast<bool>(_board); }
    void SetBoard(BattleLogic::Board& board) { _board = &board; }
    /// In turn order, without the environment.
    const Sides& Players() const { return _players; }
    void SetPlayers(Sides players) { _players = std::move(players); }
    BaseDizaPlayer& EnvironmentPlayer() const { return *_environmentPlayer; }
    void SetEnvironmentPlayer(BaseDizaPlayer& player) { _environmentPlayer = &player; }

    /// None in simulations: then nothing is reported.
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
    /// A side's turn and the environment's turn after it count as one.
    int CurrentTurn() const { return _playerIndex / 2; }
    bool TurnOver() const;

    /// Call this once, when board, sides and units are in place.
    void StartBattle() { OnBattleStarted.Trigger(*this); }
    void NextPlayer();
    /// Applies the queued side effects, and those that they queue in turn.
    void ExecuteSideEffects();
    /// Takes the side out of the turn order.
    void Surrender(const BaseDizaPlayer& player);

private:
    BattleObjects& _objects;
    Link<BattleLogic::Board> _board;
    Sides _players;
    Link<BaseDizaPlayer> _environmentPlayer;
    Link<GameStateEventDispatcher> _eventDispatcher;
    int _playerIndex = 0;
};

/// The two steps that drive play.
struct StepExecutorHelper {
    /// Marks the acting unit as done first, so that the action finds it so.
    static void ExecutePlayerAction(PlayerAction& action, DizaBattleState& state);
    static void ChangeTurnIfNeeded(DizaBattleState& state);
};

}  // namespace BattleLogic
