#include "rules/abilities/attacks/ThroughShotAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AreaEvents.h"

namespace BattleLogic {

ThroughShotAbility::ThroughShotAbility(BaseUnit& unit, Ptr<const IThroughShotDefinition> definition, DizaBattleState&)
    : LineShotAbility(unit), _definition(std::move(definition)) {}

std::vector<Link<ITargetable>> ThroughShotAbility::ValidCastTiles(ITile& tile, Board&) {
    const Tiles edges = GetAllEdges(tile);
    return {edges.begin(), edges.end()};
}

Ptr<TileObjectAction> ThroughShotAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    const Tiles line = target.IsSamePlace(from) ? Tiles() : TargetsFromCenter(from, target);
    if (line.empty()) return {};
    ITile& last = *line.back();
    return Cast(last,
                AttacksOn(GetAffectedUnits(from, last, board), _definition->DamageMultiplier, _definition->DamageType));
}

IActiveAbility::Predictions ThroughShotAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                          Link<ITile> targetTile) {
    Predictions predictions;
    if (!targetTile) return predictions;
    const AttackOptions options{.PreMultiplier = _definition->DamageMultiplier, .DamageType = _definition->DamageType};
    for (const Link<BaseUnit> unit : GetAffectedUnits(casterTile, *targetTile, board))
        predictions.Set(unit, Owner().DamagePrediction(*unit, options, unit->CurrentTile(), unit->CurrentTile()));
    return predictions;
}

Ptr<IGameStateEvent> ThroughShotAbility::EmitEvent(AbilityAction& action) {
    return EmitWithBatch<ThroughShotEvent>(_definition, Owner(), *action.Target);
}

}  // namespace BattleLogic
