/*
 * Casts an attack that leaves a new regiment behind, sized by the damage dealt. The constructor
 * picks the regiment for the caster's star level, and without one no tile can be cast on.
 * BuildActionTo then chooses between two casts: on a unit it attacks first and spawns nearby
 * afterwards, on an empty tile it spawns right there from a simulated attack. Both end in
 * CreateUnit, which turns damage into a stack size through StackSizeFor. The AI rating uses the
 * same formula on predicted damage.
 */
#include "rules/abilities/attacks/AttackAndSpawnAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/regiments.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/actions/SpawnActions.h"
#include "rules/logic/board/TileHelpers.h"
#include <algorithm>

namespace BattleLogic {

AttackAndSpawnAbility::AttackAndSpawnAbility(SimpleRanged& unit, DizaBattleState& state,
                                             Ptr<const IAttackAndSpawnDefinition> definition,
                                             IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                                             Ptr<const IBattleConfig> config)
    : SingleUseAbility(unit),
      Definition(std::move(definition)),
      _rangedOwner(unit),
      _state(state),
      _unitFactory(unitFactory),
      _config(std::move(config)),
      _bfsStrategy(unit) {
    const auto& regiments = Definition->SpawnDefinitions;
    // Without regiments _unitDefinition stays null. CastTiles and BuildActionTo check this before
    // they do anything else.
    if (regiments.empty()) return;
    _spawnDefinition = regiments[IndexOfStarLevel(StarLevelOf(unit), regiments.size())];
    _unitDefinition =
        definitionFactory.getUnitDefinition(_spawnDefinition.RegimentId, _spawnDefinition.RegimentLevel, true);
}

Tiles AttackAndSpawnAbility::ZoneOfTerror(ITile& tile, Board& board) {
    return _bfsStrategy.Start(tile, Definition->Range, board);
}

Tiles AttackAndSpawnAbility::CastTiles(ITile& tile, Board& board) {
    if (!_unitDefinition) return {};
    Tiles tiles = ZoneOfTerror(tile, board);
    // What remains are movable tiles that are empty or hold a unit not friendly to the caster.
    // Other objects block the cast.
    std::erase_if(tiles, [&](Link<ITile> target) {
        if (!target->Movable()) return true;
        const Link<TileObject> content = target->GetContent(board);
        return content && (!content->AsUnit() || Owner().IsFriendly(*content->AsUnit()));
    });
    return tiles;
}

std::vector<Link<ITargetable>> AttackAndSpawnAbility::ValidCastTiles(ITile& tile, Board& board) {
    const Tiles tiles = CastTiles(tile, board);
    return {tiles.begin(), tiles.end()};
}

Ptr<TileObjectAction> AttackAndSpawnAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    if (!_unitDefinition) return {};
    ITile& tile = *At(to, 0);
    BaseDizaPlayer& player = *Owner().Owner();
    // The attack must come before the spawn, since the size of the regiment depends on its damage.
    // That is why the unit and its tile are given as callbacks: LastDamageDealt and the state of
    // the target are read when they are called, not when the action is built.
    if (const Link<BaseUnit> target = TileHelpers::UnitOn(tile, board))
        return Cast(
            tile, {Make<AttackAction>(_rangedOwner, target, 0, Definition->DamagePercentage, 0, Definition->DamageType),
                   Make<SpawnUnitNearbyAction>(
                       player, [this] { return CreateUnit(Owner().LastDamageDealt()); },
                       [this, target] { return SpawnTileNear(*target); }, *this)});
    // No unit is hit here, so the damage is computed as if there had been an attack, with the same
    // percentage.
    const auto create = [this] {
        return CreateUnit(_rangedOwner.ComputeFakeAttackDamage(Definition->DamagePercentage));
    };
    return Cast(tile, {Make<SpawnUnitAction>(player, create, tile, *this)});
}

Tiles AttackAndSpawnAbility::TargetsFrom(ITile& from, Board& board) {
    Tiles targets = TileHelpers::MovableAround(from);
    std::erase_if(targets, [&](Link<ITile> tile) { return !TileHelpers::IsEmpty(*tile, board); });
    return targets;
}

IActiveAbility::Predictions AttackAndSpawnAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                             Link<ITile> targetTile) {
    // A given target tile is used as it is, without checking that it can be cast on. Without one,
    // the units on the castable tiles are predicted.
    const Tiles tiles = targetTile ? Tiles{targetTile} : CastTiles(casterTile, board);
    return PredictEach(TileHelpers::ContentsOf(tiles, board), [&](BaseUnit& unit) {
        return _rangedOwner.DamagePrediction(
            unit, {.PreMultiplier = Definition->DamagePercentage, .DamageType = Definition->DamageType}, casterTile);
    });
}

int AttackAndSpawnAbility::StackSizeFor(int32_t damage) const {
    // The result is rounded up and is at least 1, even for no damage. With a modifier of 1.8, 100
    // damage and 50 HP, 3.6 becomes a stack of 4. The unit definition must not be null.
    return std::max(1, CeilToInt(Definition->StackSizeModifier * damage / _unitDefinition->BattleDefinition()->HP()));
}

Link<BaseUnit> AttackAndSpawnAbility::CreateUnit(int32_t damage) {
    // The resized definition replaces the stored one, so UnitDefinition returns the size of the
    // last spawn from here on.
    _unitDefinition = Resized(*_unitDefinition, StackSizeFor(damage), _spawnDefinition.RegimentLevel);
    BaseUnit& unit = _unitFactory.GetUnit({}, _state, {}, _unitDefinition, _config, _state.EventDispatcher());
    // The regiment starts with its turn finished, so that it doesn't act right after it appears.
    unit.FinishTurn();
    return unit;
}

/// Returns the tile of a dead target, or else a free tile without loot next to the target.
Link<ITile> AttackAndSpawnAbility::SpawnTileNear(BaseUnit& target) {
    ITile& tile = *target.CurrentTile();
    // The tile counts as empty once the target has died and left it, and the regiment then takes
    // its place.
    if (TileHelpers::IsEmpty(tile, _state.Board())) return tile;
    Tiles free = TileHelpers::EmptyNeighbors(tile, _state.Board());
    std::erase_if(free, [](Link<ITile> next) { return !next->Movable() || next->Item(); });
    // With no free neighbour there is no tile, and the result is an empty link.
    if (free.empty()) return {};
    return free[Owner().DamageSystem().RandomGenerator().Next(static_cast<int32_t>(free.size()))];
}

std::optional<float> AttackAndSpawnAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                           DizaBattleState& state) {
    // A cast on an empty tile consists of the spawn alone and gets no rating. Only attack and
    // spawn together have more than one action.
    if (!action.Source.As<BaseUnit>() || action.Action->Actions.size() <= 1) return {};
    const int32_t damage = SumOfExpected(AllMinDamagePredictionsOn(castedFrom, state.Board(), {}));
    // The rating adds the expected damage to the minimum damage of the regiment. With 100 damage,
    // a stack of 4 and a minimum of 5, it is 120.
    return static_cast<float>(damage + StackSizeFor(damage) * _unitDefinition->BattleDefinition()->DamageMin());
}

Ptr<IGameStateEvent> AttackAndSpawnAbility::EmitEvent(AbilityAction&) {
    return EmitWithBatch<UnitSpawnedEvent>(Owner());
}

}  // namespace BattleLogic
