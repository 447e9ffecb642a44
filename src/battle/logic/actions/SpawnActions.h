#pragma once
#include "battle/logic/actions/PlayerAction.h"

namespace BattleLogic {

class IAbility;

/// Tells a unit that an ability has brought from one that was there from the start.
struct SpawnContext {
    Link<IAbility> Ability;
};

/// Brings a unit onto the board. The unit must be new: no side has it, and it stands nowhere.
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

/// The same on a tile that is chosen only when the action is applied; without one nothing happens.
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
