#include "rules/abilities/strikes/ImpaleAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/events/AttackSkillEvents.h"
#include "rules/logic/actions/BuffActions.h"

namespace BattleLogic {

ImpaleAbility::ImpaleAbility(BaseUnit& unit, Ptr<const IImpaleDefinition> definition, DizaBattleState& state)
    : AttackSkillAbility(unit, definition->DamageType), _definition(std::move(definition)), _state(state) {
    ChangeOrdinaryAttacks();
}

Ptr<TileObjectAction> ImpaleAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    BaseUnit& defender = *TileHelpers::UnitOn(target, board);
    const Ptr<TileObjectAction> attack = _attackAbility.BuildActionTo(from, to, board);
    if (!attack) return {};
    const int32_t damage = Owner().ComputeAttackDamage(defender, {.DamageType = damageType});
    const int32_t bleeding = Truncate(_definition->BleedingDamagePercentageParsed * damage);
    return Cast(target, {attack, Make<AddMovementDamageBuffAction>(Owner(), defender, _state, bleeding,
                                                                   _definition->BuffExpireTurnsParsed, false)});
}

IActiveAbility::Predictions ImpaleAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    return PredictHits(casterTile, board, _definition->DamageMultiplierParsed);
}

Ptr<IGameStateEvent> ImpaleAbility::EmitEvent(AbilityAction&) { return EmitWithBatch<ImpaleEvent>(Owner()); }

std::optional<float> ImpaleAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    const Link<BaseUnit> target = TargetOf(action, state);
    if (!action.Source->AsUnit() || !target) return {};
    // This sums up the damage to all units in reach, not only to the target.
    if (SumOfExpected(AllMinDamagePredictionsOn(castedFrom, state.Board(), {})) <= target->HP()) return {};
    return 100;
}

}  // namespace BattleLogic
