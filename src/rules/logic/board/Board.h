#pragma once
#include "rules/logic/board/TileMap.h"

namespace BattleLogic {

class MovableUnit;

/// Creates the tile for one cell. Returns null for an unknown type.
class ITileFactory {
public:
    virtual ~ITileFactory() = default;
    virtual Link<ITile> GetTile(PositionsContainer& positions, int x, int y, int offset) = 0;
};

/// Maps tiles to the objects on them. The order of the objects is part of the rules: a new one takes the slot that was
/// freed last, or else a new slot at the end.
class ObjectPositions {
public:
    explicit ObjectPositions(int places) : _slotOf(places, NoSlot) {}

    Link<TileObject> At(int place) const {
        const int slot = _slotOf[place];
        return slot == NoSlot ? Link<TileObject>() : _slots[slot];
    }
    void Set(int place, TileObject& object);
    void Remove(int place);
    std::vector<Link<TileObject>> All() const;

private:
    static constexpr int NoSlot = -1;

    std::vector<int> _slotOf;
    std::vector<Link<TileObject>> _slots;
    std::vector<int> _freed;  // the last one is reused first
};

/// The battlefield: its tiles, the objects and effects on them, and the distances between them.
class Board final : public BattleObject {
public:
    /// Creates a board of plain tiles.
    Board(BattleObjects& objects, int width, int height, int offset = 0);
    Board(BattleObjects& objects, int width, int height, ITileFactory& factory, int offset = 0);

    PositionsContainer& Positions() { return _positions; }
    const PositionsContainer& Positions() const { return _positions; }
    int Width() const { return _positions.Width(); }
    int Height() const { return _positions.Height(); }
    /// Throws outside the board.
    ITile& TileAt(int x, int y) const;
    /// Returns the tiles column by column, each column from row 0 upwards.
    const BattleLogic::Tiles& Tiles() const { return _positions.All(); }

    Link<TileObject> GetTileObject(const ITile& tile) const { return _objectPositions.At(tile.Place()); }
    /// Replaces the object that stood on the tile before.
    void SetTileObject(const ITile& tile, TileObject& object);
    void ClearTile(const ITile& tile);
    /// Returns all objects on the board. Rules that affect all of them use this order.
    std::vector<Link<TileObject>> TileObjects() const { return _objectPositions.All(); }

    void AddEffectForTile(const ITile& tile, TerrainEffect& effect);
    void RemoveEffectForTile(const ITile& tile, TerrainEffect& effect);
    /// Returns the effects in the order in which they were added. Copy the list before removing effects.
    const std::vector<Link<TerrainEffect>>& GetEffectsForTile(const ITile& tile) const {
        return _terrainEffects[tile.Place()];
    }

    static constexpr int NotConnected = 2147483647;

    /// Returns the number of steps between two tiles, ignoring units. The terrain is evaluated at the first call only.
    int FloydDistanceBetween(const ITile& from, const ITile& to);
    void InitializeFloydDistances();

    /// Computes how far the unit has to walk from this tile to each other tile. The result is kept until the next call
    /// or until the board changes. Used by the Rush ability.
    void PrecacheSingleSourcePathfindDistances(ITile& source, MovableUnit& unit);
    /// Returns -1 if the cached distances start from another tile, and 0 for a tile that can't be reached.
    int GetCachedPathfindDistance(const ITile& from, const ITile& to) const;
    void ClearPathfindCache();

private:
    PositionsContainer _positions;
    ObjectPositions _objectPositions;
    std::vector<std::vector<Link<TerrainEffect>>> _terrainEffects;  // by tile number
    std::vector<uint16_t> _floydDistances;                          // by the numbers of both tiles
    Link<const ITile> _cachedPathfindSource;
    Distances _cachedDistances;
};

}  // namespace BattleLogic
