/*
 * Attacks a neighbour, shoves it one tile further and moves the caster into the gap. Everything
 * works on directions from a tile, where element 0 is the neighbouring tile and element 1 the one
 * behind it. CanPush holds the full set of conditions, and PushableEnemies and ValidCastTiles
 * filter by it, while InvalidCastsFrom names the reason for a refusal. BuildActionTo makes the
 * three steps, and ComputeFitness reads the first two back by their position in the list.
 */
#include "rules/abilities/strikes/PushBack.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TerrainHelpers.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

namespace {

/// Returns true if the ground allows a unit to be pushed from the first tile of the direction to the second one.
bool HasRoomBehind(const Tiles& direction, const ITile& tile) {
    // The size test must come first, since the others index both tiles. A direction with fewer
    // than two tiles has no room. An item on the second tile also blocks the push.
    return direction.size() >= 2 && TileHelpers::AreSymetricallyConnected(tile, *direction[0]) &&
           TileHelpers::AreSymetricallyConnected(*direction[0], *direction[1]) && !direction[1]->Item();
}

// Returns an empty link for a tile without a unit and for units of the pusher's own side.
// Environment units of another owner pass here; ComputeFitness turns them down later.
Link<BaseUnit> EnemyOf(const BaseUnit& pusher, ITile& tile, Board& board) {
    const Link<BaseUnit> unit = TileHelpers::UnitOn(tile, board);
    return unit && unit->Owner() != pusher.Owner() ? unit : Link<BaseUnit>();
}

}  // namespace

bool PushBack::CanPush(const BaseUnit& pusher, const Tiles& direction, ITile& tile, Board& board) {
    // This also guarantees that direction[0] and direction[1] exist for the lines below.
    if (!HasRoomBehind(direction, tile)) return false;
    const Link<BaseUnit> enemy = EnemyOf(pusher, *direction[0], board);
    const Link<TileObject> behind = direction[1]->GetContent(board);
    // If the pusher stands behind the enemy now, it will have left that tile by the time it casts from another one.
    return enemy && enemy->CanBeRelocated() && (!behind || behind == &pusher);
}

std::vector<Link<ITargetable>> PushBack::PushableEnemies(const BaseUnit& pusher, ITile& tile, Board& board) {
    std::vector<Link<ITargetable>> targets;
    for (const Tiles& direction : TileHelpers::AllDirections(tile))
        if (CanPush(pusher, direction, tile, board)) targets.push_back(direction[0]->GetContent(board));
    return targets;
}

std::vector<Link<ITargetable>> PushBack::ValidCastTiles(ITile& tile, Board& board) {
    return PushableEnemies(Owner(), tile, board);
}

std::vector<InvalidAction> PushBack::InvalidCastsFrom(ITile& tile, Board& board) {
    std::vector<InvalidAction> refused;
    for (const Tiles& direction : TileHelpers::AllDirections(tile)) {
        // A direction may be empty, so its first tile is read only after that check.
        const Link<BaseUnit> enemy = direction.empty() ? Link<BaseUnit>() : EnemyOf(Owner(), *direction[0], board);
        if (!enemy) continue;
        // The ground is tested before the enemy, so an enemy that is both blocked and locked is
        // reported once, for the tile behind it. HasRoomBehind also protects the access to
        // direction[1].
        if (!HasRoomBehind(direction, tile) || !TileHelpers::IsEmpty(*direction[1], board))
            refused.push_back(InvalidAction::TileBehindInvalid(*direction[0]));
        else if (!enemy->CanBeRelocated())
            refused.push_back(InvalidAction::Locked(*direction[0]));
    }
    return refused;
}

Tiles PushBack::ZoneOfTerror(ITile& tile, Board&) { return {tile.Neighbors().begin(), tile.Neighbors().end()}; }

Ptr<TileObjectAction> PushBack::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    if (to.empty()) return {};
    ITile& front = *to[0];
    for (const Tiles& direction : TileHelpers::AllDirections(from)) {
        // Looks for the one direction that starts with the chosen tile, because the push must
        // continue in a straight line from the caster.
        if (direction.empty() || !direction[0]->IsSamePlace(front)) continue;
        const Link<BaseUnit> target = TileHelpers::UnitOn(front, board);
        // Only the unit and the tile behind it are checked here. Ownership, connections and
        // relocation are left to CanPush, so callers should pass a tile from ValidCastTiles.
        if (direction.size() < 2 || !target) return {};
        // The target has to leave its tile before the caster can enter it, so the push precedes
        // the move. ComputeFitness expects the attack at index 0 and the push at index 1; keep
        // that order.
        return Cast(front, {Make<AttackAction>(Owner(), target, 0, 1, 0, damageType),
                            Make<ConditionalMoveAction>(*target, *direction[1]),
                            Make<MoveAction>(Owner(), front, MoveFlags::Normal)});
    }
    return {};
}

IActiveAbility::Predictions PushBack::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    return PredictEach(ValidCastTiles(casterTile, board),
                       [&](BaseUnit& unit) { return Owner().DamagePrediction(unit, {}, casterTile); });
}

std::optional<float> PushBack::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    Board& board = state.Board();
    // The action must come from BuildActionTo, since both steps are used without a null check.
    const auto attack = At(action.Action->Actions, 0).As<AttackAction>();
    const auto push = At(action.Action->Actions, 1).As<MoveAction>();
    BaseUnit& target = *attack->Target;
    BaseUnit& attacker = *attack->Attacker;
    if (target.AsEnvironmentUnit()) return {};
    const int32_t damage = attack->MyDamagePrediction(castedFrom, {}).ExpectedValue();
    ITile& targetTile = *target.CurrentTile();
    const float targetGain = TerrainHelpers::TerrainAdvantage(targetTile, *push->To, board, target, damage);
    const float casterGain = TerrainHelpers::TerrainAdvantage(castedFrom, targetTile, board, attacker);
    // The gains are compared, but the score is the value of the new position. Gains of 3 for the
    // caster and 1 for the target pass; 2 and 3 don't. A caster that gains 0 still passes if the
    // target loses by the push.
    if (casterGain - targetGain <= 0) return {};
    return TerrainHelpers::BenefitOfPosition(targetTile, board, attacker);
}

Ptr<IGameStateEvent> PushBack::EmitEvent(AbilityAction&) { return EmitWithBatch<PushedBackEvent>(Owner()); }

}  // namespace BattleLogic
