#pragma once
#include "rules/abilities/auras/PresenceAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct ITaintingPresenceDefinition : IAbilityDefinition {
    double DamageMultiplier = 0;

    Value::List Numbers() const override { return {Percent(DamageMultiplier)}; }
};

class TaintingPresenceSOConfig final
    : public AbilitySOConfig<ITaintingPresenceDefinition, AbilityTypes::TaintingPresence> {
public:
    TaintingPresenceSOConfig() { DamageMultiplier = 0.1; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"))
};

/// Damages the weakest enemy next to the unit, except in the turns of the environment.
class TaintingPresenceAbility final : public PresenceAbility {
public:
    TaintingPresenceAbility(BaseUnit& unit, Ptr<const ITaintingPresenceDefinition> definition, DizaBattleState& state)
        : TaintingPresenceAbility(unit, state, definition->DamageMultiplier) {}
    TaintingPresenceAbility(BaseUnit& unit, DizaBattleState& state, double multiplier)
        : PresenceAbility(unit, state), DamagePercentage(multiplier) {}

    const double DamagePercentage;  // share of the victim's original hit points

    AbilityTypes Type() const override { return AbilityTypes::TaintingPresence; }

private:
    void Work(DizaBattleState& state) override;
    Link<BaseUnit> FindVictim(const DizaBattleState& state) const;
};

}  // namespace BattleLogic
