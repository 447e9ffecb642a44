#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

// Abilities that change the movement of their unit. They take effect as soon as they are created.

class BreakingThroughSOConfig final : public AbilitySOConfig<IAbilityDefinition, AbilityTypes::BreakingThrough> {};

/// The unit can walk through enemies.
class BreakingThroughAbility final : public Ability, public IPassiveAbility {
public:
    BreakingThroughAbility(BaseUnit& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state);
    AbilityTypes Type() const override { return AbilityTypes::BreakingThrough; }
};
ABILITY(BreakingThroughAbility, BreakingThrough, 36)

class RestlessMarchSOConfig final : public AbilitySOConfig<IAbilityDefinition, AbilityTypes::RestlessMarch> {};

/// Difficult ground doesn't stop the unit, and no effect can change its movement range.
class RestlessMarchAbility final : public Ability, public IPassiveAbility {
public:
    RestlessMarchAbility(BaseUnit& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state);
    AbilityTypes Type() const override { return AbilityTypes::RestlessMarch; }

private:
    void OnMovementBuffTriggered();

    Ptr<const IAbilityDefinition> _definition;
};
ABILITY(RestlessMarchAbility, RestlessMarch, 41)

struct IRushDefinition : IAbilityDefinition {
    double DamageBonus = 0;
    int MovementBonus = 0;  // extra movement points

    Value::List Numbers() const override { return {Percent(DamageBonus), MovementBonus}; }
};

class RushSOConfig final : public AbilitySOConfig<IRushDefinition, AbilityTypes::Rush> {
public:
    RushSOConfig() {
        DamageBonus = 0.5;
        MovementBonus = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"), (MovementBonus, "_movementBonus"))
};

/// The unit can walk farther, and deals more damage after a full move.
class RushAbility final : public Ability, public IPassiveAbility {
public:
    static constexpr std::string_view RushBuff = "RushBuff";

    RushAbility(BaseUnit& unit, Ptr<const IRushDefinition> definition, DizaBattleState& state)
        : RushAbility(state, unit, static_cast<float>(definition->DamageBonus), definition->MovementBonus) {}
    RushAbility(DizaBattleState& state, BaseUnit& unit, float damageBonus, int movementBonus);

    const int MovementBonus;
    const float DamageBonus;

    /// Returns the tiles that the unit reaches only because of the bonus.
    Tiles ExtendedReachTiles();

    AbilityTypes Type() const override { return AbilityTypes::Rush; }

private:
    DizaBattleState& _state;
};
ABILITY(RushAbility, Rush, 11)

}  // namespace BattleLogic
