#pragma once
#include "rules/abilities/Ability.h"

namespace BattleLogic {

/// Affects a neighbour of its unit at the start of every turn except those of its own side, as long as the unit is on
/// the board.
class PresenceAbility : public Ability, public IPassiveAbility {
protected:
    PresenceAbility(BaseUnit& unit, DizaBattleState& state);

    virtual void Work(DizaBattleState& state) = 0;

private:
    void HookToEvents();
    void OnRemovedUnit();
    void OnTurnWillChange(DizaBattleState& state);

    DizaBattleState& _state;
};

}  // namespace BattleLogic
