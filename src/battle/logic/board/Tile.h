#pragma once
#include "base/enums.h"
#include "battle/logic/BattleObjects.h"
#include "battle/logic/damage/DamageTypes.h"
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

/// Clockwise.
enum class EdgeDirection { North, NorthEast, SouthEast, South, SouthWest, NorthWest };
ENUM_NAMES(EdgeDirection, North, NorthEast, SouthEast, South, SouthWest, NorthWest)

/// What abilities can be aimed at: tiles and whatever stands on them.
class ITargetable : public BattleObject {};

/// Something with an attack range.
class IRangeProvider {
public:
    virtual ~IRangeProvider() = default;
    virtual int Range() const = 0;
};

using Tiles = std::vector<Link<ITile>>;

/// The grid that all tiles of a board share.
class PositionsContainer {
public:
    PositionsContainer(int width, int height);

    int Width() const { return _width; }
    int Height() const { return _height; }
    int Count() const { return _width * _height; }
    bool Contains(int x, int y) const { return x >= 0 && y >= 0 && x < _width && y < _height; }
    /// None outside the grid.
    Link<ITile> At(int x, int y) const { return Contains(x, y) ? _positions[x * _height + y] : Link<ITile>(); }
    /// Special terrain is put in place of the plain tile that it wraps, before anybody asks for neighbours.
    void Set(int x, int y, ITile& tile);
    /// Column by column, each from row 0 up.
    const Tiles& All() const { return _positions; }

private:
    int _width;
    int _height;
    Tiles _positions;
};

/// What a tile is made of. Decorators share that of the tile inside, so two tiles with the same ground are one place.
struct TileGround {
    PositionsContainer& Positions;
    int X;
    int Y;
    int Place;  // column by column; the key of the board's tables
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
    int NeighborCount = -1;  // not asked yet
};

/// One hex of the board. What stands on it and which effects lie on it is kept by the board.
class ITile : public ITargetable {
public:
    int X() const { return _ground.X; }
    int Y() const { return _ground.Y; }
    /// A number of its own within the board, from 0.
    int Place() const { return _ground.Place; }
    bool IsSamePlace(const ITile& other) const { return &_ground == &other._ground; }
    virtual int Offset() const = 0;
    Link<TileItem> Item() const { return _ground.Item; }
    void SetItem(Link<TileItem> item) { _ground.Item = item; }

    /// A unit that enters must stop.
    virtual bool Hinders(const TileObject& unit) const = 0;
    /// Units may stand here.
    virtual bool Movable() const = 0;
    int Height() const { return _ground.Height; }
    /// Whether this tile admits a step to or from the other one.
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
    /// Whether an attack from here gets the downhill bonus.
    virtual bool HasAdvantageOver(const ITile& other) const = 0;

    /// The parts that the terrain adds to an attack from this tile. An attacker may be missing (fire).
    std::vector<DamagePart> DamageParts(Board& board, ITile& defenderTile, int damage, DamageType type,
                                        Link<BaseUnit> attacker);
    void ComputeDamageResult(DamageResult& result, Board& board, ITile& defenderTile, DamageType type,
                             Link<BaseUnit> attacker);

    PositionsContainer& Positions() const { return _ground.Positions; }
    /// North, north-west, north-east, south-west, south-east, south. Fixed at the first call.
    std::span<const Link<ITile>> Neighbors() const {
        if (_ground.NeighborCount < 0) FindNeighbors();
        return {_ground.Neighbors.data(), static_cast<size_t>(_ground.NeighborCount)};
    }
    // None beyond the edge.
    Link<ITile> North() const { return NextTile(0, 1); }
    Link<ITile> NorthWest() const { return NextTile(-1, 1); }
    Link<ITile> NorthEast() const { return NextTile(1, 1); }
    Link<ITile> South() const { return NextTile(0, -1); }
    Link<ITile> SouthWest() const { return NextTile(-1, 0); }
    Link<ITile> SouthEast() const { return NextTile(1, 0); }
    Link<ITile> TileAt(int x, int y) const { return _ground.Positions.At(x, y); }

    /// Something has just moved here: an item on the tile is collected.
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

/// Ordinary terrain.
class Tile : public ITile {
public:
    /// A plain tile.
    Tile(PositionsContainer& positions, int x, int y, int offset);
    Tile(PositionsContainer& positions, int x, int y, BattleLogic::TileType type, bool movable, bool hindering,
         int height, double defendingBonus, double heightBonus, int offset);

    /// For whoever builds the board; nobody changes terrain later.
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

/// Heals a unit on it when its side's turn begins.
class VillageTile final : public Tile {
public:
    VillageTile(PositionsContainer& positions, int x, int y, BattleLogic::TileType type, int height, int offset,
                DizaBattleState& state, double healPercentage, double heightBonus);

    HealEffect& VillageEffect() const { return *_villageEffect; }

private:
    Link<HealEffect> _villageEffect;
};

/// A tile seen differently: special terrain, or an ordinary tile under an effect.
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

/// Connected to its two ends only.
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

/// Connected to its entrance only; sees one tile farther and has the advantage over everything that is no tower.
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

/// Lies on a tile until a unit steps on it.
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
