/*
 * Lets the caster bring a unit to a tile beside it, or go to an empty tile itself. ValidCastTiles
 * filters the tiles found by the long-range search. FindEmptyTileToLand applies one landing rule
 * to the target check, to TargetsFrom and to the action. BuildActionTo already rolls the damage to
 * an enemy while it builds the action, and stores the unit that will move. EmitEvent reads that
 * unit back, so it needs an action of the kind built here.
 */
#include "rules/abilities/spells/PullOfTheGraveAbility.h"
#include "foundation/StringUtils.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/CaptureEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

namespace {

// Shared by the plain move and the pull of an enemy, so both relocate a unit under the same flags.
constexpr MoveFlags MoveFlag = MoveFlags::Teleport | MoveFlags::NotCountAsMoved;

}  // namespace

PullOfTheGraveAbility::PullOfTheGraveAbility(SimpleRanged& unit, Ptr<const IPullOfTheGraveDefinition> definition,
                                             DizaBattleState&)
    : SingleUseAbility(unit), _owner(unit), _definition(std::move(definition)), _bfsStrategy(unit) {}

Tiles PullOfTheGraveAbility::ZoneOfTerror(ITile& tile, Board& board) {
    return _bfsStrategy.Start(tile, _definition->CastRange, board);
}

std::vector<Link<ITargetable>> PullOfTheGraveAbility::ValidCastTiles(ITile& tile, Board& board) {
    std::vector<Link<ITargetable>> targets;
    for (const Link<ITile> reached : ZoneOfTerror(tile, board)) {
        // A tile with an item is refused even if a unit stands on it.
        if (!reached->Movable() || reached->Item()) continue;
        const Link<TileObject> content = reached->GetContent(board);
        // An empty tile needs no landing check, because the caster goes to that very tile. An
        // occupied one must hold something other than an environment unit, and there must be room
        // beside the caster.
        if (!content || (!content->AsEnvironmentUnit() && FindEmptyTileToLand(*reached, tile, board)))
            targets.push_back(reached);
    }
    return targets;
}

Link<ITile> PullOfTheGraveAbility::FindEmptyTileToLand(ITile& targetTile, ITile& fromTile, Board& board) {
    const Link<BaseUnit> unit = TileHelpers::UnitOn(targetTile, board);
    // An enemy is never pulled onto an item; a friend may land on one.
    const bool takesItems = !unit || _owner.IsFriendly(*unit);
    const bool wantsNearest = _definition->TargetTile == TileSelection::Nearest;
    Link<ITile> best;
    int bestDistance = 0;
    for (const Link<ITile> tile : TileHelpers::EmptyNeighbors(fromTile, board)) {
        if (!tile->Movable() || (tile->Item() && !takesItems)) continue;
        const int distance = HexMath::Distance(*tile, targetTile);
        // The first candidate is taken whatever its distance, so the initial 0 is never compared.
        // A tie keeps the earlier tile: with distances 3, 2, 2, Nearest picks the second tile and
        // Furthest the first.
        if (best && (wantsNearest ? distance >= bestDistance : distance <= bestDistance)) continue;
        best = tile;
        bestDistance = distance;
    }
    return best;
}

Tiles PullOfTheGraveAbility::TargetsFrom(ITile& from, Board& board) {
    // The target comes first because BuildActionTo reads its target from index 0. The landing tile
    // is added only for an occupied target.
    Tiles targets{from};
    if (TileHelpers::IsEmpty(from, board)) return targets;
    if (const Link<ITile> landing = FindEmptyTileToLand(from, *_owner.CurrentTile(), board)) targets.push_back(landing);
    return targets;
}

float PullOfTheGraveAbility::ComputerMultiplier(int distance) const {
    // With a base of 0.5, 0.1 for each tile and a distance of 3, the multiplier is 0.5 + 0.1 * 3 =
    // 0.8.
    return _definition->DamagePercentage + _definition->PerTilePercentage * static_cast<float>(distance);
}

int32_t PullOfTheGraveAbility::ComputeDamage(BaseUnit& target, ITile& fromTile) {
    // The distance is measured from where the target stands now, so this must run before the pull
    // moves it.
    ITile& targetTile = *target.CurrentTile();
    const float multiplier = ComputerMultiplier(HexMath::Distance(targetTile, fromTile));
    std::vector<DamageMultiplier> multipliers;
    return _owner
        .ComputeDamageTo(DamagePurpose::Estimate, fromTile, targetTile, multipliers, target,
                         {.PreMultiplier = multiplier, .DamageType = _definition->DamageType})
        ->Final();
}

Ptr<TileObjectAction> PullOfTheGraveAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    const Link<BaseUnit> unit = TileHelpers::UnitOn(target, board);
    // For an empty target the landing tile is the target itself and the unit to move is the
    // caster, which then takes the friendly branch below.
    const Link<ITile> landing = unit ? FindEmptyTileToLand(target, from, board) : target;
    if (!landing) return {};

    BaseUnit& moved = unit ? *unit : _owner;
    Ptr<TileObjectAction> step;
    if (_owner.IsFriendly(moved)) {
        step = Make<MoveAction>(moved, *landing, MoveFlag);
    } else {
        const int32_t damage = ComputeDamage(moved, from);
        // Decided when the action is built, from the HP at that time. Damage equal to the HP
        // counts as fatal: 30 damage against 30 HP gives no pull.
        const bool survives = damage < moved.HP();
        // The rolled damage and the landing tile are captured by value, so running the action uses
        // the numbers fixed here. The unit is captured by reference and must outlive the action.
        const auto pull = [this, &moved, landing, damage, survives] {
            _owner.DealDirectDamage(damage, moved, _definition->DamageType, DamageReceivedEventType::PullOfTheGrave);
            // The unit may have taken more damage than `damage`.
            if (survives && moved.ExistsOnBoard()) moved.Move(*landing, MoveFlag);
        };
        step = Make<GenericUnitAction>(_owner, pull, [this, &moved, &from](Forecast& forecast) {
            // The forecast doesn't reveal the roll above; it works out a range by evaluating
            // ComputeDamage anew.
            const auto [least, most] = forecast.Range(_owner, [&] { return ComputeDamage(moved, from); });
            forecast.Damage(_owner, moved, least, most, _definition->DamageType);
        });
    }
    return Make<AbilityActionWithData<Link<BaseUnit>>>(moved, _owner, target, *this,
                                                       Make<SequenceAction>(SequenceAction::List{step}, _owner));
}

IActiveAbility::Predictions PullOfTheGraveAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                             Link<ITile>) {
    Predictions predictions;
    for (const Link<ITargetable> target : ValidCastTiles(casterTile, board)) {
        const ITile& tile = *target.As<ITile>();
        const Link<BaseUnit> unit = TileHelpers::UnitOn(tile, board);
        // Empty tiles and friends are valid targets but take no damage, so they get no entry.
        if (!unit || unit->IsFriendly(_owner)) continue;
        const float multiplier = ComputerMultiplier(HexMath::Distance(tile, *_owner.CurrentTile()));
        predictions.Set(
            unit, _owner.DamagePrediction(*unit, {.PreMultiplier = multiplier, .DamageType = _definition->DamageType},
                                          casterTile));
    }
    return predictions;
}

Ptr<IGameStateEvent> PullOfTheGraveAbility::EmitEvent(AbilityAction& action) {
    // The cast throws if the action holds other data. For an empty target, the unit found here is
    // the caster.
    BaseUnit& moved = *dynamic_cast<AbilityActionWithData<Link<BaseUnit>>&>(action).Data;
    return EmitWithBatch<PullOfTheGraveEvent>(_definition, _owner, *action.Target, moved);
}

/// Prefers targets with a long attack range.
std::optional<float> PullOfTheGraveAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                           DizaBattleState& state) {
    const Link<SimpleRanged> target = action.Target->GetContent(state.Board()).As<SimpleRanged>();
    if (!target || target->IsFriendly(_owner)) return {};
    // 20 damage to a unit with range 5 scores 100, as much as 50 damage to one with range 2.
    // Friends and targets that aren't SimpleRanged get no score.
    return static_cast<float>(ComputeDamage(*target, castedFrom) * target->Range());
}

}  // namespace BattleLogic
