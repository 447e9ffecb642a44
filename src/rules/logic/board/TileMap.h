#pragma once
#include "rules/logic/board/Tile.h"
#include <optional>

namespace BattleLogic {

/// Stores a value for some tiles of a board.
template <class T>
class TileMap {
public:
    /// Returns null for a tile without a value.
    const T* Find(const ITile& tile) const {
        const size_t place = tile.Place();
        return place < _values.size() && _values[place] ? &*_values[place] : nullptr;
    }
    void Set(const ITile& tile, T value) {
        if (_values.empty()) _values.resize(tile.Positions().Count());
        std::optional<T>& known = _values[tile.Place()];
        _count += !known;
        known = std::move(value);
    }
    int Count() const { return _count; }

private:
    std::vector<std::optional<T>> _values;
    int _count = 0;
};

/// For each tile that a search has reached, the tile from which it was reached first.
using Trail = TileMap<Link<ITile>>;
/// The number of steps from the start of a search.
using Distances = TileMap<int>;

}  // namespace BattleLogic
