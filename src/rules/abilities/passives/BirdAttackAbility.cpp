/*
 * Adds a second blow to the unit's attack and shows the same blow in the forecast. The real blow
 * needs a connected target, a won roll and a unit still on the tile; the forecast checks only the
 * connection and leaves the rest to MaybeAttack.
 */
#include "rules/abilities/passives/BirdAttackAbility.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/board/TileHelpers.h"
#include <algorithm>

namespace BattleLogic {

BirdAttackAbility::BirdAttackAbility(BaseUnit& unit, Ptr<const IBirdAttackDefinition> definition, DizaBattleState&)
    : Ability(unit), _definition(std::move(definition)) {
    // The attack ability must already be on the unit, or the listener is not added.
    if (const Link<AttackAbility> attack = unit.FindAbility<AttackAbility>())
        attack->OnAfterAttack.Add(this, &BirdAttackAbility::OnAfterAttack);
}

void BirdAttackAbility::OnAfterAttack(DizaBattleState& state, ITile& from, ITile& attacked) {
    const Tiles near = TileHelpers::ConnectedNeighbors(from);
    if (std::find(near.begin(), near.end(), &attacked) == near.end()) return;
    // Rolled before the tile is checked, so the roll is made even if the target is gone.
    if (!Owner().DamageSystem().RollChanceHit(_definition->Chance)) return;
    if (const Link<BaseUnit> target = TileHelpers::UnitOn(attacked, state.Board())) Owner().Attack(*target, Blow());
}

AttackOptions BirdAttackAbility::Blow() const {
    return {.StatsModifier = NoCriticalModifier::ModifierFunc,
            .PreMultiplier = _definition->AttackMultiplier,
            .DamageType = _definition->DamageType,
            .AnimationID = 2};
}

void BirdAttackAbility::ForeseeAttack(Forecast& forecast, BaseUnit& target) {
    const Tiles near = TileHelpers::ConnectedNeighbors(*Owner().CurrentTile());
    if (std::ranges::count(near, target.CurrentTile())) forecast.MaybeAttack(Owner(), target, Blow());
}

}  // namespace BattleLogic
