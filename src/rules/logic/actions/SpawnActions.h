#pragma once
#include "rules/logic/actions/PlayerAction.h"

namespace BattleLogic {

class IAbility;

/// The origin of a unit that an ability has spawned. Units that were there from the start have no context.
struct SpawnContext {
    Link<IAbility> Ability;
};

/// Puts a new unit on the board. The unit must not belong to a side or stand on a tile yet.
class SpawnUnitAction final : public TileObjectAction {
public:
    using UnitMaker = std::function<Link<BaseUnit>()>;

    SpawnUnitAction(BaseDizaPlayer& player, UnitMaker createUnit, ITile& tile, Link<IAbility> spawnAbility,
                    Link<TileObject> spawner = {});
    SpawnUnitAction(BaseDizaPlayer& player, BaseUnit& unit, ITile& tile, Link<IAbility> spawnAbility,
                    Link<TileObject> spawner = {});

    Link<BaseDizaPlayer> Player() const override { return &_player; }
    void Apply(DizaBattleState& state) override;

private:
    BaseDizaPlayer& _player;
    ITile& _tile;
    Ptr<SpawnContext> _context;
    UnitMaker _createUnitDelegate;
};

/// Spawns a unit on a tile that is chosen only when the action is applied. Does nothing if there is no such tile.
class SpawnUnitNearbyAction final : public TileObjectAction {
public:
    using UnitMaker = SpawnUnitAction::UnitMaker;
    using TileChooser = std::function<Link<ITile>()>;

    SpawnUnitNearbyAction(BaseDizaPlayer& player, UnitMaker createUnit, TileChooser whereToSpawn,
                          Link<IAbility> spawnAbility, Link<TileObject> spawner = {});

    Link<BaseDizaPlayer> Player() const override { return &_player; }
    void Apply(DizaBattleState& state) override;

private:
    BaseDizaPlayer& _player;
    Ptr<SpawnContext> _context;
    UnitMaker _createUnitDelegate;
    TileChooser _whereToSpawnDelegate;
};

}  // namespace BattleLogic
