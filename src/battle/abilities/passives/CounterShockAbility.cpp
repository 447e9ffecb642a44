/*
 * Answers hits from adjacent attackers with a strike of the unit's own, from a limited supply.
 * OnHit checks the attacker, takes one counter and queues the strike as a side effect of the
 * battle; the attack itself happens when that action runs. OnTurnWillChange refills the supply.
 */
#include "battle/abilities/passives/CounterShockAbility.h"
#include "battle/abilities/AbilityAction.h"
#include "battle/events/AttackEvents.h"
#include "battle/logic/DizaBattleState.h"
#include "battle/logic/board/HexMath.h"
#include "battle/logic/board/TileHelpers.h"

namespace BattleLogic {

CounterShockAbility::CounterShockAbility(BaseUnit& unit, DizaBattleState& state, double damageFactor,
                                         int numCountersPerTurn, DamageType damageType)
    : Ability(unit),
      DamageFactor(damageFactor),
      NumCountersPerTurn(numCountersPerTurn),
      _battleState(state),
      _damageType(damageType),
      _countersLeft(numCountersPerTurn) {
    unit.OnHitEventHandler.Add(this, &CounterShockAbility::OnHit);
    state.OnTurnWillChangeEventHandler.AddAction(this, &CounterShockAbility::OnTurnWillChange);
}

void CounterShockAbility::OnTurnWillChange() {
    // Sets the full number again instead of adding to it, so unspent counters do not pile up.
    if (Owner().Owner() == &_battleState.CurrentPlayer()) _countersLeft = NumCountersPerTurn;
}

bool CounterShockAbility::IsAdjacent(BaseUnit& attacker) const {
    const ITile& mine = *Owner().CurrentTile();
    const ITile& theirs = *attacker.CurrentTile();
    // Distance alone is not enough: the two tiles must also be connected in both directions.
    return HexMath::Distance(theirs, mine) <= 1 && TileHelpers::AreSymetricallyConnected(mine, theirs);
}

void CounterShockAbility::OnHit(Link<BaseUnit> attacker) {
    if (!attacker || attacker == &Owner()) return;
    if (Used() || !IsAdjacent(*attacker) || attacker->DamageSystem().IsDead()) return;
    // Taken when the strike is queued, so a counter is spent even if the attacker is gone before
    // it lands.
    --_countersLeft;
    const auto strike = Make<GenericUnitAction>(Owner(), [this, attacker] {
        // The attacker may have left the board since then, for example a tree at the end of its life.
        if (attacker->ExistsOnBoard())
            Owner().Attack(*attacker, {.PreMultiplier = DamageFactor, .DamageType = _damageType});
    });
    _battleState.ActionSideEffects.PushAction(Make<AbilityAction>(
        Owner(), Owner().CurrentTile(), *this, Make<SequenceAction>(SequenceAction::List{strike}, Owner())));
}

Ptr<IGameStateEvent> CounterShockAbility::EmitEvent(AbilityAction&) { return EmitWithBatch<CounteredEvent>(Owner()); }

}  // namespace BattleLogic
