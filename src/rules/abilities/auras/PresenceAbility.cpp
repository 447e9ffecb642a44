/*
 * Ties the turn event to the unit's time on the board: joining the board subscribes, leaving it
 * unsubscribes, and a turn change in between may call the subclass's Work.
 */
#include "rules/abilities/auras/PresenceAbility.h"
#include "rules/logic/DizaBattleState.h"

namespace BattleLogic {

PresenceAbility::PresenceAbility(BaseUnit& unit, DizaBattleState& state) : Ability(unit), _state(state) {
    // These two stay subscribed, so a unit that returns to the board is hooked again.
    unit.OnAddToBoardEventHandler.AddAction(this, &PresenceAbility::HookToEvents);
    unit.OnRemoveFromBoardEventHandler.AddAction(this, &PresenceAbility::OnRemovedUnit);
}

void PresenceAbility::HookToEvents() {
    _state.OnTurnWillChangeEventHandler.AddAction(this, &PresenceAbility::OnTurnWillChange);
}

void PresenceAbility::OnRemovedUnit() {
    _state.OnTurnWillChangeEventHandler.RemoveAction(this, &PresenceAbility::OnTurnWillChange);
}

void PresenceAbility::OnTurnWillChange(DizaBattleState& state) {
    // The owner may have died earlier in the same turn change.
    if (Owner().ExistsOnBoard() && Owner().Owner() != &state.CurrentPlayer()) Work(state);
}

}  // namespace BattleLogic
