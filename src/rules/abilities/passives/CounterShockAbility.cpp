/*
 * Strikes back at a connected neighbour that hits the unit, a limited number of times. OnHit
 * spends a counter and queues the strike as a side effect, so it runs apart from the hit itself.
 * ForeseeHit applies the same test, Answers, to predict the strike. The counters are refilled on
 * turn changes where the owner's side is the current player.
 */
#include "rules/abilities/passives/CounterShockAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TileHelpers.h"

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
    if (Owner().Owner() == &_battleState.CurrentPlayer()) _countersLeft = NumCountersPerTurn;
}

bool CounterShockAbility::IsAdjacent(BaseUnit& attacker) const {
    const ITile& mine = *Owner().CurrentTile();
    const ITile& theirs = *attacker.CurrentTile();
    // Distance alone is not enough, as neighbouring tiles may lack a connection. Both units need a
    // tile here.
    return HexMath::Distance(theirs, mine) <= 1 && TileHelpers::AreSymetricallyConnected(mine, theirs);
}

bool CounterShockAbility::Answers(Link<BaseUnit> attacker) const {
    // The null test must come first. The owner is excluded so that it does not answer a hit by
    // itself.
    return attacker && attacker != &Owner() && !Used() && IsAdjacent(*attacker) && !attacker->DamageSystem().IsDead();
}

void CounterShockAbility::ForeseeHit(Forecast& forecast, BaseUnit& victim, Link<BaseUnit> attacker,
                                     const DamagePrediction&) {
    if (&victim == &Owner() && Answers(attacker) && forecast.Takes(*this, _countersLeft))
        forecast.Afterwards([this, attacker](Forecast& after) { after.Attack(Owner(), *attacker, Blow()); });
}

void CounterShockAbility::OnHit(Link<BaseUnit> attacker) {
    if (!Answers(attacker)) return;
    // Spent now, not when the strike runs: with one counter per turn, a second hit before the
    // strike already finds 0.
    --_countersLeft;
    const auto strike = Make<GenericUnitAction>(Owner(), [this, attacker] {
        // The attacker may have left the board since then, for example a tree at the end of its life.
        if (attacker->ExistsOnBoard()) Owner().Attack(*attacker, Blow());
    });
    _battleState.ActionSideEffects.PushAction(Make<AbilityAction>(
        Owner(), Owner().CurrentTile(), *this, Make<SequenceAction>(SequenceAction::List{strike}, Owner())));
}

Ptr<IGameStateEvent> CounterShockAbility::EmitEvent(AbilityAction&) { return EmitWithBatch<CounteredEvent>(Owner()); }

}  // namespace BattleLogic
