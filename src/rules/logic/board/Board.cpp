#include "rules/logic/board/Board.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/MovableUnit.h"

namespace BattleLogic {

void ObjectPositions::Set(int place, TileObject& object) {
    Remove(place);
    if (_freed.empty()) {
        _slotOf[place] = static_cast<int>(_slots.size());
        _slots.push_back(&object);
    } else {
        _slotOf[place] = _freed.back();
        _freed.pop_back();
        _slots[_slotOf[place]] = &object;
    }
}

void ObjectPositions::Remove(int place) {
    const int slot = std::exchange(_slotOf[place], NoSlot);
    if (slot == NoSlot) return;
    _slots[slot] = {};
    _freed.push_back(slot);
}

std::vector<Link<TileObject>> ObjectPositions::All() const {
    std::vector<Link<TileObject>> objects;
    for (const Link<TileObject> object : _slots)
        if (object) objects.push_back(object);
    return objects;
}

namespace {

class PlainTiles final : public ITileFactory {
public:
    explicit PlainTiles(BattleObjects& objects) : _objects(objects) {}
    Link<ITile> GetTile(PositionsContainer& positions, int x, int y, int offset) override {
        return _objects.Make<Tile>(positions, x, y, offset);
    }

private:
    BattleObjects& _objects;
};

}  // namespace

Board::Board(BattleObjects& objects, int width, int height, int offset)
    : Board(objects, width, height, objects.Make<PlainTiles>(objects), offset) {}

Board::Board(BattleObjects& objects, int width, int height, ITileFactory& factory, int offset)
    : _positions(width, height), _objectPositions(_positions.Count()), _terrainEffects(_positions.Count()) {
    for (int x = 0; x < Width(); ++x) {
        for (int y = 0; y < Height(); ++y) {
            Link<ITile> tile = factory.GetTile(_positions, x, y, offset);
            if (!tile)  // a hole in the board, where no unit can stand
                tile = objects.Make<Tile>(_positions, x, y, TileType::Empty, false, false, 0, 0, 0, offset);
            _positions.Set(x, y, *tile);
        }
    }
}

ITile& Board::TileAt(int x, int y) const {
    const Link<ITile> tile = _positions.At(x, y);
    if (!tile) throw DizaGameModelException("Tile doesn't exist in the Board");
    return *tile;
}

void Board::SetTileObject(const ITile& tile, TileObject& object) {
    ClearPathfindCache();
    _objectPositions.Set(tile.Place(), object);
}

void Board::ClearTile(const ITile& tile) {
    ClearPathfindCache();
    _objectPositions.Remove(tile.Place());
}

void Board::AddEffectForTile(const ITile& tile, TerrainEffect& effect) {
    ClearPathfindCache();
    _terrainEffects[tile.Place()].push_back(&effect);
}

void Board::RemoveEffectForTile(const ITile& tile, TerrainEffect& effect) {
    ClearPathfindCache();
    auto& effects = _terrainEffects[tile.Place()];
    const auto found = std::find(effects.begin(), effects.end(), &effect);
    if (found != effects.end()) effects.erase(found);
}

namespace {
constexpr uint16_t Far = 0xFFFF;  // marks tiles in the table that aren't connected
}

int Board::FloydDistanceBetween(const ITile& from, const ITile& to) {
    if (_floydDistances.empty()) InitializeFloydDistances();
    const uint16_t distance = _floydDistances[static_cast<size_t>(from.Place()) * _positions.Count() + to.Place()];
    return distance == Far ? NotConnected : distance;
}

void Board::InitializeFloydDistances() {
    const size_t count = _positions.Count();
    if (count >= Far) throw DizaGameModelException("The board is too large");

    std::vector<std::array<uint16_t, 6>> ways(count, {Far, Far, Far, Far, Far, Far});
    for (const Link<ITile> tile : Tiles()) {
        size_t way = 0;
        for (const Link<ITile> next : tile->Neighbors())
            if (TileHelpers::AreSymetricallyConnected(*tile, *next))
                ways[tile->Place()][way++] = static_cast<uint16_t>(next->Place());
    }

    // Search from each tile. All steps have the same cost.
    _floydDistances.assign(count * count, Far);
    std::vector<uint16_t> reached(count);
    for (size_t start = 0; start < count; ++start) {
        uint16_t* const distances = &_floydDistances[start * count];
        distances[start] = 0;
        reached[0] = static_cast<uint16_t>(start);
        size_t end = 1;
        for (size_t at = 0; at < end; ++at) {
            const uint16_t from = reached[at];
            for (const uint16_t to : ways[from]) {
                if (to == Far) break;
                if (distances[to] == Far) {
                    distances[to] = static_cast<uint16_t>(distances[from] + 1);
                    reached[end++] = to;
                }
            }
        }
    }
}

void Board::PrecacheSingleSourcePathfindDistances(ITile& source, MovableUnit& unit) {
    _cachedPathfindSource = &source;
    _cachedDistances = {};
    MovementBFSIgnoringCurrentTile(unit).Start(source, unit.MovementRange(), *this, nullptr, &_cachedDistances);
}

int Board::GetCachedPathfindDistance(const ITile& from, const ITile& to) const {
    if (!_cachedPathfindSource || !_cachedPathfindSource->IsSamePlace(from)) return -1;
    const int* distance = _cachedDistances.Find(to);
    return distance ? *distance : 0;
}

void Board::ClearPathfindCache() {
    _cachedPathfindSource = {};
    _cachedDistances = {};
}

}  // namespace BattleLogic
