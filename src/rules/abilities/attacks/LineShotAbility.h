#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/logic/actions/PlayerAction.h"

namespace BattleLogic {

struct IThroughShotDefinition : IAbilityDefinition {
    int Range = 0;
    float DamageMultiplier = 0;

    Value::List Numbers() const override { return {Percent(DamageMultiplier)}; }
};

/// A shot along one of the six straight lines from a tile. Units don't stop it, but impassable ground does.
class LineShotAbility : public SingleUseAbility, public IMultiTileAbility, public IFitnessProvider {
public:
    Tiles ZoneOfTerror(ITile& tile, Board& board) final;
    Tiles TargetsFrom(ITile& from, Board& board) final;
    bool HasHarmfulTarget() const final { return true; }
    /// Recommends shots that hit more than two units or beat the ordinary attack.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) final;

protected:
    using SingleUseAbility::SingleUseAbility;
    using Units = std::vector<Link<BaseUnit>>;

    /// Returns the length of a line in tiles.
    virtual int LineRange() const = 0;
    /// Returns true if the damage of the shot is worth more than that of the best ordinary attack.
    virtual bool Beats(int32_t shot, int32_t attack) const = 0;

    Tiles GetEdgeTiles(ITile& center, EdgeDirection direction) const;
    /// Returns the tiles of all six lines, clockwise from north.
    Tiles GetAllEdges(ITile& center) const;
    /// Returns the first line that contains this tile, or no tiles.
    virtual Tiles TargetsFromCenter(ITile& center, ITile& from) const;
    /// Returns the enemies on that line, nearest first.
    Units GetAffectedUnits(ITile& center, ITile& from, Board& board) const;
    SequenceAction::List AttacksOn(const Units& units, double preMultiplier, BattleLogic::DamageType type) const;
};

}  // namespace BattleLogic
