#pragma once
#include "base/enums.h"
#include "rules/logic/BattleObjects.h"
#include "rules/logic/damage/DamageTypes.h"
#include <span>

namespace BattleLogic {

class BaseUnit;
class Board;
class DamagePart;
class DamageResult;
class DizaBattleState;
class GameStateEventDispatcher;
class HealEffect;
class ITile;
class TerrainEffect;
class TileItem;
class TileObject;

enum class TileType { Empty, Plain, Forest, Village, Swamp, Tower, Bridge };
ENUM_NAMES(TileType, Empty, Plain, Forest, Village, Swamp, Tower, Bridge)

/// The directions in clockwise order.
enum class EdgeDirection { North, NorthEast, SouthEast, South, SouthWest, NorthWest };
ENUM_NAMES(EdgeDirection, North, NorthEast, SouthEast, South, SouthWest, NorthWest)

/// Everything at which an ability can be aimed: tiles and the objects on them.
class ITargetable : public BattleObject {};

/// An object with an attack range.
class IRangeProvider {
public:
    virtual ~IRangeProvider() = default;
    virtual int Range() const = 0;
};

using Tiles = std::vector<Link<ITile>>;

/// The grid of tiles that all tiles of a board share.
class PositionsContainer {
public:
    PositionsContainer(int width, int height);

    int Width() const { return _width; }
    int Height() const { return _height; }
    int Count() const { return _width * _height; }
    bool Contains(int x, int y) const { return x >= 0 && y >= 0 && x < _width && y < _height; }
    /// Returns null outside the grid.
    Link<ITile> At(int x, int y) const { return Contains(x, y) ? _positions[x * _height + y] : Link<ITile>(); }
    /// Replaces a plain tile by the special terrain that decorates it. Must be called before any tile looks up its
    /// neighbours.
    void Set(int x, int y, ITile& tile);
    /// Returns the tiles column by column, each column from row 0 upwards.
    const Tiles& All() const { return _positions; }

private:
    int _width;
    int _height;
    Tiles _positions;
};

/// The properties of a tile. A decorator shares them with its inner tile, so two tiles with the same ground are the
/// same place.
struct TileGround {
    PositionsContainer& Positions;
    int X;
    int Y;
    int Place;  // index in column order; the key of the board's tables
    int Offset;
    BattleLogic::TileType TileType = BattleLogic::TileType::Plain;
    bool Movable = true;
    bool Hindering = false;
    int Height = 0;
    double DefendingBonus = 0;
    double HeightBonus = 0.3;
    double SwampBonus = 0;
    Link<TileItem> Item;
    std::array<Link<ITile>, 6> Neighbors{};
    int NeighborCount = -1;  // -1 until the neighbours are requested
};

/// One hex of the board. The board stores the object and the effects on it.
class ITile : public ITargetable {
public:
    int X() const { return _ground.X; }
    int Y() const { return _ground.Y; }
    /// Returns the index of the tile within the board.
    int Place() const { return _ground.Place; }
    bool IsSamePlace(const ITile& other) const { return &_ground == &other._ground; }
    virtual int Offset() const = 0;
    Link<TileItem> Item() const { return _ground.Item; }
    void SetItem(Link<TileItem> item) { _ground.Item = item; }

    /// Returns true if the unit must stop when it enters this tile.
    virtual bool Hinders(const TileObject& unit) const = 0;
    /// Returns true if units can stand on this tile.
    virtual bool Movable() const = 0;
    int Height() const { return _ground.Height; }
    /// Returns true if this tile allows steps to and from the other one.
    virtual bool IsConnected(const ITile& other) const = 0;
    virtual BattleLogic::TileType TileType() const = 0;

    const std::vector<Link<TerrainEffect>>& TerrainEffects(const Board& board) const;
    void AddTerrainEffect(Board& board, TerrainEffect& effect);
    void RemoveTerrainEffect(Board& board, TerrainEffect& effect);
    Link<TileObject> GetContent(const Board& board) const;
    void SetContent(Board& board, TileObject& object);
    void ClearContent(Board& board);

    double DefendingBonus() const { return _ground.DefendingBonus; }
    double HeightBonus() const { return _ground.HeightBonus; }
    double SwampBonus() const { return _ground.SwampBonus; }
    virtual int RangeFor(const IRangeProvider& unit) const = 0;
    /// Returns true if attacks from this tile on the other one get the downhill bonus.
    virtual bool HasAdvantageOver(const ITile& other) const = 0;

    /// Returns the damage parts that the terrain adds to an attack from this tile. The attacker may be null, for
    /// example for fire.
    std::vector<DamagePart> DamageParts(Board& board, ITile& defenderTile, int damage, DamageType type,
                                        Link<BaseUnit> attacker);
    void ComputeDamageResult(DamageResult& result, Board& board, ITile& defenderTile, DamageType type,
                             Link<BaseUnit> attacker);

    PositionsContainer& Positions() const { return _ground.Positions; }
    /// Returns the neighbours in this order: north, north-west, north-east, south-west, south-east, south. They are
    /// determined at the first call.
    std::span<const Link<ITile>> Neighbors() const {
        if (_ground.NeighborCount < 0) FindNeighbors();
        return {_ground.Neighbors.data(), static_cast<size_t>(_ground.NeighborCount)};
    }
    // These functions return null at the edge of the board.
    Link<ITile> North() const { return NextTile(0, 1); }
    Link<ITile> NorthWest() const { return NextTile(-1, 1); }
    Link<ITile> NorthEast() const { return NextTile(1, 1); }
    Link<ITile> South() const { return NextTile(0, -1); }
    Link<ITile> SouthWest() const { return NextTile(-1, 0); }
    Link<ITile> SouthEast() const { return NextTile(1, 0); }
    Link<ITile> TileAt(int x, int y) const { return _ground.Positions.At(x, y); }

    /// Must be called when an object has moved here. It collects the item on the tile.
    void OnObjectPlaced(TileObject& object);

    virtual std::string ToString() const = 0;

protected:
    explicit ITile(TileGround& ground) : _ground(ground) {}
    virtual bool GivesSwampPart(const ITile& defenderTile) const = 0;

    static TileGround& GroundOf(const ITile& tile) { return tile._ground; }

private:
    Link<ITile> NextTile(int dx, int dy) const;
    void FindNeighbors() const;
    template <class Take>
    void TerrainParts(Board& board, ITile& defenderTile, int damage, DamageType type, Link<BaseUnit> attacker,
                      Take take);

    TileGround& _ground;
};

/// A tile with ordinary terrain.
class Tile : public ITile {
public:
    /// Creates a plain tile.
    Tile(PositionsContainer& positions, int x, int y, int offset);
    Tile(PositionsContainer& positions, int x, int y, BattleLogic::TileType type, bool movable, bool hindering,
         int height, double defendingBonus, double heightBonus, int offset);

    /// For code that builds a board. The terrain must not change during the battle.
    TileGround& Terrain() { return _own; }

    int Offset() const override { return _own.Offset; }
    bool Hinders(const TileObject&) const override { return _own.Hindering; }
    bool Movable() const override { return _own.Movable; }
    bool IsConnected(const ITile&) const override { return true; }
    BattleLogic::TileType TileType() const override { return _own.TileType; }
    int RangeFor(const IRangeProvider& unit) const override { return unit.Range(); }
    bool HasAdvantageOver(const ITile& other) const override { return other.Height() < _own.Height; }
    std::string ToString() const override;

protected:
    bool GivesSwampPart(const ITile& defenderTile) const override { return defenderTile.SwampBonus() != 0; }

private:
    TileGround _own;
};

/// A tile that heals the unit on it when its side's turn begins.
class VillageTile final : public Tile {
public:
    VillageTile(PositionsContainer& positions, int x, int y, BattleLogic::TileType type, int height, int offset,
                DizaBattleState& state, double healPercentage, double heightBonus);

    HealEffect& VillageEffect() const { return *_villageEffect; }

private:
    Link<HealEffect> _villageEffect;
};

/// Changes the properties of another tile, for special terrain or for an effect.
class TileDecorator : public ITile {
public:
    explicit TileDecorator(ITile& tile, int offset = 0) : ITile(GroundOf(tile)), innerTile(tile), _offset(offset) {}

    int Offset() const override { return _offset; }
    bool Hinders(const TileObject& unit) const override { return innerTile.Hinders(unit); }
    bool Movable() const override { return innerTile.Movable(); }
    bool IsConnected(const ITile& other) const override { return innerTile.IsConnected(other); }
    BattleLogic::TileType TileType() const override { return innerTile.TileType(); }
    int RangeFor(const IRangeProvider& unit) const override { return innerTile.RangeFor(unit); }
    bool HasAdvantageOver(const ITile& other) const override { return innerTile.HasAdvantageOver(other); }
    std::string ToString() const override;

protected:
    bool GivesSwampPart(const ITile& defenderTile) const override {
        return defenderTile.TileType() == BattleLogic::TileType::Swamp;
    }

    ITile& innerTile;

private:
    int _offset;
};

/// A bridge, which is connected only to its two ends.
class BridgeTile final : public TileDecorator {
public:
    using TileDecorator::TileDecorator;
    BridgeTile(ITile& tile, Link<ITile> start, Link<ITile> end, int offset = 0);

    void SetConnections(Link<ITile> start, Link<ITile> end);

    bool IsConnected(const ITile& other) const override;
    BattleLogic::TileType TileType() const override { return BattleLogic::TileType::Bridge; }

private:
    Link<ITile> _start;
    Link<ITile> _end;
};

/// A tower, which is connected only to its entrance. It increases the range by one tile, and has the height advantage
/// over every tile except towers.
class TowerTile final : public TileDecorator {
public:
    using TileDecorator::TileDecorator;
    TowerTile(ITile& tile, Link<ITile> entrance, int offset = 0);

    void SetConnection(Link<ITile> entrance) { _entrance = entrance; }

    bool IsConnected(const ITile& other) const override;
    BattleLogic::TileType TileType() const override { return BattleLogic::TileType::Tower; }
    int RangeFor(const IRangeProvider& unit) const override { return innerTile.RangeFor(unit) + 1; }
    bool HasAdvantageOver(const ITile& other) const override;

private:
    Link<ITile> _entrance;
};

/// An item that lies on a tile until a unit steps there.
class TileItem final : public BattleObject {
public:
    TileItem(std::string id, Link<GameStateEventDispatcher> dispatcher)
        : _itemId(std::move(id)), _eventDispatcher(dispatcher) {}

    const std::string& ItemId() const { return _itemId; }
    Link<GameStateEventDispatcher> EventDispatcher() const { return _eventDispatcher; }
    void SetEventDispatcher(Link<GameStateEventDispatcher> dispatcher) { _eventDispatcher = dispatcher; }
    void ExecuteFor(TileObject& unit);

private:
    std::string _itemId;
    Link<GameStateEventDispatcher> _eventDispatcher;
};

}  // namespace BattleLogic
