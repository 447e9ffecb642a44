#include "features/worldmap/scenery/MapPlan.h"
#include "visuals/scenery/scatter.h"

namespace Diza {

namespace {

constexpr int LanePitch = 4;    // in rows: two of shires and two of wilderness
constexpr int StraitWidth = 4;  // in steps of the road

/// Returns the cell at a step of the road. The road zigzags along a lane, column by column, and crosses the wilderness
/// at the lane's end.
MapPlan::Cell StepOfRoad(int step, int columns) {
    const int stepsPerLane = 2 * columns + LanePitch - 2;
    const int lane = step / stepsPerLane, along = step % stepsPerLane;
    const int column = std::min(along / 2, columns - 1);
    const int row = along >= 2 * columns ? along - 2 * columns + 2 : (along + column) % 2;
    return {lane % 2 ? columns - 1 - column : column, lane * LanePitch + row};
}

bool LiesByTheSea(const MapPlan::Place& place) {
    using enum PointOfInterestType;
    return place.site == Harbour || place.site == WarHarbour || place.site == NorthHarbour || place.site == PVSE ||
           place.site == BrigandStronghold;
}

}  // namespace

MapPlan::Cell MapPlan::Cell::Neighbour(int side) const {
    const int north = row - 1 + (column & 1);  // the northern one of the two neighbours in a column beside this one
    const Cell around[] = {{column + 1, north},     {column, row - 1}, {column - 1, north},
                           {column - 1, north + 1}, {column, row + 1}, {column + 1, north + 1}};
    return around[side % 6];
}

MapPlan::MapPlan(std::vector<Place> places) : _places(std::move(places)) {
    LayRoad();
    GrowWilderness();
}

int MapPlan::OwnerOf(Cell cell) const {
    const auto found = _owners.find(cell);
    return found == _owners.end() ? Sea : found->second;
}

std::optional<int> MapPlan::ShoreOf(int place) const {
    for (const int side : {4, 3, 5, 2, 0, 1})
        if (OwnerOf(HeartOf(place).Neighbour(side)) == Sea) return side;
    return std::nullopt;
}

void MapPlan::LayRoad() {
    const int columns = static_cast<int>(1.25 * std::sqrt(_places.size())) | 1;  // odd: lanes end on the south side
    const Place* previous = nullptr;
    Cell last;
    int step = 0;
    for (const Place& place : _places) {
        Cell cell{last.column, -2};
        if (place.site == PointOfInterestType::PVSE) {  // an island off the northern coast
            while (OwnerOf(cell) != Sea) cell.row -= 2;
        } else {
            if (previous && previous->continent != place.continent) step += StraitWidth;
            cell = StepOfRoad(step++, columns);
            if (previous) _roads.insert({{last, cell}, {cell, last}});
            previous = &place;
            last = cell;
        }
        _owners[cell] = static_cast<int>(_hearts.size());
        _hearts.push_back(cell);
    }
}

bool MapPlan::StaysWater(Cell cell, const Place& claimant) const {
    for (int side = 0; side < 6; ++side) {
        const Cell beside = cell.Neighbour(side);
        if (OwnerOf(beside) == Sea) continue;
        const Place& place = _places[OwnerOf(beside)];
        if (place.continent != claimant.continent || (IsHeart(beside) && LiesByTheSea(place))) return true;
    }
    return false;
}

void MapPlan::GrowWilderness() {
    for (const float share : {0.92f, 0.22f})  // first a belt, then some headlands
        for (const auto& [cell, owner] : std::map(_owners))
            for (int side = 0; side < 6; ++side) {
                const Cell wild = cell.Neighbour(side);
                if (Scatter(wild.column, wild.row, static_cast<int>(share * 100)) < share &&
                    !StaysWater(wild, _places[owner]))
                    _owners.try_emplace(wild, owner);
            }
}

}  // namespace Diza
