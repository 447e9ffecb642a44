#include "rules/logic/actions/SpawnActions.h"
#include "rules/abilities/Ability.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"

namespace BattleLogic {

namespace {

/// What was summoned by a cast collects the tile's loot for its summoner. What appears by itself, such as a scarab or
/// the regiment that it turns into, leaves it there.
void CollectLoot(BaseUnit& unit, ITile& tile) {
    if (unit.Spawner()) tile.OnObjectPlaced(unit);
}

/// Adds a new unit to its side and to the board.
void Place(BaseUnit& unit, BaseDizaPlayer& player, ITile& tile, const Ptr<SpawnContext>& context,
           DizaBattleState& state) {
    player.AddUnit(unit);
    unit.SetOwner(player);
    unit.SetEventDispatcher(state.EventDispatcher());
    unit.AddToBoard(tile, state.Board(), context);
    if (const Link<SingleUseAbility> ability = context->Ability.As<SingleUseAbility>())
        unit.SetSpawner(ability->Owner());
}

}  // namespace

SpawnUnitAction::SpawnUnitAction(BaseDizaPlayer& player, UnitMaker createUnit, ITile& tile, Link<IAbility> spawnAbility,
                                 Link<TileObject> spawner)
    : TileObjectAction(spawner),
      _player(player),
      _tile(tile),
      _context(Make<SpawnContext>(SpawnContext{spawnAbility})),
      _createUnitDelegate(std::move(createUnit)) {}

SpawnUnitAction::SpawnUnitAction(BaseDizaPlayer& player, BaseUnit& unit, ITile& tile, Link<IAbility> spawnAbility,
                                 Link<TileObject> spawner)
    : SpawnUnitAction(
          player, [&unit] { return Link<BaseUnit>(unit); }, tile, spawnAbility, spawner) {}

void SpawnUnitAction::Apply(DizaBattleState& state) {
    BaseUnit& unit = *_createUnitDelegate();
    Place(unit, _player, _tile, _context, state);
    InitializeWithStateExtensions::Initialize(unit, state);
    CollectLoot(unit, _tile);
}

SpawnUnitNearbyAction::SpawnUnitNearbyAction(BaseDizaPlayer& player, UnitMaker createUnit, TileChooser whereToSpawn,
                                             Link<IAbility> spawnAbility, Link<TileObject> spawner)
    : TileObjectAction(spawner),
      _player(player),
      _context(Make<SpawnContext>(SpawnContext{spawnAbility})),
      _createUnitDelegate(std::move(createUnit)),
      _whereToSpawnDelegate(std::move(whereToSpawn)) {}

void SpawnUnitNearbyAction::Apply(DizaBattleState& state) {
    const Link<BaseUnit> unit = _createUnitDelegate();
    const Link<ITile> tile = unit ? _whereToSpawnDelegate() : Link<ITile>();
    if (!tile) return;
    Place(*unit, _player, *tile, _context, state);
    CollectLoot(*unit, *tile);
}

}  // namespace BattleLogic
