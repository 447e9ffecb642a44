/*
 * Implements the hex grid, the tiles and the decorators that give a tile special behaviour. A
 * decorator refers to the same TileGround as its inner tile, so position, height, item and cached
 * neighbours are common to both, while virtual calls such as IsConnected may differ. Objects and
 * effects are not stored in the tile: those methods forward to the Board. For an attack, the
 * attacker's tile gathers terrain parts from itself, the defender's tile and the effects there,
 * either as a list or straight into a DamageResult.
 */
#include "rules/logic/board/Tile.h"
#include "base/format.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/GameStateEventDispatcher.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

// Negative sizes become 0, giving an empty grid. The vector's size uses the clamped members, so
// they must stay declared before it. The cast widens the product before it can overflow int.
PositionsContainer::PositionsContainer(int width, int height)
    : _width(std::max(width, 0)), _height(std::max(height, 0)), _positions(static_cast<size_t>(_width) * _height) {}

void PositionsContainer::Set(int x, int y, ITile& tile) {
    // Tiles are stored column by column: with height 5, position (2, 1) is index 11. Positions
    // outside the grid are ignored.
    if (Contains(x, y)) _positions[x * _height + y] = &tile;
}

const std::vector<Link<TerrainEffect>>& ITile::TerrainEffects(const Board& board) const {
    return board.GetEffectsForTile(*this);
}
void ITile::AddTerrainEffect(Board& board, TerrainEffect& effect) { board.AddEffectForTile(*this, effect); }
void ITile::RemoveTerrainEffect(Board& board, TerrainEffect& effect) { board.RemoveEffectForTile(*this, effect); }
Link<TileObject> ITile::GetContent(const Board& board) const { return board.GetTileObject(*this); }
void ITile::SetContent(Board& board, TileObject& object) { board.SetTileObject(*this, object); }
void ITile::ClearContent(Board& board) { board.ClearTile(*this); }

Link<ITile> ITile::NextTile(int dx, int dy) const {
    // Every other column is half a tile higher.
    const bool isLowColumn = (_ground.X + _ground.Offset) % 2 == 0;
    // From a low column, side steps land one row lower. With offset 0, tile (2, 3) has (3, 3) to
    // the north-east and (3, 2) to the south-east; for (3, 3) these are (4, 4) and (4, 3). The
    // ground's offset is used, not the virtual Offset(), so a decorator finds the same neighbours
    // as its inner tile.
    return TileAt(_ground.X + dx, _ground.Y + dy - (dx != 0 && isLowColumn));
}

void ITile::FindNeighbors() const {
    int count = 0;
    // Missing neighbours leave no gaps. Tile (0, 0) with offset 0 keeps just north and north-east
    // on a grid of at least 2 by 2, so the count is 2.
    for (const Link<ITile> next : {North(), NorthWest(), NorthEast(), SouthWest(), SouthEast(), South()})
        if (next) _ground.Neighbors[count++] = next;
    _ground.NeighborCount = count;
}

// Passes every part that applies to `take`, so listing and applying share one set of rules. The
// height bonus comes from this tile, the forest and swamp bonuses from the defender's.
template <class Take>
void ITile::TerrainParts(Board& board, ITile& defenderTile, int damage, DamageType type, Link<BaseUnit> attacker,
                         Take take) {
    const auto factor = [&](DamagePartType part, double bonus) {
        // A bonus is stored as an increase, but the part needs a factor: 0.3 becomes 1.3.
        take(DamagePart::Share(part, static_cast<float>(bonus) + 1.0f, DamagePartApplyType::PostMultiplicative));
    };
    if (HasAdvantageOver(defenderTile)) factor(DamagePartType::Downhill, HeightBonus());
    if (defenderTile.DefendingBonus() != 0) factor(DamagePartType::Forest, defenderTile.DefendingBonus());
    if (GivesSwampPart(defenderTile)) factor(DamagePartType::SwampDamage, defenderTile.SwampBonus());
    for (const Link<TerrainEffect> effect : defenderTile.TerrainEffects(board)) {
        const DamagePart part = effect->GetDamagePart(board, defenderTile, damage, type, attacker);
        // Drops the empty answer of effects that don't apply. A part with a specific type is kept
        // even if its amount is 0.
        if (part.Type() != DamagePartType::Other || part.Amount() != 0) take(part);
    }
}

DamagePartList ITile::DamageParts(Board& board, ITile& defenderTile, int damage, DamageType type,
                                  Link<BaseUnit> attacker) {
    DamagePartList parts;
    TerrainParts(board, defenderTile, damage, type, attacker, [&](const DamagePart& part) { parts.push_back(part); });
    return parts;
}

void ITile::ComputeDamageResult(DamageResult& result, Board& board, ITile& defenderTile, DamageType type,
                                Link<BaseUnit> attacker) {
    // Final() is read once, before any part is added, so all effects see the same damage even
    // though the result changes meanwhile.
    TerrainParts(board, defenderTile, result.Final(), type, attacker,
                 [&](const DamagePart& part) { result.Add(part); });
}

void ITile::OnObjectPlaced(TileObject& object) {
    const Link<TileItem> item = Item();
    if (!item) return;
    Link<TileObject> collector = object;
    // A spawned unit collects for its spawner. If the collector isn't on the board, the item stays
    // on the tile.
    if (const Link<BaseUnit> unit = object.AsUnit(); unit && unit->Spawner()) collector = unit->Spawner();
    if (!collector->ExistsOnBoard()) return;
    item->ExecuteFor(*collector);
    // Cleared only after ExecuteFor, so the item is still on the tile while its event is emitted.
    SetItem({});
}

// The base receives a reference to _own before _own is constructed, so the ITile constructor may
// bind it but must not read it. The place uses the same column order as PositionsContainer.
Tile::Tile(PositionsContainer& positions, int x, int y, int offset)
    : ITile(_own), _own{positions, x, y, x * positions.Height() + y, offset} {}

Tile::Tile(PositionsContainer& positions, int x, int y, BattleLogic::TileType type, bool movable, bool hindering,
           int height, double defendingBonus, double heightBonus, int offset)
    : Tile(positions, x, y, offset) {
    _own.TileType = type;
    _own.Movable = movable;
    _own.Hindering = hindering;
    _own.Height = height;
    _own.DefendingBonus = defendingBonus;
    _own.HeightBonus = heightBonus;
}

std::string Tile::ToString() const { return Format("[Tile: X={0}, Y={1}]", {X(), Y()}); }

VillageTile::VillageTile(PositionsContainer& positions, int x, int y, BattleLogic::TileType type, int height,
                         int offset, DizaBattleState& state, double healPercentage, double heightBonus)
    : Tile(positions, x, y, type, true, false, height, 0, heightBonus, offset),
      _villageEffect(state.Objects().Make<HealEffect>(this, state, healPercentage)) {}

std::string TileDecorator::ToString() const {
    const std::string name = ReadableName(typeid(*this).name());
    // Keeps the part after the last colon, so "BattleLogic::BridgeTile" would end in "BridgeTile".
    // Without a colon, npos + 1 wraps to 0 and the whole name is kept.
    return "BattleLogic.Tiles." + name.substr(name.rfind(':') + 1);
}

BridgeTile::BridgeTile(ITile& tile, Link<ITile> start, Link<ITile> end, int offset) : TileDecorator(tile, offset) {
    SetConnections(start, end);
}

void BridgeTile::SetConnections(Link<ITile> start, Link<ITile> end) {
    _start = start;
    _end = end;
}

// Compare places instead of tiles, because a neighbour may have been decorated after it was connected.
bool BridgeTile::IsConnected(const ITile& other) const {
    // Answers for the bridge's side only; an ordinary neighbour says yes to every tile. An end
    // that isn't set matches nothing.
    return (_end && _end->IsSamePlace(other)) || (_start && _start->IsSamePlace(other));
}

TowerTile::TowerTile(ITile& tile, Link<ITile> entrance, int offset)
    : TileDecorator(tile, offset), _entrance(entrance) {}

bool TowerTile::IsConnected(const ITile& other) const { return _entrance && _entrance->IsSamePlace(other); }

// A tower of height 1 has the advantage over plain ground of height 3. Between two towers the
// inner tile compares heights, so equal ones give none.
bool TowerTile::HasAdvantageOver(const ITile& other) const {
    return other.TileType() != BattleLogic::TileType::Tower || innerTile.HasAdvantageOver(other);
}

// Emits an event only for a unit and with a dispatcher set; the item's effect itself is not
// applied here.
void TileItem::ExecuteFor(TileObject& unit) {
    if (const Link<BaseUnit> collector = unit.AsUnit(); collector && _eventDispatcher)
        _eventDispatcher->Emit<CollectItemEvent>(*this, *collector);
}

}  // namespace BattleLogic
