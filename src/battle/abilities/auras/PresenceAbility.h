#pragma once
#include "battle/abilities/Ability.h"

namespace BattleLogic {

/// Does something to a neighbour whenever a turn begins that is not that of its side, as long as its unit is on the
/// board.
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
