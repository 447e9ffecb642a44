#pragma once
#include "rules/abilities/auras/PresenceAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct IHealingPresenceDefinition : IAbilityDefinition {
    double HealPercentage = 0;

    Value::List Numbers() const override { return {Percent(HealPercentage)}; }
};

class HealingPresenceSOConfig final
    : public AbilitySOConfig<IHealingPresenceDefinition, AbilityTypes::HealingPresence> {
public:
    HealingPresenceSOConfig() { HealPercentage = 0.2; }
    FIELDS_OF(BaseAbilitySOConfig, (HealPercentage, "_healPercentage"))
};

/// Heals the regiment next to the unit that has the lowest share of its health.
class HealingPresence final : public PresenceAbility {
public:
    HealingPresence(BaseUnit& unit, Ptr<const IHealingPresenceDefinition> definition, DizaBattleState& state)
        : HealingPresence(unit, state, definition->HealPercentage) {}
    HealingPresence(BaseUnit& unit, DizaBattleState& state, double healPercentage)
        : PresenceAbility(unit, state), HealPercentage(healPercentage) {}

    const double HealPercentage;  // share of the full strength

    AbilityTypes Type() const override { return AbilityTypes::HealingPresence; }

private:
    void Work(DizaBattleState& state) override;
    Link<BaseUnit> GetTargetUnit(const DizaBattleState& state) const;
};

}  // namespace BattleLogic
