#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/logic/actions/PlayerAction.h"

namespace BattleLogic {

/// A shot along one of the six straight lines from a tile. Units do not stop it, ground that nobody can enter does.
class LineShotAbility : public SingleUseAbility, public IMultiTileAbility, public IFitnessProvider {
public:
    Tiles ZoneOfTerror(ITile& tile, Board& board) final;
    Tiles TargetsFrom(ITile& from, Board& board) final;
    bool HasHarmfulTarget() const final { return true; }
    /// When it hits many, or does more than the ordinary attack.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) final;

protected:
    using SingleUseAbility::SingleUseAbility;
    using Units = std::vector<Link<BaseUnit>>;

    /// How many tiles a line has.
    virtual int LineRange() const = 0;
    /// Whether it is worth more than the best ordinary attack.
    virtual bool Beats(int32_t shot, int32_t attack) const = 0;

    Tiles GetEdgeTiles(ITile& center, EdgeDirection direction) const;
    /// All six lines, clockwise from north.
    Tiles GetAllEdges(ITile& center) const;
    /// The first line with this tile, or none.
    virtual Tiles TargetsFromCenter(ITile& center, ITile& from) const;
    /// The enemies on that line, nearest first.
    Units GetAffectedUnits(ITile& center, ITile& from, Board& board) const;
    SequenceAction::List AttacksOn(const Units& units, double preMultiplier, BattleLogic::DamageType type) const;
};

}  // namespace BattleLogic
