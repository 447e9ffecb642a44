#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/logic/MovementBFS.h"

namespace BattleLogic {

class PiercingShotAttackAction;

/// A shot along one of the six straight lines: it hits every enemy there, each one weaker than the one before.
class PiercingShotAbility : public SingleUseAbility, public IMultiTileAbility, public IFitnessProvider {
public:
    PiercingShotAbility(SimpleRanged& unit, Ptr<const IPiercingPassiveAbilityDefinition> definition,
                        DizaBattleState& state);

    SimpleRanged& Ranged() const { return _ranged; }
    float DamageMultiplier() const { return _definition->DamageMultiplier; }

    AbilityTypes Type() const override { return AbilityTypes::None; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    /// None when there is nobody to hit.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    /// For one line, whose last unit stands on this tile.
    Ptr<IGameStateEvent> EmitEvent(ITile& tile);
    Tiles TargetsFrom(ITile& from, Board& board) override;
    bool HasHarmfulTarget() const override { return true; }
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

protected:
    using Units = std::vector<Link<BaseUnit>>;

    Generator<Ptr<TileObjectAction>> ValidCastsOn(ITile& tile, Board& board) override;

    const IPiercingPassiveAbilityDefinition& Definition() const { return *_definition; }
    /// As far as the unit's range and movable ground go; units do not stop it.
    Tiles GetEdgeTiles(ITile& center, EdgeDirection direction) const;
    /// All six lines, clockwise from north.
    Tiles GetAllEdges(ITile& center) const;
    /// The line with this tile, or the tile alone.
    Tiles TargetsFromCenter(ITile& center, ITile& from) const;
    /// The enemies on that line, nearest first.
    Units GetAffectedUnits(ITile& center, ITile& from, Board& board) const;

private:
    SimpleRanged& _ranged;
    Ptr<const IPiercingPassiveAbilityDefinition> _definition;
    AttackBFS _attackStrategy;
};

}  // namespace BattleLogic
