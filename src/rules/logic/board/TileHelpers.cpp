#include "rules/logic/board/TileHelpers.h"
#include "base/format.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

AffectedTile::AffectedTile(ITile& tile, const Board& board) : _tile(&tile) {
    for (const Link<TerrainEffect> effect : tile.TerrainEffects(board)) _tile = &effect->Affect(*_tile, *this);
}

AffectedTile::~AffectedTile() {
    for (void* room : _more) ::operator delete(room);
}

void* AffectedTile::Room(size_t size) {
    constexpr size_t Step = alignof(std::max_align_t);
    size = (size + Step - 1) / Step * Step;
    if (_used + size > sizeof _room) {
        _more.push_back(nullptr);
        return _more.back() = ::operator new(size);
    }
    void* room = _room + _used;
    _used += size;
    return room;
}

namespace {

EdgeDirection Turned(EdgeDirection direction, int steps) {
    return static_cast<EdgeDirection>((static_cast<int>(direction) + steps) % 6);
}

}  // namespace

EdgeDirection TileHelpers::Opposite(EdgeDirection direction) { return Turned(direction, 3); }
EdgeDirection TileHelpers::Clockwise(EdgeDirection direction) { return Turned(direction, 1); }
EdgeDirection TileHelpers::CounterClockwise(EdgeDirection direction) { return Turned(direction, 5); }

Link<ITile> TileHelpers::NeighbourInDirection(const ITile& tile, EdgeDirection direction) {
    switch (direction) {
    case EdgeDirection::North:
        return tile.North();
    case EdgeDirection::NorthEast:
        return tile.NorthEast();
    case EdgeDirection::SouthEast:
        return tile.SouthEast();
    case EdgeDirection::South:
        return tile.South();
    case EdgeDirection::SouthWest:
        return tile.SouthWest();
    case EdgeDirection::NorthWest:
        return tile.NorthWest();
    }
    throw DizaGameModelException(Format("Direction {0} is not supported.", {static_cast<int>(direction)}));
}

EdgeDirection TileHelpers::GetNeighbourDirection(const ITile& tile, const ITile& neighbour) {
    for (int direction = 0; direction < 6; ++direction) {
        const auto edge = static_cast<EdgeDirection>(direction);
        if (const Link<ITile> next = NeighbourInDirection(tile, edge); next && next->IsSamePlace(neighbour))
            return edge;
    }
    throw DizaGameModelException(
        Format("Tile {0} and tile {1} are not neighbours", {tile.ToString(), neighbour.ToString()}));
}

Tiles TileHelpers::NeighboursInDirection(const ITile& tile, EdgeDirection direction) {
    Tiles line;
    for (Link<ITile> next = NeighbourInDirection(tile, direction); next; next = NeighbourInDirection(*next, direction))
        line.push_back(next);
    return line;
}

Tiles TileHelpers::TileGenerator(ITile& tile, const std::function<Link<ITile>(ITile&)>& step) {
    Tiles line;
    for (Link<ITile> next = step(tile); next; next = step(*next)) line.push_back(next);
    return line;
}

std::array<Tiles, 6> TileHelpers::AllDirections(const ITile& tile) {
    return {NorthTiles(tile), NorthEastTiles(tile), SouthEastTiles(tile),
            SouthTiles(tile), SouthWestTiles(tile), NorthWestTiles(tile)};
}

Link<BaseUnit> TileHelpers::UnitOn(const ITile& tile, const Board& board) {
    const Link<TileObject> content = tile.GetContent(board);
    return content ? content->AsUnit() : Link<BaseUnit>();
}

void TileHelpers::AddUnit(ITile& tile, TileObject& unit, Board& board) {
    if (!IsEmpty(tile, board))
        throw DizaGameModelException(Format("Can't add Unit to {0} that has Unit already", {tile.ToString()}));
    tile.SetContent(board, unit);
}

Tiles TileHelpers::EmptyNeighbors(const ITile& tile, const Board& board) {
    Tiles empty;
    for (const Link<ITile> next : tile.Neighbors())
        if (IsEmpty(*next, board)) empty.push_back(next);
    return empty;
}

std::vector<Link<BaseUnit>> TileHelpers::AttackableNeighbors(const ITile& tile, const Board& board) {
    std::vector<Link<BaseUnit>> units;
    for (const Link<ITile> next : tile.Neighbors())
        if (const Link<BaseUnit> unit = UnitOn(*next, board)) units.push_back(unit);
    return units;
}

Tiles TileHelpers::ConnectedNeighbors(ITile& tile) {
    Tiles connected;
    for (const Link<ITile> next : tile.Neighbors())
        if (AreSymetricallyConnected(tile, *next)) connected.push_back(next);
    return connected;
}

Tiles TileHelpers::AttackableBy(const Tiles& tiles, const TileObject& unit, const Board& board) {
    Tiles attackable;
    for (const Link<ITile> tile : tiles)
        if (const Link<TileObject> content = tile->GetContent(board); content && content->Side() != unit.Owner())
            attackable.push_back(tile);
    return attackable;
}

std::vector<Link<ITargetable>> TileHelpers::ContentsOf(const Tiles& tiles, const Board& board) {
    std::vector<Link<ITargetable>> contents;
    for (const Link<ITile> tile : tiles)
        if (const Link<TileObject> content = tile->GetContent(board)) contents.push_back(content);
    return contents;
}

Tiles TileHelpers::Distinct(const Tiles& tiles) {
    Tiles distinct;
    for (const Link<ITile> tile : tiles)
        if (std::find(distinct.begin(), distinct.end(), tile) == distinct.end()) distinct.push_back(tile);
    return distinct;
}

Tiles TileHelpers::WithNeighbors(const Tiles& tiles) {
    Tiles zone;
    for (const Link<ITile> tile : tiles) {
        zone.push_back(tile);
        zone.insert(zone.end(), tile->Neighbors().begin(), tile->Neighbors().end());
    }
    return Distinct(zone);
}

Tiles TileHelpers::MovableAround(ITile& tile) {
    Tiles tiles{tile};
    tiles.insert(tiles.end(), tile.Neighbors().begin(), tile.Neighbors().end());
    std::erase_if(tiles, [](Link<ITile> one) { return !one->Movable(); });
    return tiles;
}

Tiles TileHelpers::NeighborsFromList(const ITile& tile, const Tiles& candidates) {
    Tiles near = candidates;
    std::erase_if(near, [&](const Link<ITile> candidate) {
        return std::ranges::find(tile.Neighbors(), candidate) == tile.Neighbors().end();
    });
    return near;
}

}  // namespace BattleLogic
