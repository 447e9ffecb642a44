#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

IActiveAbility::Predictions StrikeAbility::PredictHits(ITile& casterTile, Board& board, double preMultiplier,
                                                       const StatsFunction& modifier) {
    const AttackOptions options{.StatsModifier = modifier, .PreMultiplier = preMultiplier, .DamageType = damageType};
    return PredictEach(ValidCastTiles(casterTile, board),
                       [&](BaseUnit& unit) { return Owner().DamagePrediction(unit, options); });
}

Link<BaseUnit> StrikeAbility::TargetOf(const AbilityAction& action, const DizaBattleState& state) {
    return TileHelpers::UnitOn(*action.Target, state.Board());
}

int32_t StrikeAbility::ExpectedOn(BaseUnit& unit, const Predictions& predictions) {
    const DamagePrediction* prediction = predictions.Find(unit);
    return prediction ? prediction->ExpectedValue() : -1;
}

AttackSkillAbility::AttackSkillAbility(BaseUnit& unit, BattleLogic::DamageType type)
    : StrikeAbility(unit, type), _attackAbility(*unit.FindAbility<AttackAbility>()) {}

void AttackSkillAbility::ChangeOrdinaryAttacks() { _attackAbility.DamageType = damageType; }

std::vector<Link<ITargetable>> AttackSkillAbility::ValidCastTiles(ITile& tile, Board& board) {
    return _attackAbility.ValidCastTiles(tile, board);
}

std::vector<Link<ITargetable>> AttackSkillAbility::UnitsInReach(ITile& tile, Board& board,
                                                                const std::function<bool(BaseUnit&)>& isTarget) {
    std::vector<Link<ITargetable>> targets = _attackAbility.ValidCastTiles(tile, board);
    std::erase_if(targets, [&](Link<ITargetable> target) {
        const Link<BaseUnit> unit = target.As<BaseUnit>();
        return !unit || !isTarget(*unit);
    });
    return targets;
}

Tiles AttackSkillAbility::ZoneOfTerror(ITile& tile, Board& board) { return _attackAbility.ZoneOfTerror(tile, board); }

std::vector<InvalidAction> AttackSkillAbility::InvalidCastsFrom(ITile& tile, Board& board) {
    return _attackAbility.InvalidCastsFrom(tile, board);
}

}  // namespace BattleLogic
