#pragma once
#include "base/OrderedMap.h"
#include "base/vectors.h"
#include "model/map/PointOfInterestType.h"
#include <map>
#include <set>

namespace Diza {

/// Places the shires on the map; it needs only their order. The road winds over a field of hexagons in lanes, from the
/// north-west to the south. The wild land beside it belongs to a shire that it touches, and a strait separates two
/// continents.
class MapPlan {
public:
    /// What the plan needs to know of a shire.
    struct Place {
        std::string id;
        std::string province;
        std::string continent;
        std::string land;
        std::optional<PointOfInterestType> site;
    };

    /// Rows are counted southwards. Odd columns stand half a row further south.
    struct Cell {
        int column = 0;
        int row = 0;

        /// Side 0 is the north-east. The others follow counter-clockwise.
        Cell Neighbour(int side) const;
        friend auto operator<=>(const Cell&, const Cell&) = default;
    };

    static constexpr int Sea = -1;

    explicit MapPlan(std::vector<Place> places);

    const std::vector<Place>& Places() const { return _places; }
    /// The cell with the shire's token and its site.
    Cell HeartOf(int place) const { return _hearts.at(place); }
    /// Every cell of land, with the index of the shire that owns it.
    const std::map<Cell, int>& Land() const { return _owners; }
    int OwnerOf(Cell cell) const;
    bool IsHeart(Cell cell) const { return OwnerOf(cell) != Sea && HeartOf(OwnerOf(cell)) == cell; }
    /// Returns whether the road leaves the cell through this side.
    bool HasRoad(Cell cell, int side) const { return _roads.contains({cell, cell.Neighbour(side)}); }
    /// Returns a side of the shire's heart that faces open water, preferably a southern one.
    std::optional<int> ShoreOf(int place) const;

private:
    void LayRoad();
    void GrowWilderness();
    bool StaysWater(Cell cell, const Place& claimant) const;

    std::vector<Place> _places;
    std::vector<Cell> _hearts;
    std::map<Cell, int> _owners;
    std::set<std::pair<Cell, Cell>> _roads;
};

}  // namespace Diza
