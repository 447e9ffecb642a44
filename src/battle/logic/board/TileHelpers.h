#pragma once
#include "battle/logic/board/Tile.h"

namespace BattleLogic {

/// A temporary view of a tile, with the effects on it applied. The decorated tile lives only as long as this object.
class AffectedTile {
public:
    AffectedTile(ITile& tile, const Board& board);
    AffectedTile(const AffectedTile&) = delete;
    AffectedTile& operator=(const AffectedTile&) = delete;
    ~AffectedTile();

    ITile& operator*() const { return *_tile; }
    ITile* operator->() const { return _tile; }

    /// Effects make the decorators here that they wrap around the tile. A decorator has nothing to free.
    template <class Decorator, class... Args>
    ITile& Wrap(ITile& tile, Args&&... args) {
        return *new (Room(sizeof(Decorator))) Decorator(tile, std::forward<Args>(args)...);
    }

private:
    void* Room(size_t size);

    ITile* _tile;
    std::vector<void*> _more;  // decorators that didn't fit into _room
    size_t _used = 0;
    alignas(std::max_align_t) std::byte _room[256];  // enough for the usual few, so that searches allocate nothing
};

/// Walking the grid.
struct TileHelpers {
    static constexpr int MAXIMUM_PASSABLE_HEIGHT = 2;

    static EdgeDirection Opposite(EdgeDirection direction);
    static EdgeDirection Clockwise(EdgeDirection direction);
    static EdgeDirection CounterClockwise(EdgeDirection direction);

    static Link<ITile> NeighbourInDirection(const ITile& tile, EdgeDirection direction);
    /// Throws when the tiles aren't neighbours.
    static EdgeDirection GetNeighbourDirection(const ITile& tile, const ITile& neighbour);
    /// The straight line to the edge of the board, nearest first, without the tile itself.
    static Tiles NeighboursInDirection(const ITile& tile, EdgeDirection direction);
    static Tiles NorthTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::North); }
    static Tiles NorthEastTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::NorthEast); }
    static Tiles SouthEastTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::SouthEast); }
    static Tiles SouthTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::South); }
    static Tiles SouthWestTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::SouthWest); }
    static Tiles NorthWestTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::NorthWest); }
    /// step(tile), step(step(tile)), … as long as there is one.
    static Tiles TileGenerator(ITile& tile, const std::function<Link<ITile>(ITile&)>& step);
    /// The six lines, clockwise from north.
    static std::array<Tiles, 6> AllDirections(const ITile& tile);

    static bool IsEmpty(const ITile& tile, const Board& board) { return !tile.GetContent(board); }
    /// None on an empty tile, and for what is no unit.
    static Link<BaseUnit> UnitOn(const ITile& tile, const Board& board);
    /// An error on an occupied tile.
    static void AddUnit(ITile& tile, TileObject& unit, Board& board);
    static void Clean(ITile& tile, Board& board) { tile.ClearContent(board); }
    static Tiles EmptyNeighbors(const ITile& tile, const Board& board);
    static std::vector<Link<BaseUnit>> AttackableNeighbors(const ITile& tile, const Board& board);
    /// The neighbours that a unit can step to and back from.
    static Tiles ConnectedNeighbors(ITile& tile);
    static bool AreSymetricallyConnected(const ITile& parent, const ITile& child) {
        return parent.Movable() && child.Movable() && parent.IsConnected(child) && child.IsConnected(parent) &&
               IsPassableByHeight(parent, child);
    }
    static bool IsPassableByHeight(const ITile& parent, const ITile& child) {
        const int difference = child.Height() - parent.Height();
        return difference < MAXIMUM_PASSABLE_HEIGHT && difference > -MAXIMUM_PASSABLE_HEIGHT;
    }
    /// Those of the tiles that hold something of another side; environment units count for their ally.
    static Tiles AttackableBy(const Tiles& tiles, const TileObject& unit, const Board& board);
    /// The contents of the tiles; empty tiles are left out.
    static std::vector<Link<ITargetable>> ContentsOf(const Tiles& tiles, const Board& board);
    /// The tiles without repeats, in order of first appearance.
    static Tiles Distinct(const Tiles& tiles);
    /// Each tile followed by its neighbours, without repeats.
    static Tiles WithNeighbors(const Tiles& tiles);
    /// The tile and its neighbours, without those that no unit can stand on.
    static Tiles MovableAround(ITile& tile);
    /// Groups tiles into areas for the view.
    static Tiles NeighborsFromList(const ITile& tile, const Tiles& candidates);
};

}  // namespace BattleLogic
