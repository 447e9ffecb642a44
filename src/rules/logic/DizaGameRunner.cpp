#include "rules/logic/DizaGameRunner.h"
#include "base/numbers.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/GameFactory.h"
#include "rules/logic/actions/PlayerAction.h"

namespace BattleLogic {

DizaGameRunner::DizaGameRunner(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher)
    : DizaGameRunner(GameFactory::KillThemAllGame(objects), dispatcher) {}

DizaGameRunner::DizaGameRunner(BaseDizaGame& game, Link<GameStateEventDispatcher> dispatcher)
    : EventDispatcher(dispatcher), _game(&game) {
    HookTurnChangedWinnerEvent();
}

void DizaGameRunner::HookTurnChangedWinnerEvent() {
    _game->CurrentState().OnTurnChangedEventHandler.AddAction(this, &DizaGameRunner::OnTurnChanged);
}

bool DizaGameRunner::checkWinner() {
    const Link<BaseDizaPlayer> winner = _game->Winner();
    if (!winner || !EventDispatcher) return false;
    EventDispatcher->Emit<GameEndedEvent>(*winner, winner->IsHumanPlayer() ? GameEndReason::Won : GameEndReason::Lost);
    return true;
}

void DizaGameRunner::ChangeTurnIfNeeded() { StepExecutorHelper::ChangeTurnIfNeeded(_game->CurrentState()); }

Generator<Ptr<PlayerAction>> DizaGameRunner::GetPlayerActionStep(BaseDizaPlayer& player) {
    return player.PlayStep(_game->CurrentState());
}

Ptr<PlayerAction> DizaGameRunner::GetPlayerAction(BaseDizaPlayer& player) { return player.Play(_game->CurrentState()); }

Ptr<PlayerAction> DizaGameRunner::ExecutePlayerAction() {
    return ExecutePlayerAction(GetPlayerAction(_game->CurrentState().CurrentPlayer()));
}

Ptr<PlayerAction> DizaGameRunner::ExecutePlayerAction(Ptr<PlayerAction> action) {
    DizaBattleState& state = _game->CurrentState();
    StepExecutorHelper::ExecutePlayerAction(*action, state);
    state.ExecuteSideEffects();
    checkWinner();
    return action;
}

Generator<Ptr<PlayerAction>> DizaGameRunner::ExecutePlayerActionStep() {
    auto steps = GetPlayerActionStep(_game->CurrentState().CurrentPlayer());
    while (const Ptr<PlayerAction>* action = steps.Next())
        co_yield *action ? ExecutePlayerAction(*action) : Ptr<PlayerAction>();
}

void DizaGameRunner::Step() {
    ChangeTurnIfNeeded();
    if (!_game->Winner() && !_game->CurrentState().CurrentPlayer().GetUnits().empty()) ExecutePlayerAction();
}

int DizaGameRunner::Run(int max) {
    for (int left = max - 1; left > 0; --left) {
        if (_game->Winner()) return left;
        Step();
    }
    return 0;
}

void DizaGameRunner::ThrowAnException() { throw GameError("BattleLogic Exception"); }

RandomRunner::RandomRunner(BaseDizaGame& game, Chance generator)
    : DizaGameRunner(game, nullptr), Generator(std::move(generator)) {}

Ptr<PlayerAction> RandomRunner::GetPlayerAction(BaseDizaPlayer& player) {
    const auto any = [this](const auto& list) { return At(list, Generator(0, static_cast<int>(list.size()))); };

    const auto unused = player.UnusedUnits();
    if (unused.empty()) throw DizaGameModelException("The side has nothing to decide");
    std::vector<Ptr<TileObjectAction>> actions;
    std::vector<Ptr<TileObjectAction>> offensive;
    for (const Ptr<TileObjectAction>& action : any(unused)->Actions(Game().CurrentState().Board())) {
        actions.push_back(action);
        if (ActionExtensions::IsOffensive(action.Get())) offensive.push_back(action);
    }
    if (!offensive.empty()) return any(offensive);
    if (!actions.empty()) return any(actions);
    return Make<YieldAction>(unused.front());
}

}  // namespace BattleLogic
