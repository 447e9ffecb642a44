#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilityDefinitions.h"

namespace BattleLogic {

class AttackAbility;

/// The base of single-use attacks on a unit.
class StrikeAbility : public SingleUseAbility, public IUnitTargetAbility, public IFitnessProvider {
protected:
    StrikeAbility(BaseUnit& unit, BattleLogic::DamageType type) : SingleUseAbility(unit) { damageType = type; }

    /// Predicts hits from the owner's current tile on each unit that it can reach from the caster's tile.
    Predictions PredictHits(ITile& casterTile, Board& board, double preMultiplier, const StatsFunction& modifier = {});
    /// Returns the unit at which a cast is aimed, or null if there is none any more.
    static Link<BaseUnit> TargetOf(const AbilityAction& action, const DizaBattleState& state);
    /// Returns -1 for a unit without a prediction.
    static int32_t ExpectedOn(BaseUnit& unit, const Predictions& predictions);
};

/// A skill based on the unit's ordinary attack, whose targets it shares. The unit must have its attack before this
/// skill is created.
class AttackSkillAbility : public StrikeAbility, public INonCastable {
public:
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) final;
    std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) final;

protected:
    /// Throws for a unit without an ordinary attack.
    AttackSkillAbility(BaseUnit& unit, BattleLogic::DamageType type);
    /// Returns those units in reach of the ordinary attack for which `isTarget` returns true.
    std::vector<Link<ITargetable>> UnitsInReach(ITile& tile, Board& board,
                                                const std::function<bool(BaseUnit&)>& isTarget);
    /// Changes the damage type of all further ordinary attacks to that of the skill.
    void ChangeOrdinaryAttacks();

    AttackAbility& _attackAbility;
};

}  // namespace BattleLogic
