#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/logic/units/SimpleRanged.h"

namespace BattleLogic {

/// Hits a neighbour, shoves it one tile back and follows.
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
    /// Always those of a physical attack.
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) override;
    /// When the unit gains more by its new place than its target does.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

    /// Whether the unit, cast from this tile, can shove an enemy along this direction.
    static bool CanPush(const BaseUnit& pusher, const Tiles& direction, ITile& tile, Board& board);
    /// The neighbours that the unit can shove when it casts from this tile.
    static std::vector<Link<ITargetable>> PushableEnemies(const BaseUnit& pusher, ITile& tile, Board& board);
};

}  // namespace BattleLogic
