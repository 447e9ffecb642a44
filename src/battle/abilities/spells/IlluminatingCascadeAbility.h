#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/logic/board/MovementBFS.h"

namespace BattleLogic {

/// A light that jumps from unit to unit along the longest chain that it finds. It heals friends and damages all others.
/// The chain begins with the caster.
class IlluminatingCascadeAbility final : public SingleUseAbility,
                                         public IFitnessProvider,
                                         public IMultiUnitTargetAbility {
public:
    IlluminatingCascadeAbility(SimpleRanged& unit, Ptr<const IIlluminatingCascadeDefinition> definition,
                               DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::IlluminatingCascade; }
    std::string GetLocalizedDescription() const override;
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    /// Returns the chain that begins with the unit on this tile.
    std::vector<Link<BaseUnit>> TargetsFrom(ITile& from, Board& board) override;

private:
    std::vector<Link<BaseUnit>> GetLongestUnitChain(BaseUnit& first, Board& board);
    void Reach(BaseUnit& unit);
    int32_t BestStandardDamage(Board& board, ITile& target);

    SimpleRanged& _unit;
    Ptr<const IIlluminatingCascadeDefinition> _definition;
    AttackBFS _attackBfs;
};

}  // namespace BattleLogic
