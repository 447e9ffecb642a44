#include "rules/abilities/attacks/PiercingShotAbility.h"
#include "rules/abilities/attacks/PiercingShotAttackAction.h"
#include "rules/events/AreaEvents.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

PiercingShotAbility::PiercingShotAbility(SimpleRanged& unit, Ptr<const IPiercingPassiveAbilityDefinition> definition,
                                         DizaBattleState&)
    : LineShotAbility(unit), _ranged(unit), _definition(std::move(definition)), _attackStrategy(unit) {}

int PiercingShotAbility::LineRange() const { return _ranged.Range(); }

Tiles PiercingShotAbility::TargetsFromCenter(ITile& center, ITile& from) const {
    Tiles line = LineShotAbility::TargetsFromCenter(center, from);
    return line.empty() ? Tiles{from} : line;
}

std::vector<Link<ITargetable>> PiercingShotAbility::ValidCastTiles(ITile& tile, Board& board) {
    Tiles reached = _attackStrategy.Start(tile, tile.RangeFor(_ranged), board);
    const Tiles edges = GetAllEdges(tile);
    reached.insert(reached.end(), edges.begin(), edges.end());
    return TileHelpers::ContentsOf(TileHelpers::AttackableBy(TileHelpers::Distinct(reached), _ranged, board), board);
}

Generator<Ptr<TileObjectAction>> PiercingShotAbility::ValidCastsOn(ITile& tile, Board& board) {
    for (const Link<ITile> target : GetAllEdges(tile)) {
        const Tiles to{target};
        if (const Ptr<TileObjectAction> action = BuildActionTo(tile, to, board)) co_yield action;
    }
}

Ptr<TileObjectAction> PiercingShotAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    if (target.IsSamePlace(from)) return {};
    const Link<ITile> end = TargetsFromCenter(from, target).back();
    Units hit = GetAffectedUnits(from, *end, board);
    if (hit.empty()) return {};
    auto planned = Make<SequenceAction>(AttacksOn(hit, DamageMultiplier(), _definition->DamageType), _ranged);
    return Make<PiercingShotAttackAction>(_ranged, end, *this, std::move(planned), std::move(hit), Units(),
                                          DamageMultiplier(), _definition->DamageType, false);
}

IActiveAbility::Predictions PiercingShotAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                           Link<ITile>) {
    const AttackOptions options{.PreMultiplier = DamageMultiplier(), .DamageType = _definition->DamageType};
    return PredictEach(ValidCastTiles(casterTile, board), [&](BaseUnit& unit) {
        return _ranged.DamagePrediction(unit, options, unit.CurrentTile(), unit.CurrentTile());
    });
}

Ptr<IGameStateEvent> PiercingShotAbility::EmitEvent(AbilityAction& action) { return EmitEvent(*action.Target); }

Ptr<IGameStateEvent> PiercingShotAbility::EmitEvent(ITile& tile) {
    return EmitWithBatch<ThroughShotEvent>(_definition, Owner(), tile);
}

}  // namespace BattleLogic
