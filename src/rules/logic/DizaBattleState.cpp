#include "rules/logic/DizaBattleState.h"
#include "base/numbers.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/ai/ComputerPlayers.h"

namespace BattleLogic {

DizaBattleState::DizaBattleState(BattleObjects& objects, Sides players, Link<GameStateEventDispatcher> dispatcher,
                                 DetRNG rng)
    : RNG(rng), _objects(objects), _players(std::move(players)), _environmentPlayer(objects.Make<EnvironmentAI>()) {
    SetEventDispatcher(dispatcher);
}

void DizaBattleState::SetEventDispatcher(Link<GameStateEventDispatcher> dispatcher) {
    if (dispatcher == _eventDispatcher) return;
    _eventDispatcher = dispatcher;
    for (const Link<BaseDizaPlayer> player : _players)
        for (const Link<TileObject> unit : player->GetUnits()) unit->SetEventDispatcher(dispatcher);
    for (const Link<TileObject> unit : _environmentPlayer->GetUnits()) unit->SetEventDispatcher(dispatcher);
}

BaseDizaPlayer& DizaBattleState::CurrentPlayer() const {
    if (_playerIndex % 2 == 1) return *_environmentPlayer;
    return *_players[Remainder(static_cast<size_t>(_playerIndex / 2), _players.size())];
}

bool DizaBattleState::TurnOver() const {
    for (const Link<TileObject> unit : CurrentPlayer().GetUnits())
        if (!unit->IsTurnOver()) return false;
    return true;
}

void DizaBattleState::NextPlayer() {
    ++_playerIndex;
    if (_playerIndex % 2 == 1 && _environmentPlayer->GetUnits().empty()) {
        StepExecutorHelper::ChangeTurnIfNeeded(*this);
        return;
    }

    const Link<GameStateEventDispatcher> dispatcher = _eventDispatcher;
    {
        const BatchGuard guard(dispatcher);
        if (dispatcher) dispatcher->StartBatching();
        OnTurnWillChangeEventHandler.Trigger(*this);
        FireDamageScheduler.ApplyDamages();
        ExecuteSideEffects();
        if (dispatcher) dispatcher->Emit<TurnChangedEvent>(CurrentPlayer(), dispatcher->StopBatching());
    }
    if (_playerIndex % 2 == 0) OnTurnChangedEventHandler.Trigger(*this);
}

void DizaBattleState::ExecuteSideEffects() {
    while (const Ptr<PlayerAction> action = ActionSideEffects.PopAction()) action->Apply(*this);
}

void DizaBattleState::Surrender(const BaseDizaPlayer& player) {
    std::erase_if(_players, [&](Link<BaseDizaPlayer> side) { return side == &player; });
}

void StepExecutorHelper::ExecutePlayerAction(PlayerAction& action, DizaBattleState& state) {
    action.FinishTurn();
    action.Apply(state);
}

void StepExecutorHelper::ChangeTurnIfNeeded(DizaBattleState& state) {
    if (!state.TurnOver()) return;
    state.CurrentPlayer().TurnOver();
    state.NextPlayer();
    state.CurrentPlayer().NewTurn();
}

}  // namespace BattleLogic
