#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// Hits everybody around the unit, friend or foe.
class FuriousWhirlwindAbility final : public SingleUseAbility, public IInstantCastAbility, public IFitnessProvider {
public:
    FuriousWhirlwindAbility(BaseUnit& unit, Ptr<const IFuriousWhirlwindDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::FuriousWhirlwind; }
    std::string GetLocalizedDescription() const override;
    /// Returns the caster's own tile.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    /// Returns the neighbours that don't stand too high or too low to be hit.
    std::vector<Link<BaseUnit>> TargetsFrom(ITile& from, Board& board);
    /// Returns null if there is nobody to hit.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& on, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    Ptr<const IFuriousWhirlwindDefinition> Definition;
};

}  // namespace BattleLogic
