#pragma once
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/events/AttackSkillEvents.h"
#include "rules/logic/actions/BuffActions.h"

namespace BattleLogic {

struct IImpaleDefinition : IAbilityDefinition {
    double DamageMultiplierParsed = 0;
    double BleedingDamagePercentageParsed = 0;
    int BuffExpireTurnsParsed = 0;

    Value::List Numbers() const override { return {"100%", Percent(BleedingDamagePercentageParsed)}; }
};

class ImpaleSOConfig final : public AbilitySOConfig<IImpaleDefinition, AbilityTypes::Impale> {
public:
    ImpaleSOConfig() {
        DamageMultiplierParsed = 1.0;
        BleedingDamagePercentageParsed = 0.45;
        BuffExpireTurnsParsed = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplierParsed, "_damageMultiplierParsed"),
              (BleedingDamagePercentageParsed, "_bleedingDamagePercentageParsed"),
              (BuffExpireTurnsParsed, "_buffExpireTurnsParsed"))
};

/// An ordinary attack after which the target bleeds for some turns.
class ImpaleAbility final : public AttackSkillAbility {
public:
    ImpaleAbility(BaseUnit& unit, Ptr<const IImpaleDefinition> definition, DizaBattleState& state)
        : AttackSkillAbility(unit, definition->DamageType), _definition(std::move(definition)), _state(state) {
        ChangeOrdinaryAttacks();
    }

    AbilityTypes Type() const override { return AbilityTypes::Impale; }
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override {
        ITile& target = *At(to, 0);
        BaseUnit& defender = *TileHelpers::UnitOn(target, board);
        const Ptr<TileObjectAction> attack = _attackAbility.BuildActionTo(from, to, board);
        if (!attack) return {};
        const int32_t damage = Owner().ComputeAttackDamage(defender, {.DamageType = damageType});
        const int32_t bleeding = Truncate(_definition->BleedingDamagePercentageParsed * damage);
        return Cast(target, {attack, Make<AddMovementDamageBuffAction>(Owner(), defender, _state, bleeding,
                                                                       _definition->BuffExpireTurnsParsed, false)});
    }
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) override {
        return PredictHits(casterTile, board, _definition->DamageMultiplierParsed);
    }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction&) override { return EmitWithBatch<ImpaleEvent>(Owner()); }
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override {
        const Link<BaseUnit> target = TargetOf(action, state);
        if (!action.Source->AsUnit() || !target) return {};
        // This sums up the damage to all units in reach, not only to the target.
        if (SumOfExpected(AllMinDamagePredictionsOn(castedFrom, state.Board(), {})) <= target->HP()) return {};
        return 100;
    }

private:
    Ptr<const IImpaleDefinition> _definition;
    DizaBattleState& _state;
};
ABILITY(ImpaleAbility, Impale, 30)

}  // namespace BattleLogic
