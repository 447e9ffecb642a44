#include "battle/abilities/PiercingShotAbility.h"
#include "battle/abilities/AttackAbility.h"
#include "battle/abilities/PiercingShotAttackAction.h"
#include "battle/events/AreaEvents.h"
#include "battle/logic/AttackActions.h"
#include "battle/logic/Board.h"
#include "battle/logic/DizaBattleState.h"
#include "battle/logic/TileHelpers.h"
#include <algorithm>

namespace BattleLogic {

PiercingShotAbility::PiercingShotAbility(SimpleRanged& unit, Ptr<const IPiercingPassiveAbilityDefinition> definition,
                                         DizaBattleState&)
    : SingleUseAbility(unit), _ranged(unit), _definition(std::move(definition)), _attackStrategy(unit) {}

// Lines

Tiles PiercingShotAbility::GetEdgeTiles(ITile& center, EdgeDirection direction) const {
    Tiles line = TileHelpers::NeighboursInDirection(center, direction);
    const auto blocked = std::find_if(line.begin(), line.end(), [](Link<ITile> tile) { return !tile->Movable(); });
    const auto reach = std::min<std::ptrdiff_t>(blocked - line.begin(), std::max(_ranged.Range(), 0));
    line.resize(static_cast<size_t>(reach));
    return line;
}

Tiles PiercingShotAbility::GetAllEdges(ITile& center) const {
    Tiles edges;
    for (int direction = 0; direction < 6; ++direction) {
        const Tiles line = GetEdgeTiles(center, static_cast<EdgeDirection>(direction));
        edges.insert(edges.end(), line.begin(), line.end());
    }
    return edges;
}

Tiles PiercingShotAbility::TargetsFromCenter(ITile& center, ITile& from) const {
    for (int direction = 0; direction < 6; ++direction) {
        Tiles line = GetEdgeTiles(center, static_cast<EdgeDirection>(direction));
        if (std::any_of(line.begin(), line.end(), [&](Link<ITile> tile) { return tile->IsSamePlace(from); }))
            return line;
    }
    return {from};
}

PiercingShotAbility::Units PiercingShotAbility::GetAffectedUnits(ITile& center, ITile& from, Board& board) const {
    Units units;
    for (const Link<ITile> tile : TargetsFromCenter(center, from))
        if (const Link<BaseUnit> unit = TileHelpers::UnitOn(*tile, board); unit && !_ranged.IsFriendly(*unit))
            units.push_back(unit);
    return units;
}

// Targets

std::vector<Link<ITargetable>> PiercingShotAbility::ValidCastTiles(ITile& tile, Board& board) {
    Tiles reached = _attackStrategy.Start(tile, tile.RangeFor(_ranged), board);
    const Tiles edges = GetAllEdges(tile);
    reached.insert(reached.end(), edges.begin(), edges.end());
    return TileHelpers::ContentsOf(TileHelpers::AttackableBy(TileHelpers::Distinct(reached), _ranged, board), board);
}

Tiles PiercingShotAbility::ZoneOfTerror(ITile& tile, Board&) { return GetAllEdges(tile); }

Tiles PiercingShotAbility::TargetsFrom(ITile& from, Board&) { return TargetsFromCenter(*_ranged.CurrentTile(), from); }

Generator<Ptr<TileObjectAction>> PiercingShotAbility::ValidCastsOn(ITile& tile, Board& board) {
    for (const Link<ITile> target : GetAllEdges(tile)) {
        const Tiles to{target};
        if (const Ptr<TileObjectAction> action = BuildActionTo(tile, to, board)) co_yield action;
    }
}

// The shot

Ptr<TileObjectAction> PiercingShotAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    if (target.IsSamePlace(from)) return {};
    const Link<ITile> end = TargetsFromCenter(from, target).back();
    Units hit = GetAffectedUnits(from, *end, board);
    if (hit.empty()) return {};
    SequenceAction::List attacks;
    for (const Link<BaseUnit> unit : hit)
        attacks.push_back(Make<AttackAction>(_ranged, unit, 0, DamageMultiplier(), 0, _definition->DamageType));
    return Make<PiercingShotAttackAction>(_ranged, end, *this, Make<SequenceAction>(std::move(attacks), _ranged),
                                          std::move(hit), Units(), DamageMultiplier(), _definition->DamageType, false);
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

std::optional<float> PiercingShotAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                         DizaBattleState& state) {
    const Link<AttackAbility> standard = action.Source->AsUnit()->FindAbility<AttackAbility>();
    const Link<PiercingShotAbility> shot = action.Ability.As<PiercingShotAbility>();
    if (!standard || !shot) return {};

    const int32_t best = BestExpected(standard->AllMinDamagePredictionsOn(castedFrom, state.Board(), action.Target));
    const Predictions hits = shot->AllMinDamagePredictionsOn(castedFrom, state.Board(), action.Target);
    const int32_t sum = SumOfExpected(hits);
    if (hits.Count() > 2 || (best >= 1 && sum >= best)) return static_cast<float>(sum);
    return {};
}

}  // namespace BattleLogic
