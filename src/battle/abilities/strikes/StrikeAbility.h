#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

class AttackAbility;

/// A single-use attack on a unit.
class StrikeAbility : public SingleUseAbility, public IUnitTargetAbility, public IFitnessProvider {
protected:
    StrikeAbility(BaseUnit& unit, BattleLogic::DamageType type) : SingleUseAbility(unit) { damageType = type; }

    /// Hits from where the owner stands now, on each unit that it can reach from the caster's tile.
    Predictions PredictHits(ITile& casterTile, Board& board, double preMultiplier, const StatsFunction& modifier = {});
    /// The unit that a cast is aimed at; none when it has gone.
    static Link<BaseUnit> TargetOf(const AbilityAction& action, const DizaBattleState& state);
    /// -1 for a unit that is not among those predicted.
    static int32_t ExpectedOn(BaseUnit& unit, const Predictions& predictions);
};

/// A skill around the ordinary attack of its unit: it reaches whom that attack reaches. The unit gets its attack first.
class AttackSkillAbility : public StrikeAbility {
public:
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) final;

protected:
    /// An error for a unit without an attack.
    AttackSkillAbility(BaseUnit& unit, BattleLogic::DamageType type);
    /// Those in reach of the ordinary attack for which this holds.
    std::vector<Link<ITargetable>> UnitsInReach(ITile& tile, Board& board,
                                                const std::function<bool(BaseUnit&)>& isTarget);
    /// From now on the ordinary attacks have the skill's damage type.
    void ChangeOrdinaryAttacks();

    AttackAbility& _attackAbility;
};

}  // namespace BattleLogic
