/*
 * Joins a damage figure from the configuration to an aura that works against distant attackers.
 * The ability passes its definition to each effect it creates and answers the base class's
 * question about an attack by tile distance alone. Reaches is not overridden, so an ally needs no
 * particular connection to get the event.
 */
#pragma once
#include "rules/abilities/auras/AuraPassiveAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TerrainEffects.h"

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
    // The base copies `definition` before the move empties it, as bases are initialized ahead of
    // members.
    SandStormAbility(BaseUnit& owner, Ptr<const ISandStormDefinition> definition, DizaBattleState& state)
        : AuraPassiveAbility(owner, definition, state), _definition(std::move(definition)) {}

    AbilityTypes Type() const override { return AbilityTypes::SandStorm; }

private:
    TerrainEffect& CreateEffect() override { return Owner().Objects().Make<SandStormEffect>(_definition, Owner()); }
    bool IsValidAttacker(BaseUnit& attacker, BaseUnit& target) const override {
        return HexMath::Distance(*attacker.CurrentTile(), *target.CurrentTile()) > 1;
    }

    Ptr<const ISandStormDefinition> _definition;
};
ABILITY(SandStormAbility, SandStorm, 54)

}  // namespace BattleLogic
