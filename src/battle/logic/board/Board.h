#pragma once
#include "battle/logic/board/TileMap.h"

namespace BattleLogic {

class MovableUnit;

/// Makes the tile for one cell; none for ground that it does not know.
class ITileFactory {
public:
    virtual ~ITileFactory() = default;
    virtual Link<ITile> GetTile(PositionsContainer& positions, int x, int y, int offset) = 0;
};

/// Who stands where. Its order is part of the rules: a new entry takes the place that was freed last, or a new one at
/// the end.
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
    std::vector<int> _freed;  // the last one is taken first
};

/// The battlefield: its tiles, who stands on them, what effects lie on them, and distances between them.
class Board final : public BattleObject {
public:
    /// Plain tiles everywhere.
    Board(BattleObjects& objects, int width, int height, int offset = 0);
    Board(BattleObjects& objects, int width, int height, ITileFactory& factory, int offset = 0);

    PositionsContainer& Positions() { return _positions; }
    const PositionsContainer& Positions() const { return _positions; }
    int Width() const { return _positions.Width(); }
    int Height() const { return _positions.Height(); }
    /// An error outside the board.
    ITile& TileAt(int x, int y) const;
    /// Column by column, each from row 0 up.
    const BattleLogic::Tiles& Tiles() const { return _positions.All(); }

    Link<TileObject> GetTileObject(const ITile& tile) const { return _objectPositions.At(tile.Place()); }
    /// In place of whoever stood there.
    void SetTileObject(const ITile& tile, TileObject& object);
    void ClearTile(const ITile& tile);
    /// Everything on the board, in the order that rules for all of it go by.
    std::vector<Link<TileObject>> TileObjects() const { return _objectPositions.All(); }

    void AddEffectForTile(const ITile& tile, TerrainEffect& effect);
    void RemoveEffectForTile(const ITile& tile, TerrainEffect& effect);
    /// In the order they were added. Copy it before removing any.
    const std::vector<Link<TerrainEffect>>& GetEffectsForTile(const ITile& tile) const {
        return _terrainEffects[tile.Place()];
    }

    static constexpr int NotConnected = 2147483647;

    /// Steps over connected tiles, whoever stands on them; the terrain as it was when first asked.
    int FloydDistanceBetween(const ITile& from, const ITile& to);
    void InitializeFloydDistances();

    /// How far the unit walks from here to each tile, kept until the next call or until the board changes. Used by
    /// charges.
    void PrecacheSingleSourcePathfindDistances(ITile& source, MovableUnit& unit);
    /// -1 from another tile; 0 for a tile that was not reached.
    int GetCachedPathfindDistance(const ITile& from, const ITile& to) const;
    void ClearPathfindCache();

private:
    PositionsContainer _positions;
    ObjectPositions _objectPositions;
    std::vector<std::vector<Link<TerrainEffect>>> _terrainEffects;  // by place
    std::vector<uint16_t> _floydDistances;                          // by place and place
    Link<const ITile> _cachedPathfindSource;
    Distances _cachedDistances;
};

}  // namespace BattleLogic
