#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include <array>

namespace BattleLogic {

class SimpleRanged;
class TerrainEffect;

/// Keeps an effect on each tile that can be reached from that of its unit. The unit takes them along when it moves.
class TileAuraAbility : public Ability, public IPassiveAbility {
protected:
    /// makeEffect() gives a new effect each time.
    TileAuraAbility(BaseUnit& owner, Board& board, const std::function<TerrainEffect&()>& makeEffect);

private:
    void AddEffects();
    void RemoveEffects();

    Board& _board;
    std::array<Link<TerrainEffect>, 6> _effects;  // by the order of the neighbours
};

/// Magic does less to allies next to the unit.
class MagicalAuraAbility final : public TileAuraAbility {
public:
    MagicalAuraAbility(BaseUnit& unit, Ptr<const IMagicalAuraDefinition> definition, DizaBattleState& state);
    MagicalAuraAbility(BaseUnit& unit, Board& board, double reductionFactor);

    const double ReductionFactor;

    AbilityTypes Type() const override { return AbilityTypes::MagicalAura; }
    std::string GetLocalizedDescription() const override {
        return DescriptionWith({std::to_string(Percentage(ReductionFactor))});
    }
};

/// Enemies cannot walk past the unit.
class ZoneOfControl final : public TileAuraAbility {
public:
    ZoneOfControl(SimpleRanged& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state);
    ZoneOfControl(SimpleRanged& unit, Board& board);

    AbilityTypes Type() const override { return AbilityTypes::BattlefieldControl; }
};

}  // namespace BattleLogic
