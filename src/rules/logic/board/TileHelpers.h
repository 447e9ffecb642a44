#pragma once
#include "rules/logic/board/Tile.h"

namespace BattleLogic {

/// A temporary view of a tile with all its effects applied. The decorated tile lives only as long as this object.
class AffectedTile {
public:
    AffectedTile(ITile& tile, const Board& board);
    AffectedTile(const AffectedTile&) = delete;
    AffectedTile& operator=(const AffectedTile&) = delete;
    ~AffectedTile();

    ITile& operator*() const { return *_tile; }
    ITile* operator->() const { return _tile; }

    /// Creates a decorator around the tile, in memory that this object owns. Destructors of decorators are never
    /// called.
    template <class Decorator, class... Args>
    ITile& Wrap(ITile& tile, Args&&... args) {
        return *new (Room(sizeof(Decorator))) Decorator(tile, std::forward<Args>(args)...);
    }

private:
    void* Room(size_t size);

    ITile* _tile;
    std::vector<void*> _more;  // decorators that don't fit into _room
    size_t _used = 0;
    alignas(std::max_align_t) std::byte _room[256];  // enough for most tiles, without heap allocations
};

/// Functions for navigating the grid.
struct TileHelpers {
    static constexpr int MAXIMUM_PASSABLE_HEIGHT = 2;

    static EdgeDirection Opposite(EdgeDirection direction);
    static EdgeDirection Clockwise(EdgeDirection direction);
    static EdgeDirection CounterClockwise(EdgeDirection direction);

    static Link<ITile> NeighbourInDirection(const ITile& tile, EdgeDirection direction);
    /// Throws if the tiles aren't neighbours.
    static EdgeDirection GetNeighbourDirection(const ITile& tile, const ITile& neighbour);
    /// Returns the straight line to the edge of the board, nearest tile first, without the tile itself.
    static Tiles NeighboursInDirection(const ITile& tile, EdgeDirection direction);
    static Tiles NorthTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::North); }
    static Tiles NorthEastTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::NorthEast); }
    static Tiles SouthEastTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::SouthEast); }
    static Tiles SouthTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::South); }
    static Tiles SouthWestTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::SouthWest); }
    static Tiles NorthWestTiles(const ITile& tile) { return NeighboursInDirection(tile, EdgeDirection::NorthWest); }
    /// Returns step(tile), step(step(tile)) and so on, until `step` returns null.
    static Tiles TileGenerator(ITile& tile, const std::function<Link<ITile>(ITile&)>& step);
    /// Returns the six lines, clockwise from north.
    static std::array<Tiles, 6> AllDirections(const ITile& tile);

    static bool IsEmpty(const ITile& tile, const Board& board) { return !tile.GetContent(board); }
    /// Returns null for an empty tile, and for an object that isn't a unit.
    static Link<BaseUnit> UnitOn(const ITile& tile, const Board& board);
    /// Throws if the tile is occupied.
    static void AddUnit(ITile& tile, TileObject& unit, Board& board);
    static void Clean(ITile& tile, Board& board) { tile.ClearContent(board); }
    static Tiles EmptyNeighbors(const ITile& tile, const Board& board);
    static std::vector<Link<BaseUnit>> AttackableNeighbors(const ITile& tile, const Board& board);
    /// Returns the neighbours to which a unit can step, and from which it can step back.
    static Tiles ConnectedNeighbors(ITile& tile);
    static bool AreSymetricallyConnected(const ITile& parent, const ITile& child) {
        return parent.Movable() && child.Movable() && parent.IsConnected(child) && child.IsConnected(parent) &&
               IsPassableByHeight(parent, child);
    }
    static bool IsPassableByHeight(const ITile& parent, const ITile& child) {
        const int difference = child.Height() - parent.Height();
        return difference < MAXIMUM_PASSABLE_HEIGHT && difference > -MAXIMUM_PASSABLE_HEIGHT;
    }
    /// Returns the tiles with an object of another side. Environment units belong to the side of their ally.
    static Tiles AttackableBy(const Tiles& tiles, const TileObject& unit, const Board& board);
    /// Returns the objects on the tiles.
    static std::vector<Link<ITargetable>> ContentsOf(const Tiles& tiles, const Board& board);
    /// Removes repeated tiles. Keeps the order of first appearance.
    static Tiles Distinct(const Tiles& tiles);
    /// Returns each tile followed by its neighbours, without repetitions.
    static Tiles WithNeighbors(const Tiles& tiles);
    /// Returns those of the tile and its neighbours on which a unit can stand.
    static Tiles MovableAround(ITile& tile);
    /// Returns the candidates that adjoin the tile. The view uses this to group tiles into areas.
    static Tiles NeighborsFromList(const ITile& tile, const Tiles& candidates);
};

}  // namespace BattleLogic
