#include "battle/runner/BattleRunner.h"
#include "base/numbers.h"
#include "battle/runner/IBattleFactory.h"
#include "battle/runner/players.h"
#include "foundation/logging/DebugLog.h"
#include "rules/abilities/IWastableAbility.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/battleChecks.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/actions/SpawnActions.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"

namespace Diza {

using namespace BattleLogic;

namespace {

/// What players would call it, for errors.
std::string Called(TileObject& object, BattleRunner& runner) {
    const Link<BaseUnit> unit = object.AsUnit();
    if (!unit) return object.ToString();
    if (const auto thing = runner.GetEnvUnitDefinition(*unit, {}))
        return std::string(NameOf(thing->ViewDefinition.Type));
    const Ptr<const IUnitDefinition> regiment = unit->UnitDefinition();
    return regiment ? regiment->ViewDefinition()->UnitId : unit->ToString();
}

}  // namespace

BattleRunner::BattleRunner(BattleServices services)
    : OwnedBattleObjects(std::move(services)), DizaGameRunner(objects, nullptr) {}

// Building

void BattleRunner::Init(Ptr<const IBattleDefinition> battle, IBattleFactory& factory) {
    CheckBattle(*battle);
    auto& dispatcher = objects.Make<GameStateEventDispatcher>();
    EventDispatcher = dispatcher;
    dispatcher.Subscribe(*this);
    _battle = std::move(battle);
    _factory = factory;

    DizaBattleState::Sides players;
    for (const IPlayerDefinition& definition : _battle->Players) {
        players.push_back(factory.GetPlayer(definition.Type, *_battle, objects));
        _sides.Set(definition, {players.back(), {}});
    }
    auto& state = objects.Make<DizaBattleState>(objects, std::move(players), dispatcher, DetRNG(_battle->Seed));
    state.SetBoard(factory.GetBoard(*_battle->Board, *_battle->BattleConfig, state));
    SetGame(objects.Make<KillThemAllDizaGame>(state));

    InitUnits();
    InitTileItems(*_battle->Board);
    HookTurnChangedWinnerEvent();
    _cachedVisualInfos = Make<CachedBattleLogicVisualInfoDelegate>(*this);
    _uncachedVisualInfos = Make<VisualInfoQueryDelegate>(*this);
}

void BattleRunner::InitUnits() {
    for (auto& [definition, side] : _sides) {
        DebugLog::Info("playerDef={0}", NameOf(definition->Type));
        for (const Ptr<const IUnitDefinition>& unitDefinition : definition->Units) {
            DebugLog::Info("unitDef={0}", unitDefinition->ViewDefinition()->UnitId);
            BaseUnit& unit = _factory->GetUnit({}, CurrentState(), GetBoard(), unitDefinition, _battle->BattleConfig,
                                               EventDispatcher);
            side.units.push_back(unit);
            Register(unit, unitDefinition->BattleDefinition(), false);
            unit.SetOwner(side.player);
        }
    }
}

void BattleRunner::InitTileItems(const IBoardDefinition& board) {
    if (!board.ItemData) {
        DebugLog::Info("No ItemData for this level");
        return;
    }
    for (const IItemData& item : *board.ItemData)
        if (item.ItemId.find("LootWagon") != std::string::npos)
            TileFor(item.ItemId, item.X, item.Y).SetItem(objects.Make<TileItem>(item.ItemId, EventDispatcher));
}

void BattleRunner::InitEnvironment(const Ptr<const IBattleDefinition>& battle) {
    _envDefToBaseUnit.Clear();
    _environment = battle->Environment;
    if (!battle->Board->ItemData || !_environment) return;
    for (const IEnvironmentUnitDefinition& definition : _environment->Units) {
        const IEnvironmentViewDefinition& view = definition.ViewDefinition;
        DebugLog::Info("Creating env Item: {0}", view.ArtId);
        ITile& tile = TileFor(std::string(NameOf(view.Type)), definition.X, definition.Y);  // some have no artwork
        BaseUnit& unit = _factory->GetEnvironmentUnit(CurrentState().EnvironmentPlayer(), CurrentState(), GetBoard(),
                                                      definition, battle->BattleConfig, EventDispatcher);
        _envDefToBaseUnit.Set(definition, unit);
        AddUnitToBoard(unit, tile);
        Register(unit, definition.BattleDefinition, false);
    }
}

ITile& BattleRunner::TileFor(const std::string& what, int x, int y) const {
    if (const Link<ITile> tile = GetTile(x, y)) return *tile;
    throw DizaGameModelException("Tile doesn't exist in the Board: " + std::to_string(x) + ", " + std::to_string(y) +
                                 " of " + what);
}

void BattleRunner::Subscribe(IGameStateEventListener& listener) { EventDispatcher->Subscribe(listener); }

// Sides

BaseDizaPlayer& BattleRunner::GetPlayer(int playerIndex) const { return *At(GetPlayers(), playerIndex); }

BaseDizaPlayer& BattleRunner::GetPlayer(const IPlayerDefinition& playerDefinition) const {
    return *_sides.At(playerDefinition).player;
}

Link<const IPlayerDefinition> BattleRunner::GetPlayerDefinition(const BaseDizaPlayer& player) const {
    for (const auto& [definition, side] : _sides)
        if (side.player == &player) return definition;
    return {};
}

// Units

const std::vector<Link<BaseUnit>>&
BattleRunner::GetAllUnitsOfPlayerDef(const IPlayerDefinition& playerDefinition) const {
    static const std::vector<Link<BaseUnit>> none;
    const Side* side = _sides.Find(playerDefinition);
    return side ? side->units : none;
}

Link<BaseUnit> BattleRunner::GetUnit(const IPlayerDefinition& playerDef, int index) const {
    const auto& units = GetAllUnitsOfPlayerDef(playerDef);
    return index >= 0 && index < static_cast<int>(units.size()) ? units[index] : Link<BaseUnit>();
}

Link<BaseUnit> BattleRunner::GetUnit(int x, int y) const {
    return TileHelpers::UnitOn(GetBoard().TileAt(x, y), GetBoard());
}

Generator<Link<BaseUnit>> BattleRunner::AllActiveUnits() const {
    // Loop by index, because units may be added and removed while the caller iterates.
    for (size_t side = 0; side < GetPlayers().size(); ++side)
        for (size_t at = 0; at < GetPlayers()[side]->GetUnits().size(); ++at)
            if (const Link<BaseUnit> unit = GetPlayers()[side]->GetUnits()[at]->AsUnit()) co_yield unit;
}

Ptr<const IUnitDefinition> BattleRunner::GetUnitDefinition(BaseUnit& unit, const Ptr<SpawnContext>& context) {
    // Use the unit's own definition. The ability only remembers the last cast that was built, and computer players
    // build all casts.
    const Ptr<const IUnitDefinition> definition = unit.UnitDefinition();
    if (context && context->Ability.As<ISpawnAbility>()) Register(unit, definition->BattleDefinition(), true);
    return definition;
}

Link<const IEnvironmentUnitDefinition> BattleRunner::GetEnvUnitDefinition(BaseUnit& unit,
                                                                          const Ptr<SpawnContext>& context) {
    for (const auto& [definition, known] : _envDefToBaseUnit)
        if (known == &unit) return definition;
    const Link<EnvironmentUnit> spawned = unit.AsEnvironmentUnit();
    const auto ability = context ? context->Ability.As<ISpawnAbilityView>() : Link<ISpawnAbilityView>();
    if (!spawned || !ability) return {};

    const auto stats = Make<UnitStats>();
    stats->SetAbilities(Make<AbilitiesDefinition>());
    auto& definition = objects.Make<IEnvironmentUnitDefinition>();
    definition.BattleDefinition = stats;
    definition.ViewDefinition = {ability->SpawnedUnitType(), ability->AssetName(), {}};
    const auto& players = GetPlayers();
    const auto ally = std::find(players.begin(), players.end(), spawned->Ally());
    definition.AllyIndex = ally == players.end() ? -1 : static_cast<int>(ally - players.begin());
    Register(unit, stats, false);
    _envDefToBaseUnit.Set(definition, unit);
    return definition;
}

bool BattleRunner::CanBePlaced(BaseUnit& unit) { return unit.DamageSystem().UnitsLeft() > 0; }

void BattleRunner::AddUnitToPlayer(int playerIndex, BaseUnit& unit, Link<ITile> tile) {
    if (!CanBePlaced(unit)) return;
    BaseDizaPlayer& player = GetPlayer(playerIndex);
    unit.SetOwner(player);
    player.AddUnit(unit);
    AddUnitToBoard(unit, tile);
}

void BattleRunner::AddUnitToBoard(TileObject& unit, Link<ITile> tile) {
    if (!tile) return;
    const Link<TileObject> occupant = GetContent(*tile);
    if (occupant && occupant != &unit && !unit.Board())
        throw DizaGameModelException(Format("Can't add {0} to {1} that has {2} already",
                                            {Called(unit, *this), tile->ToString(), Called(*occupant, *this)}));
    unit.AddToBoard(GetBoard().TileAt(tile->X(), tile->Y()), GetBoard());
}

void BattleRunner::MoveUnit(TileObject& unit, ITile& tile) {
    if (const Link<ITile> last = unit.CurrentTile()) TileHelpers::Clean(*last, GetBoard());
    unit.SetCurrentTile(tile);
    tile.SetContent(GetBoard(), unit);
}

// Tiles

const Tiles& BattleRunner::GetTiles() const { return GetBoard().Tiles(); }

Link<ITile> BattleRunner::GetTile(int x, int y) const { return GetBoard().Positions().At(x, y); }

Link<TileObject> BattleRunner::GetContent(const ITile& tile) const { return tile.GetContent(GetBoard()); }

bool BattleRunner::IsTileHinderingUnit(Link<ITile> tile, Link<BaseUnit> unit) const {
    return tile && unit && AffectedTile(*tile, GetBoard())->Hinders(*unit);
}

Link<ITile> BattleRunner::lookAtTile(const ITile& from, const ITile& to) const {
    const int distance = HexMath::Distance(from, to);
    if (distance == 0) return GetTile(to.X(), to.Y());
    // Look slightly farther than one step, so that the point never lies on the edge of the current tile.
    const float way = 1.1f / static_cast<float>(distance);
    const AxialCoord next =
        HexMath::ToAxialCoord(HexMath::CubeLerp(HexMath::GetCoordinate(from), HexMath::GetCoordinate(to), way));
    return GetTile(std::clamp(next.X, 0, GetBoard().Width() - 1), std::clamp(next.Y, 0, GetBoard().Height() - 1));
}

Link<ITile> BattleRunner::findBestLookAtTileForUnit(const BaseUnit& unit) const {
    for (const Link<BaseDizaPlayer> player : GetPlayers()) {
        if (player == unit.Owner()) continue;
        Link<BaseUnit> best;
        int distance = 0;
        for (const Link<TileObject> object : player->GetUnits()) {
            const Link<BaseUnit> enemy = object->AsUnit();
            if (!enemy || !enemy->CurrentTile()) continue;
            const int found = HexMath::Distance(*unit.CurrentTile(), *enemy->CurrentTile());
            if (best && found >= distance) continue;
            best = enemy;
            distance = found;
        }
        return best ? lookAtTile(*unit.CurrentTile(), *best->CurrentTile()) : Link<ITile>();
    }
    return {};
}

// Turns and the end

Ptr<TileObjectAction> BattleRunner::GetAbilityActions(BaseUnit& unit, ITile& tile, IActiveAbility& ability) const {
    ITile& from = *unit.CurrentTile();
    const auto wastable = Link(ability).As<IWastableAbility>();
    if (wastable && wastable->IsWastedOn(from, tile, GetBoard())) return nullptr;
    return ability.BuildActionTo(from, {tile}, GetBoard());
}

void BattleRunner::EndTurn() {
    for (const Link<TileObject> unit : CurrentPlayer().UnusedUnits()) unit->FinishTurn();
    ChangeTurnIfNeeded();
}

bool BattleRunner::SurrenderPlayer(Link<BaseDizaPlayer> player) {
    if (!player.As<Human>() && !player.As<Replay>()) return false;
    if (_hasResult || !EventDispatcher) return false;
    for (const Link<BaseDizaPlayer> winner : GetPlayers())
        if (winner != player) {
            EventDispatcher->Emit<GameEndedEvent>(*winner, GameEndReason::Surrender);
            return true;
        }
    return false;
}

void BattleRunner::Step() {
    if (!_hasResult) DizaGameRunner::Step();
}

bool BattleRunner::checkWinner() { return _hasResult || DizaGameRunner::checkWinner(); }

void BattleRunner::ChangeTurnIfNeeded() {
    if (_hasResult) return;
    DizaGameRunner::ChangeTurnIfNeeded();
    // A unit may have died at the start of the environment's turn, when the rules don't look for a winner.
    checkWinner();
}

// What the screens show of the units

void BattleRunner::Register(BaseUnit& unit, Ptr<const IUnitStats> stats, bool isSpawnedFromAbility) {
    _visualInfoQuerys.Set(unit, Make<UnitVisualInfoQuery>(Game(), unit, std::move(stats), isSpawnedFromAbility));
}

Ptr<UnitVisualInfoQuery> BattleRunner::GetVisualInfoQuery(BaseUnit& unit) const { return _visualInfoQuerys.Get(unit); }

Ptr<UnitVisualInfo> BattleRunner::GetVisualInfoForUnit(BaseUnit& unit) {
    if (const Ptr<UnitVisualInfo>* known = _visualInfos.Find(unit)) return *known;
    const Ptr<UnitVisualInfoQuery> query = GetVisualInfoQuery(unit);
    if (!query) return {};
    const auto info = Make<UnitVisualInfo>(*query, Game(), unit, query->StatsDefinition());
    _visualInfos.Set(unit, info);
    return info;
}

Ptr<UnitVisualInfo> BattleRunner::GetSnapshotVisualInfo(BaseUnit& unit) const {
    const Ptr<const IUnitStats> stats = unit.BattleDefinition();
    return Make<UnitVisualInfo>(UnitVisualInfoQuery(Game(), unit, stats, false), Game(), unit, stats);
}

void BattleRunner::OnGameStateEvent(const Ptr<IGameStateEvent>& gameEvent) {
    InvalidateAllVisualInfos();
    if (gameEvent.As<GameEndedEvent>()) _hasResult = true;
}

float BattleRunner::DamageOf(BaseUnit& unit) const {
    const Ptr<UnitVisualInfoQuery> query = GetVisualInfoQuery(unit);
    return query ? query->AverageDamage() : 0;
}

float BattleRunner::ComputePreBattleHighestDamage() const {
    float highest = 0;
    for (const auto& [definition, side] : _sides)
        for (const Link<BaseUnit> unit : side.units) highest = std::max(highest, DamageOf(*unit));
    return highest;
}

float BattleRunner::ComputeHighestDamage() const {
    float highest = 0;
    for (const Link<BaseUnit> unit : AllActiveUnits()) highest = std::max(highest, DamageOf(*unit));
    return highest;
}

}  // namespace Diza
