#pragma once
#include "base/Generator.h"
#include "battle/logic/BaseDizaGame.h"

namespace BattleLogic {

class IGameRunner {
public:
    virtual ~IGameRunner() = default;
    virtual void Step() = 0;
};

/// Drives a battle: asks the side whose turn it is, executes what it decides and finds the winner.
class DizaGameRunner : public BattleObject, public IGameRunner {
public:
    /// With a small battle of its own, until Game is set.
    DizaGameRunner(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher);
    DizaGameRunner(BaseDizaGame& game, Link<GameStateEventDispatcher> dispatcher);

    Link<GameStateEventDispatcher> EventDispatcher;

    BaseDizaGame& Game() const { return *_game; }
    /// HookTurnChangedWinnerEvent follows.
    void SetGame(BaseDizaGame& game) { _game = &game; }
    /// Looks for a winner at every turn change of this game's battle.
    void HookTurnChangedWinnerEvent();

    void Step() override;
    /// Announces the winner each time it finds one; false without a dispatcher to do so.
    virtual bool checkWinner();
    virtual Generator<Ptr<PlayerAction>> GetPlayerActionStep(BaseDizaPlayer& player);
    virtual Ptr<PlayerAction> GetPlayerAction(BaseDizaPlayer& player);

    virtual void ChangeTurnIfNeeded();
    Ptr<PlayerAction> ExecutePlayerAction();
    Ptr<PlayerAction> ExecutePlayerAction(Ptr<PlayerAction> action);
    /// Executes each action at the moment it is asked for.
    Generator<Ptr<PlayerAction>> ExecutePlayerActionStep();
    /// Up to max - 1 steps; gives how many of them were left when somebody won, else 0.
    int Run(int max);
    [[noreturn]] void ThrowAnException();

private:
    void OnTurnChanged(DizaBattleState&) { checkWinner(); }

    Link<BaseDizaGame> _game;
};

/// Plays at random, preferring attacks.
class RandomRunner final : public DizaGameRunner {
public:
    /// Gives a whole number from min up to, but not including, max.
    using Chance = std::function<int(int min, int max)>;

    RandomRunner(BaseDizaGame& game, Chance generator);

    Chance Generator;

    Ptr<PlayerAction> GetPlayerAction(BaseDizaPlayer& player) override;
};

}  // namespace BattleLogic
