#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include <array>

namespace BattleLogic {

class SimpleRanged;
class TerrainEffect;

/// Puts an effect on each tile that is connected to the tile of its unit. The effects move with the unit.
class TileAuraAbility : public Ability, public IPassiveAbility {
protected:
    /// `makeEffect` must return a new effect on each call.
    TileAuraAbility(BaseUnit& owner, Board& board, const std::function<TerrainEffect&()>& makeEffect);

private:
    void AddEffects();
    void RemoveEffects();

    Board& _board;
    std::array<Link<TerrainEffect>, 6> _effects;  // in the order of the neighbours
};

struct IMagicalAuraDefinition : IAbilityDefinition {
    double DamageReductionFactor = 0;

    Value::List Numbers() const override { return {Percent(DamageReductionFactor)}; }
};

class MagicalAuraSOConfig final : public AbilitySOConfig<IMagicalAuraDefinition, AbilityTypes::MagicalAura> {
public:
    MagicalAuraSOConfig() { DamageReductionFactor = 0.2; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageReductionFactor, "_damageReductionFactor"))
};

/// Reduces magical damage to allies next to the unit.
class MagicalAuraAbility final : public TileAuraAbility {
public:
    MagicalAuraAbility(BaseUnit& unit, Ptr<const IMagicalAuraDefinition> definition, DizaBattleState& state);
    MagicalAuraAbility(BaseUnit& unit, Board& board, double reductionFactor);

    const double ReductionFactor;

    AbilityTypes Type() const override { return AbilityTypes::MagicalAura; }
};
ABILITY(MagicalAuraAbility, MagicalAura, 28)

class ZoneOfControlSOConfig final : public AbilitySOConfig<IAbilityDefinition, AbilityTypes::BattlefieldControl> {};

/// Enemies must stop next to the unit.
class ZoneOfControl final : public TileAuraAbility {
public:
    ZoneOfControl(SimpleRanged& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state);
    ZoneOfControl(SimpleRanged& unit, Board& board);

    AbilityTypes Type() const override { return AbilityTypes::BattlefieldControl; }
};
ABILITY(ZoneOfControl, BattlefieldControl, 7)

}  // namespace BattleLogic
