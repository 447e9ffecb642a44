/*
 * Works out which tiles and units a shot along a straight line hits, and when such a shot is worth
 * casting. Lines run from a center in six directions and end at the first tile that isn't movable
 * or at the range. The aimed tile only selects the direction: the whole line is hit, before and
 * behind that tile. GetAffectedUnits and AttacksOn turn a line into attacks.
 */
#include "rules/abilities/attacks/LineShotAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TileHelpers.h"
#include <algorithm>

namespace BattleLogic {

Tiles LineShotAbility::GetEdgeTiles(ITile& center, EdgeDirection direction) const {
    Tiles line = TileHelpers::NeighboursInDirection(center, direction);
    const auto blocked = std::find_if(line.begin(), line.end(), [](Link<ITile> tile) { return !tile->Movable(); });
    // The shorter of both limits counts. If the third tile is blocked and the range is 4, two
    // tiles remain. A negative range is raised to 0, as it would otherwise become a huge size in
    // the cast below.
    const auto reach = std::min<std::ptrdiff_t>(blocked - line.begin(), std::max(LineRange(), 0));
    line.resize(static_cast<size_t>(reach));
    return line;
}

Tiles LineShotAbility::GetAllEdges(ITile& center) const {
    Tiles edges;
    // Relies on the six directions having the values 0 to 5.
    for (int direction = 0; direction < 6; ++direction) {
        const Tiles line = GetEdgeTiles(center, static_cast<EdgeDirection>(direction));
        edges.insert(edges.end(), line.begin(), line.end());
    }
    return edges;
}

Tiles LineShotAbility::TargetsFromCenter(ITile& center, ITile& from) const {
    for (int direction = 0; direction < 6; ++direction) {
        Tiles line = GetEdgeTiles(center, static_cast<EdgeDirection>(direction));
        if (std::any_of(line.begin(), line.end(), [&](Link<ITile> tile) { return tile->IsSamePlace(from); }))
            return line;
    }
    // A tile that lies on none of the lines gives no targets, and so no affected units.
    return {};
}

LineShotAbility::Units LineShotAbility::GetAffectedUnits(ITile& center, ITile& from, Board& board) const {
    Units units;
    // Friendly units on the line are left out but don't stop the shot. The units keep the order of
    // the line.
    for (const Link<ITile> tile : TargetsFromCenter(center, from))
        if (const Link<BaseUnit> unit = TileHelpers::UnitOn(*tile, board); unit && !Owner().IsFriendly(*unit))
            units.push_back(unit);
    return units;
}

SequenceAction::List LineShotAbility::AttacksOn(const Units& units, double preMultiplier,
                                                BattleLogic::DamageType type) const {
    SequenceAction::List attacks;
    for (const Link<BaseUnit> unit : units)
        attacks.push_back(Make<AttackAction>(Owner(), unit, 0, preMultiplier, 0, type));
    return attacks;
}

Tiles LineShotAbility::ZoneOfTerror(ITile& tile, Board&) { return GetAllEdges(tile); }

// Here the parameter is the aimed tile, and the line starts at the caster's current tile.
Tiles LineShotAbility::TargetsFrom(ITile& from, Board&) { return TargetsFromCenter(*Owner().CurrentTile(), from); }

std::optional<float> LineShotAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    // The source must be a unit, as it is dereferenced unchecked. Without a default attack there
    // is nothing to compare with, and the cast gets no rating.
    const Link<AttackAbility> attack = action.Source->AsUnit()->FindAbility<AttackAbility>();
    if (!attack) return {};
    const int32_t best = BestExpected(attack->AllMinDamagePredictionsOn(castedFrom, state.Board(), action.Target));
    const Predictions hits = AllMinDamagePredictionsOn(castedFrom, state.Board(), action.Target);
    const int32_t total = SumOfExpected(hits);
    // More than two hits are rated without a comparison. With one or two, the total must beat the
    // best default attack, which has to deal at least 1. Three hits of 10 are thus rated 30 even
    // if the best attack deals 40.
    if (hits.Count() > 2 || (best >= 1 && Beats(total, best))) return static_cast<float>(total);
    return {};
}

}  // namespace BattleLogic
