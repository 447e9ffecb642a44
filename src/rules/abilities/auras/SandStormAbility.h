#pragma once
#include "rules/abilities/auras/AuraPassiveAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct ISandStormDefinition : IAbilityDefinition {
    float DamageReductionPercentage = 0;

    Value::List Numbers() const override { return {Percent(DamageReductionPercentage)}; }
};

class SandStormSOConfig final : public AbilitySOConfig<ISandStormDefinition, AbilityTypes::SandStorm> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (DamageReductionPercentage, "_damageReductionPercentage"))
};

/// Weakens shots at the allies around the unit.
class SandStormAbility final : public AuraPassiveAbility {
public:
    SandStormAbility(BaseUnit& owner, Ptr<const ISandStormDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::SandStorm; }

private:
    TerrainEffect& CreateEffect() override;
    bool IsValidAttacker(BaseUnit& attacker, BaseUnit& target) const override;

    Ptr<const ISandStormDefinition> _definition;
};

}  // namespace BattleLogic
