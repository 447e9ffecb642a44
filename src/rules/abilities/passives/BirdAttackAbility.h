#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/actions/Forecast.h"

namespace BattleLogic {

struct IBirdAttackDefinition : IAbilityDefinition {
    float Chance = 0;
    float AttackMultiplier = 0;

    Value::List Numbers() const override { return {Percent(Chance), Percent(AttackMultiplier)}; }
};

class BirdAttackSOConfig final : public AbilitySOConfig<IBirdAttackDefinition, AbilityTypes::BirdAttack> {
public:
    BirdAttackSOConfig() {
        Chance = 1;
        AttackMultiplier = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Chance, "_chance"), (AttackMultiplier, "_attackMultiplier"))
};

/// After an ordinary attack on a neighbour, the unit's bird may attack the same target.
class BirdAttackAbility final : public Ability, public IPassiveAbility, public IForeseenFollower {
public:
    BirdAttackAbility(BaseUnit& unit, Ptr<const IBirdAttackDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::BirdAttack; }

    void ForeseeAttack(Forecast& forecast, BaseUnit& target) override;

private:
    AttackOptions Blow() const;
    void OnAfterAttack(DizaBattleState& state, ITile& from, ITile& attacked);

    Ptr<const IBirdAttackDefinition> _definition;
};

}  // namespace BattleLogic
