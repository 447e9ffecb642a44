#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

// Abilities that change how their unit moves, from the moment they are made.

/// Walks through enemies.
class BreakingThroughAbility final : public Ability, public IPassiveAbility {
public:
    BreakingThroughAbility(BaseUnit& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state);
    AbilityTypes Type() const override { return AbilityTypes::BreakingThrough; }
};

/// No ground stops it, and nothing sets its movement.
class RestlessMarchAbility final : public Ability, public IPassiveAbility {
public:
    RestlessMarchAbility(BaseUnit& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state);
    AbilityTypes Type() const override { return AbilityTypes::RestlessMarch; }

private:
    void OnMovementBuffTriggered();

    Ptr<const IAbilityDefinition> _definition;
};

/// Walks farther, and hits harder after a full move.
class RushAbility final : public Ability, public IPassiveAbility {
public:
    static constexpr std::string_view RushBuff = "RushBuff";

    RushAbility(BaseUnit& unit, Ptr<const IRushDefinition> definition, DizaBattleState& state)
        : RushAbility(state, unit, static_cast<float>(definition->DamageBonus), definition->MovementBonus) {}
    RushAbility(DizaBattleState& state, BaseUnit& unit, float damageBonus, int movementBonus);

    const int MovementBonus;
    const float DamageBonus;

    /// What it reaches only thanks to the bonus.
    Tiles ExtendedReachTiles();

    AbilityTypes Type() const override { return AbilityTypes::Rush; }
    std::string GetLocalizedDescription() const override {
        return DescriptionWith({Percentage(DamageBonus), MovementBonus});
    }

private:
    DizaBattleState& _state;
};

}  // namespace BattleLogic
