#pragma once
#include "rules/abilities/auras/AuraPassiveAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct IDivinePresenceDefinition : IAbilityDefinition {
    float DamageReductionPercentage = 0;

    Value::List Numbers() const override { return {Percent(1 - DamageReductionPercentage)}; }
};

class DivinePresenceSOConfig final : public AbilitySOConfig<IDivinePresenceDefinition, AbilityTypes::DivinePresence> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (DamageReductionPercentage, "_damageReductionPercentage"))
};

/// Protects the unit and the allies around it from the undead.
class DivinePresenceAbility final : public AuraPassiveAbility {
public:
    DivinePresenceAbility(BaseUnit& unit, Ptr<const IDivinePresenceDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::DivinePresence; }

private:
    TerrainEffect& CreateEffect() override;
    bool IsValidAttacker(BaseUnit& attacker, BaseUnit& target) const override;
    bool Reaches(const ITile& ownerTile, const ITile& neighbour) const override;

    Ptr<const IDivinePresenceDefinition> _definition;
};

}  // namespace BattleLogic
