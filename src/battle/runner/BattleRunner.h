#pragma once
#include "battle/definitions/IBattleDefinition.h"
#include "battle/logic/DizaGameRunner.h"
#include "battle/runner/UnitVisualInfo.h"
#include "battle/runner/UnitVisualInfoDelegate.h"

namespace BattleLogic {
struct SpawnContext;
}

namespace Diza {

class IBattleFactory;

/// What a battle is made of. A base, so that it is there before the runner and goes after it.
class OwnedBattleObjects {
protected:
    explicit OwnedBattleObjects(BattleLogic::BattleServices services) : objects(std::move(services)) {}
    BattleLogic::BattleObjects objects;
};

/// One battle, from its definition to its result: builds it, knows who is who in it, and drives it. Whoever plays it
/// stops at the first result: from then on IsOver is true, no turn passes, and no second GameEndedEvent follows.
class BattleRunner final : OwnedBattleObjects,
                           public BattleLogic::DizaGameRunner,
                           public BattleLogic::IGameStateEventListener {
public:
    explicit BattleRunner(BattleLogic::BattleServices services = {});

    /// Once. Everything stands but the units: they belong to their sides, but are neither in their lists nor on the
    /// board until AddUnitToPlayer. The factory outlives the battle.
    void Init(Ptr<const BattleLogic::IBattleDefinition> battle, IBattleFactory& factory);
    /// Puts barrels, mortars and their like on the board, each with an event: listeners have subscribed before.
    void InitEnvironment(const Ptr<const BattleLogic::IBattleDefinition>& battle);
    /// After those that are there, and after this runner.
    void Subscribe(BattleLogic::IGameStateEventListener& listener);

    /// None before Init.
    const Ptr<UnitVisualInfoDelegate>& CachedVisualInfos() const { return _cachedVisualInfos; }
    const Ptr<UnitVisualInfoDelegate>& UncachedVisualInfos() const { return _uncachedVisualInfos; }

    // Sides, by their place or by the definition that Init got

    const BattleLogic::DizaBattleState::Sides& GetPlayers() const { return CurrentState().Players(); }
    BattleLogic::BaseDizaPlayer& GetPlayer(int playerIndex) const;
    BattleLogic::BaseDizaPlayer& GetPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) const;
    /// None for the environment's side.
    Link<const BattleLogic::IPlayerDefinition> GetPlayerDefinition(const BattleLogic::BaseDizaPlayer& player) const;
    BattleLogic::BaseDizaPlayer& CurrentPlayer() const { return CurrentState().CurrentPlayer(); }
    BattleLogic::DizaBattleState& CurrentState() const { return Game().CurrentState(); }

    // Units

    /// By its number within the definition; none beyond the last one.
    Link<BattleLogic::BaseUnit> GetUnit(const BattleLogic::IPlayerDefinition& playerDef, int index) const;
    /// In the order of the definition, placed or not.
    const std::vector<Link<BattleLogic::BaseUnit>>&
    GetAllUnitsOfPlayerDef(const BattleLogic::IPlayerDefinition& playerDefinition) const;
    /// None on an empty tile; an error outside the board.
    Link<BattleLogic::BaseUnit> GetUnit(int x, int y) const;
    /// Those that the sides have now.
    Generator<Link<BattleLogic::BaseUnit>> AllActiveUnits() const;
    /// The context is that of the unit's UnitAddedEvent. A unit that an ability has spawned is known from here on.
    Ptr<const BattleLogic::IUnitDefinition> GetUnitDefinition(BattleLogic::BaseUnit& unit,
                                                              const Ptr<BattleLogic::SpawnContext>& context);
    Link<const BattleLogic::IEnvironmentUnitDefinition>
    GetEnvUnitDefinition(BattleLogic::BaseUnit& unit, const Ptr<BattleLogic::SpawnContext>& context);

    /// A regiment without soldiers stays off the board: AddUnitToPlayer leaves it out.
    static bool CanBePlaced(BattleLogic::BaseUnit& unit);
    /// An error when the side has it already.
    void AddUnitToPlayer(int playerIndex, BattleLogic::BaseUnit& unit, Link<BattleLogic::ITile> tile);
    /// Nothing without a tile, or for a unit that stands on one.
    void AddUnitToBoard(BattleLogic::TileObject& unit, Link<BattleLogic::ITile> tile);
    /// Before the battle: nobody is told.
    void MoveUnit(BattleLogic::TileObject& unit, BattleLogic::ITile& tile);

    // Tiles

    BattleLogic::Board& GetBoard() const { return CurrentState().Board(); }
    /// Column by column, each from row 0 up.
    const BattleLogic::Tiles& GetTiles() const;
    /// None outside the board.
    Link<BattleLogic::ITile> GetTile(int x, int y) const;
    Link<BattleLogic::TileObject> GetContent(const BattleLogic::ITile& tile) const;
    bool IsTileHinderingUnit(Link<BattleLogic::ITile> tile, Link<BattleLogic::BaseUnit> unit) const;
    /// The next tile on the way.
    Link<BattleLogic::ITile> lookAtTile(const BattleLogic::ITile& from, const BattleLogic::ITile& to) const;
    /// Towards the nearest enemy; none when there is none.
    Link<BattleLogic::ITile> findBestLookAtTileForUnit(const BattleLogic::BaseUnit& unit) const;

    // Turns and the end

    /// What a player's command executes; none when the ability can't be cast there.
    Ptr<BattleLogic::TileObjectAction> GetAbilityActions(BattleLogic::BaseUnit& unit, BattleLogic::ITile& tile,
                                                         BattleLogic::IActiveAbility& ability) const;
    /// The side whose turn it is does nothing more.
    void EndTurn();
    bool IsOver() const { return _hasResult || Game().Winner(); }
    bool SurrenderCurrentPlayer() { return SurrenderPlayer(CurrentPlayer()); }
    /// Only people surrender, and only while the battle goes on. False when nothing came of it.
    bool SurrenderPlayer(Link<BattleLogic::BaseDizaPlayer> player);

    void Step() override;
    bool checkWinner() override;
    void ChangeTurnIfNeeded() override;

    // What is shown of the units

    /// None for units that the runner doesn't know.
    Ptr<UnitVisualInfoQuery> GetVisualInfoQuery(BattleLogic::BaseUnit& unit) const;
    /// The same copy until something happens.
    Ptr<UnitVisualInfo> GetVisualInfoForUnit(BattleLogic::BaseUnit& unit);
    /// A copy for whoever shows this moment later.
    Ptr<UnitVisualInfo> GetSnapshotVisualInfo(BattleLogic::BaseUnit& unit) const;
    void InvalidateAllVisualInfos() { _visualInfos.Clear(); }
    void OnGameStateEvent(const Ptr<BattleLogic::IGameStateEvent>& gameEvent) override;

    /// The highest average damage of all units that were defined, or of those that the sides have now; 0 without any.
    float ComputePreBattleHighestDamage() const;
    float ComputeHighestDamage() const;

private:
    struct Side {
        Link<BattleLogic::BaseDizaPlayer> player;
        std::vector<Link<BattleLogic::BaseUnit>> units;
    };

    void InitUnits();
    void InitTileItems(const BattleLogic::IBoardDefinition& board);
    /// An error that names what lies there when the tile isn't one of the board.
    BattleLogic::ITile& TileFor(const std::string& what, int x, int y) const;
    void Register(BattleLogic::BaseUnit& unit, Ptr<const BattleLogic::IUnitStats> stats, bool isSpawnedFromAbility);
    float DamageOf(BattleLogic::BaseUnit& unit) const;

    // They keep the keys of the maps alive.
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
