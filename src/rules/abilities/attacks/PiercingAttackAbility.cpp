#include "rules/abilities/attacks/PiercingAttackAbility.h"
#include "rules/abilities/attacks/PiercingShotAbility.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

PiercingAttackAbility::PiercingAttackAbility(SimpleRanged& unit,
                                             Ptr<const IPiercingPassiveAbilityDefinition> definition,
                                             DizaBattleState& state)
    : AttackAbility(unit),
      _definition(std::move(definition)),
      _piercing(unit.Objects().Make<PiercingShotAbility>(unit, _definition, state)) {}

Generator<Ptr<TileObjectAction>> PiercingAttackAbility::CastsFrom(ITile& tile, Board& board) {
    return _piercing.CastsFrom(tile, board);
}

std::vector<Link<ITargetable>> PiercingAttackAbility::ValidCastTiles(ITile& tile, Board& board) {
    return _piercing.ValidCastTiles(tile, board);
}

Ptr<TileObjectAction> PiercingAttackAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    return _piercing.BuildActionTo(from, to, board);
}

IActiveAbility::Predictions PiercingAttackAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                             Link<ITile> targetTile) {
    return _piercing.AllMinDamagePredictionsOn(casterTile, board, targetTile);
}

Ptr<AttackAction> PiercingAttackAbility::BuildAttackAction(ITile&, ITile& to, Board& board) {
    return Make<AttackAction>(Owner(), TileHelpers::UnitOn(to, board), 0, 1, 0, _definition->DamageType);
}

}  // namespace BattleLogic
