/*
 * Puts fire on a tile and the tiles around it. CastTiles decides where the spell may be aimed,
 * while TargetsFrom decides what burns, and the action, the damage prediction and the score all
 * build on the latter. ValidCastsOn yields the possible casts one by one and keeps each action in
 * _cache for the next request.
 */
#include "rules/abilities/spells/RainOfFire.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AreaEvents.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/board/TileHelpers.h"
#include <algorithm>

namespace BattleLogic {

bool RainOfFire::ValidCastTile(ITile& tile) const {
    const Link<BaseUnit> unit = TileHelpers::UnitOn(tile, _turnSystem.Board());
    // Only the aimed tile must be free of friends. A friend next to it can still burn, which
    // ComputeFitness weighs.
    return tile.Movable() && !(unit && Owner().IsFriendly(*unit));
}

Tiles RainOfFire::CastTiles(ITile& tile, Board& board) {
    Tiles tiles = _findTargetsStrategy.Start(tile, Range, board);
    std::erase_if(tiles, [&](Link<ITile> target) { return !ValidCastTile(*target); });
    return tiles;
}

std::vector<Link<ITargetable>> RainOfFire::ValidCastTiles(ITile& tile, Board& board) {
    const Tiles tiles = CastTiles(tile, board);
    return {tiles.begin(), tiles.end()};
}

// The fire reaches one step beyond the aimed tile, so the threatened zone is wider than the cast
// range.
Tiles RainOfFire::ZoneOfTerror(ITile& tile, Board& board) { return TileHelpers::WithNeighbors(CastTiles(tile, board)); }

Tiles RainOfFire::TargetsFrom(ITile& from, Board&) { return TileHelpers::MovableAround(from); }

Ptr<TileObjectAction> RainOfFire::BuildActionTo(ITile&, const Tiles& on, Board& board) {
    ITile& target = *At(on, 0);
    SequenceAction::List fires;
    for (const Link<ITile> tile : TargetsFrom(target, board))
        fires.push_back(Make<AddFireEffectAction>(Owner(), *tile, _turnSystem, DamageShare));
    return Cast(target, std::move(fires));
}

Generator<Ptr<TileObjectAction>> RainOfFire::ValidCastsOn(ITile& tile, Board& board) {
    for (const Link<ITile> target : CastTiles(tile, board)) {
        // The target alone is a sufficient key, because BuildActionTo ignores the caster's tile.
        if (!_cache.Has(target)) {
            const Tiles on{target};
            _cache.Set(target, BuildActionTo(tile, on, board));
        }
        const Ptr<TileObjectAction> cast = _cache.At(target);
        co_yield cast;
    }
}

IActiveAbility::Predictions RainOfFire::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                  Link<ITile> targetTile) {
    Tiles burning;
    // With a target tile only that cast is predicted, otherwise every possible one. Areas of
    // adjacent targets overlap, so a tile can be listed repeatedly.
    for (const Link<ITile> target : targetTile ? Tiles{targetTile} : CastTiles(casterTile, board)) {
        const Tiles tiles = TargetsFrom(*target, board);
        burning.insert(burning.end(), tiles.begin(), tiles.end());
    }
    return PredictEach(TileHelpers::ContentsOf(burning, board), [&](BaseUnit& unit) {
        // The unit's own tile serves as both origin and target, so its distance from the caster
        // plays no part.
        return Owner().DamagePrediction(unit, {.PreMultiplier = DamageShare, .DamageType = DamageType::Magical},
                                        unit.CurrentTile(), unit.CurrentTile());
    });
}

std::optional<float> RainOfFire::ComputeFitness(AbilityAction& action, ITile&, DizaBattleState& state) {
    const Board& board = state.Board();
    const Link<BaseDizaPlayer> side = action.Source->Owner();
    int friends = 0;
    int enemies = 0;
    for (const Ptr<TileObjectAction>& step : action.Action->Actions) {
        const Link<TileObject> content = step.As<AddFireEffectAction>()->To->GetContent(board);
        if (!content) continue;
        const auto& effects = content->CurrentTile()->TerrainEffects(board);
        const bool isBurning = std::any_of(effects.begin(), effects.end(),
                                           [](Link<TerrainEffect> effect) { return effect.As<FireEffect>(); });
        // A friend counts even if its tile already burns, but an enemy there doesn't, as new fire
        // gains little.
        if (content->Owner() == side)
            ++friends;
        else if (!content->AsEnvironmentUnit() && !isBurning)
            ++enemies;
    }
    // At least two enemies are required. Three enemies and one friend score 2; one enemy alone, or
    // two enemies and two friends, give -100.
    return enemies > 1 && enemies > friends ? static_cast<float>(enemies - friends) : -100.0f;
}

Ptr<IGameStateEvent> RainOfFire::EmitEvent(AbilityAction&) { return EmitWithBatch<RainOfFireEvent>(Owner()); }

}  // namespace BattleLogic
