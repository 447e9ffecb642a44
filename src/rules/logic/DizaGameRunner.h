#pragma once
#include "base/Generator.h"
#include "rules/logic/BaseDizaGame.h"

namespace BattleLogic {

class IGameRunner {
public:
    virtual ~IGameRunner() = default;
    virtual void Step() = 0;
};

/// Runs a battle: it asks the current side for an action, executes it, and looks for a winner.
class DizaGameRunner : public BattleObject, public IGameRunner {
public:
    /// Creates a small battle of its own, which is used until SetGame is called.
    DizaGameRunner(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher);
    DizaGameRunner(BaseDizaGame& game, Link<GameStateEventDispatcher> dispatcher);

    Link<GameStateEventDispatcher> EventDispatcher;

    BaseDizaGame& Game() const { return *_game; }
    /// HookTurnChangedWinnerEvent must be called afterwards.
    void SetGame(BaseDizaGame& game) { _game = &game; }
    /// Looks for a winner at every turn change of this game's battle.
    void HookTurnChangedWinnerEvent();

    void Step() override;
    /// Emits an event if there is a winner, on each call. Returns false if there is none, or no dispatcher.
    virtual bool checkWinner();
    virtual Generator<Ptr<PlayerAction>> GetPlayerActionStep(BaseDizaPlayer& player);
    virtual Ptr<PlayerAction> GetPlayerAction(BaseDizaPlayer& player);

    virtual void ChangeTurnIfNeeded();
    Ptr<PlayerAction> ExecutePlayerAction();
    Ptr<PlayerAction> ExecutePlayerAction(Ptr<PlayerAction> action);
    /// Executes each action when it is requested.
    Generator<Ptr<PlayerAction>> ExecutePlayerActionStep();
    /// Executes up to max - 1 steps. Returns the number of steps left when a side won, or 0 if none did.
    int Run(int max);
    [[noreturn]] void ThrowAnException();

private:
    void OnTurnChanged(DizaBattleState&) { checkWinner(); }

    Link<BaseDizaGame> _game;
};

/// Plays random actions, but prefers attacks.
class RandomRunner final : public DizaGameRunner {
public:
    /// Returns an integer from min up to, but not including, max.
    using Chance = std::function<int(int min, int max)>;

    RandomRunner(BaseDizaGame& game, Chance generator);

    Chance Generator;

    Ptr<PlayerAction> GetPlayerAction(BaseDizaPlayer& player) override;
};

}  // namespace BattleLogic
