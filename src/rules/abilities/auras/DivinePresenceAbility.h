/*
 * Binds a configurable number to an aura whose attacker test depends on a unit tag. The definition
 * carries the number, the config class exposes it as a field, and the ability hands the definition
 * to each terrain effect it creates. The base class decides when the overrides are called.
 */
#pragma once
#include "rules/abilities/auras/AuraPassiveAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/TerrainEffects.h"

namespace BattleLogic {

struct IDivinePresenceDefinition : IAbilityDefinition {
    float DamageReductionPercentage = 0;

    // Shows one minus the field: 0.75 becomes Percent(0.25).
    Value::List Numbers() const override { return {Percent(1 - DamageReductionPercentage)}; }
};

class DivinePresenceSOConfig final : public AbilitySOConfig<IDivinePresenceDefinition, AbilityTypes::DivinePresence> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (DamageReductionPercentage, "_damageReductionPercentage"))
};

/// Protects the unit and the allies around it from the undead.
class DivinePresenceAbility final : public AuraPassiveAbility {
public:
    DivinePresenceAbility(BaseUnit& unit, Ptr<const IDivinePresenceDefinition> definition, DizaBattleState& state)
        : AuraPassiveAbility(unit, definition, state), _definition(std::move(definition)) {}

    AbilityTypes Type() const override { return AbilityTypes::DivinePresence; }

private:
    TerrainEffect& CreateEffect() override {
        return Owner().Objects().Make<DivinePresenceEffect>(_definition, Owner());
    }
    bool IsValidAttacker(BaseUnit& attacker, BaseUnit&) const override {
        // The definition can be null, and then the attacker does not count as affected.
        const Ptr<const IUnitStats> stats = attacker.BattleDefinition();
        return stats && UnitStatsExtension::HasTag(*stats, DivinePresenceEffect::AffectedAttackerType);
    }
    // Narrows the base rule, which accepts each neighbour: an ally without a connection in both
    // directions gets no event.
    bool Reaches(const ITile& ownerTile, const ITile& neighbour) const override {
        return TileHelpers::AreSymetricallyConnected(ownerTile, neighbour);
    }

    // Kept besides the base's pointer, which is private and typed as IAbilityDefinition.
    Ptr<const IDivinePresenceDefinition> _definition;
};
ABILITY(DivinePresenceAbility, DivinePresence, 51)

}  // namespace BattleLogic
