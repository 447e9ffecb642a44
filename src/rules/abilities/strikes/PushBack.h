#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

struct IPushBackDefinition : IAbilityDefinition {};

class PushBackSOConfig final : public AbilitySOConfig<IAbilityDefinition, AbilityTypes::PushBack> {};

/// Attacks a neighbour, pushes it back by one tile and takes its place.
class PushBack final : public SingleUseAbility,
                       public INonCastable,
                       public IFitnessProvider,
                       public IUnitTargetAbility {
public:
    PushBack(SimpleRanged& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState&)
        : PushBack(unit, definition->DamageType) {}
    PushBack(SimpleRanged& unit, DamageType damageType) : SingleUseAbility(unit) { this->damageType = damageType; }

    AbilityTypes Type() const override { return AbilityTypes::PushBack; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    /// Always predicts a physical attack.
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) override;
    /// Recommends the cast if the unit gains more by its new position than the target.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

    /// Returns true if the unit, casting from this tile, can push the enemy in this direction.
    static bool CanPush(const BaseUnit& pusher, const Tiles& direction, ITile& tile, Board& board);
    /// Returns the neighbouring enemies that the unit can push when it casts from this tile.
    static std::vector<Link<ITargetable>> PushableEnemies(const BaseUnit& pusher, ITile& tile, Board& board);
};
ABILITY(PushBack, PushBack, 4)

}  // namespace BattleLogic
