#pragma once
#include "battle/runner/UnitVisualInfo.h"
#include "battle/runner/UnitVisualInfoDelegate.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/logic/DizaGameRunner.h"

namespace BattleLogic {
struct SpawnContext;
}

namespace Diza {

class IBattleFactory;

/// Owns the objects of a battle. This is a base class, so that they are created before the runner and destroyed after
/// it.
class OwnedBattleObjects {
protected:
    explicit OwnedBattleObjects(BattleLogic::BattleServices services) : objects(std::move(services)) {}
    BattleLogic::BattleObjects objects;
};

/// Runs one battle from its definition to its result: it builds the battle, maps definitions to units, and executes the
/// turns. The first result is final: from then on IsOver returns true, no turn begins, and no second GameEndedEvent is
/// emitted.
class BattleRunner final : OwnedBattleObjects,
                           public BattleLogic::DizaGameRunner,
                           public BattleLogic::IGameStateEventListener {
public:
    explicit BattleRunner(BattleLogic::BattleServices services = {});

    /// Builds the battle. Must be called once. The units belong to their sides, but are neither in the lists of their
    /// sides nor on the board until AddUnitToPlayer is called. The factory must outlive the battle.
    void Init(Ptr<const BattleLogic::IBattleDefinition> battle, IBattleFactory& factory);
    /// Puts barrels, mortars and similar units on the board. Each one emits an event, so listeners should subscribe
    /// first.
    void InitEnvironment(const Ptr<const BattleLogic::IBattleDefinition>& battle);
    /// Adds a listener, which is called after this runner and after all earlier listeners.
    void Subscribe(BattleLogic::IGameStateEventListener& listener);

    /// These functions return null before Init.
    const Ptr<UnitVisualInfoDelegate>& CachedVisualInfos() const { return _cachedVisualInfos; }
    const Ptr<UnitVisualInfoDelegate>& UncachedVisualInfos() const { return _uncachedVisualInfos; }

    // Sides, by their index or by their definition

    const BattleLogic::DizaBattleState::Sides& GetPlayers() const { return CurrentState().Players(); }
    BattleLogic::BaseDizaPlayer& GetPlayer(int playerIndex) const;
    BattleLogic::BaseDizaPlayer& GetPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) const;
    /// Returns null for the environment's side.
    Link<const BattleLogic::IPlayerDefinition> GetPlayerDefinition(const BattleLogic::BaseDizaPlayer& player) const;
    BattleLogic::BaseDizaPlayer& CurrentPlayer() const { return CurrentState().CurrentPlayer(); }
    BattleLogic::DizaBattleState& CurrentState() const { return Game().CurrentState(); }

    // Units

    /// Returns the unit with this index in the definition, or null if there are fewer units.
    Link<BattleLogic::BaseUnit> GetUnit(const BattleLogic::IPlayerDefinition& playerDef, int index) const;
    /// Returns the units in the order of the definition, whether they are placed or not.
    const std::vector<Link<BattleLogic::BaseUnit>>&
    GetAllUnitsOfPlayerDef(const BattleLogic::IPlayerDefinition& playerDefinition) const;
    /// Returns null for an empty tile. Throws outside the board.
    Link<BattleLogic::BaseUnit> GetUnit(int x, int y) const;
    /// Yields the units that currently belong to a side.
    Generator<Link<BattleLogic::BaseUnit>> AllActiveUnits() const;
    /// The context must come from the unit's UnitAddedEvent. This call registers a unit that an ability has spawned.
    Ptr<const BattleLogic::IUnitDefinition> GetUnitDefinition(BattleLogic::BaseUnit& unit,
                                                              const Ptr<BattleLogic::SpawnContext>& context);
    Link<const BattleLogic::IEnvironmentUnitDefinition>
    GetEnvUnitDefinition(BattleLogic::BaseUnit& unit, const Ptr<BattleLogic::SpawnContext>& context);

    /// Returns false for a regiment without soldiers, which AddUnitToPlayer would ignore.
    static bool CanBePlaced(BattleLogic::BaseUnit& unit);
    /// Throws if the side already has the unit.
    void AddUnitToPlayer(int playerIndex, BattleLogic::BaseUnit& unit, Link<BattleLogic::ITile> tile);
    /// Does nothing without a tile, or if the unit already stands on one.
    void AddUnitToBoard(BattleLogic::TileObject& unit, Link<BattleLogic::ITile> tile);
    /// Moves a unit before the battle, without emitting an event.
    void MoveUnit(BattleLogic::TileObject& unit, BattleLogic::ITile& tile);

    // Tiles

    BattleLogic::Board& GetBoard() const { return CurrentState().Board(); }
    /// Returns the tiles column by column, each column from row 0 upwards.
    const BattleLogic::Tiles& GetTiles() const;
    /// Returns null outside the board.
    Link<BattleLogic::ITile> GetTile(int x, int y) const;
    Link<BattleLogic::TileObject> GetContent(const BattleLogic::ITile& tile) const;
    bool IsTileHinderingUnit(Link<BattleLogic::ITile> tile, Link<BattleLogic::BaseUnit> unit) const;
    /// Returns the next tile on the way from one tile to another.
    Link<BattleLogic::ITile> lookAtTile(const BattleLogic::ITile& from, const BattleLogic::ITile& to) const;
    /// Returns the next tile towards the nearest enemy, or null if there is no enemy.
    Link<BattleLogic::ITile> findBestLookAtTileForUnit(const BattleLogic::BaseUnit& unit) const;

    // Turns and the end

    /// Returns the action for a player's command, or null if the ability can't be cast there.
    Ptr<BattleLogic::TileObjectAction> GetAbilityActions(BattleLogic::BaseUnit& unit, BattleLogic::ITile& tile,
                                                         BattleLogic::IActiveAbility& ability) const;
    /// Ends the turn of the current side.
    void EndTurn();
    bool IsOver() const { return _hasResult || Game().Winner(); }
    bool SurrenderCurrentPlayer() { return SurrenderPlayer(CurrentPlayer()); }
    /// Returns false if nothing happened. Only human players can surrender, and only during the battle.
    bool SurrenderPlayer(Link<BattleLogic::BaseDizaPlayer> player);

    void Step() override;
    bool checkWinner() override;
    void ChangeTurnIfNeeded() override;

    // What the screens show of the units

    /// Returns null for units that the runner doesn't know.
    Ptr<UnitVisualInfoQuery> GetVisualInfoQuery(BattleLogic::BaseUnit& unit) const;
    /// Returns a cached copy, which is renewed after each event.
    Ptr<UnitVisualInfo> GetVisualInfoForUnit(BattleLogic::BaseUnit& unit);
    /// Returns a new copy, for steps that show this moment later.
    Ptr<UnitVisualInfo> GetSnapshotVisualInfo(BattleLogic::BaseUnit& unit) const;
    void InvalidateAllVisualInfos() { _visualInfos.Clear(); }
    void OnGameStateEvent(const Ptr<BattleLogic::IGameStateEvent>& gameEvent) override;

    /// Returns the highest average damage of all defined units, or of all units that sides have now. Returns 0 without
    /// any.
    float ComputePreBattleHighestDamage() const;
    float ComputeHighestDamage() const;

private:
    struct Side {
        Link<BattleLogic::BaseDizaPlayer> player;
        std::vector<Link<BattleLogic::BaseUnit>> units;
    };

    void InitUnits();
    void InitTileItems(const BattleLogic::IBoardDefinition& board);
    /// Throws if the board has no such tile. The error names the object that should lie there.
    BattleLogic::ITile& TileFor(const std::string& what, int x, int y) const;
    void Register(BattleLogic::BaseUnit& unit, Ptr<const BattleLogic::IUnitStats> stats, bool isSpawnedFromAbility);
    float DamageOf(BattleLogic::BaseUnit& unit) const;

    // These definitions must live as long as the maps, whose keys point into them.
    Ptr<const BattleLogic::IBattleDefinition> _battle;
    Ptr<const BattleLogic::IEnvironmentDefinition> _environment;
    Link<IBattleFactory> _factory;
    OrderedMap<Link<const BattleLogic::IPlayerDefinition>, Side> _sides;
    OrderedMap<Link<const BattleLogic::IEnvironmentUnitDefinition>, Link<BattleLogic::BaseUnit>> _envDefToBaseUnit;
    OrderedMap<Link<BattleLogic::BaseUnit>, Ptr<UnitVisualInfoQuery>> _visualInfoQuerys;
    OrderedMap<Link<BattleLogic::BaseUnit>, Ptr<UnitVisualInfo>> _visualInfos;
    Ptr<UnitVisualInfoDelegate> _cachedVisualInfos;
    Ptr<UnitVisualInfoDelegate> _uncachedVisualInfos;
    bool _hasResult = false;
};

}  // namespace Diza
