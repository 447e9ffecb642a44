#include "battle/ui/board/Battle3DUI.h"
#include "battle/runner/BattleRunner.h"
#include "battle/view/board/BoardView.h"
#include "battle/view/board/TileView.h"
#include "rules/logic/board/TileHelpers.h"
#include "visuals/lines/ILineRenderer.h"

namespace Diza {

void Battle3DUI::UnselectUnit() {
    HideAllOverlays();
    HideAllOutlines();
}

void Battle3DUI::DisplayOutline(OutlineType type, const BattleLogic::Tiles& tilesSurroundedByOutline) {
    std::vector<std::vector<Vec3>> lines;
    for (const BattleLogic::Tiles& area : GroupTilesToAreas(tilesSurroundedByOutline)) {
        std::vector<Vec3>& line = lines.emplace_back();
        for (const Corner& corner : CalculateOutlineForArea(area))
            if (const TileView* view = _tileDelegate.GetTileView(*corner.Tile)) line.push_back(PlaceOf(corner, *view));
    }
    _lineRenderer.ShowOutline(type, lines);
}

/// The corner's place on the highest of its tiles, since that would hide a lower line.
Vec3 Battle3DUI::PlaceOf(const Corner& corner, const TileView& tile) const {
    using BattleLogic::TileHelpers;
    Vec3 place = corner.IsClockwise ? tile.AbsoluteCornerPositionOfEdgeClockwise(corner.Edge)
                                    : tile.AbsoluteCornerPositionOfEdgeCounterClockwise(corner.Edge);
    const auto next =
        corner.IsClockwise ? TileHelpers::Clockwise(corner.Edge) : TileHelpers::CounterClockwise(corner.Edge);
    for (const BattleLogic::EdgeDirection side : {corner.Edge, next}) {
        const Link<BattleLogic::ITile> neighbour = TileHelpers::NeighbourInDirection(*corner.Tile, side);
        const TileView* view = neighbour ? _tileDelegate.GetTileView(*neighbour) : nullptr;
        if (view && neighbour->TileType() != BattleLogic::TileType::Tower)
            place.y = std::max(place.y, view->Position().y);
    }
    return place;
}

void Battle3DUI::HideOutline(OutlineType type) { _lineRenderer.HideOutline(type); }

void Battle3DUI::HideAllOutlines() {
    for (const OutlineType type : {OutlineType::Friend, OutlineType::Enemy, OutlineType::AreaOfEffect})
        HideOutline(type);
}

void Battle3DUI::ShowOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) {
    for (const auto& tile : tiles)
        if (TileView* view = _tileDelegate.GetTileView(*tile)) view->ActivateOverlay(overlayType, true);
}

void Battle3DUI::HideOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) {
    for (const auto& tile : tiles)
        if (TileView* view = _tileDelegate.GetTileView(*tile)) view->ActivateOverlay(overlayType, false);
}

void Battle3DUI::DisableAllOverlaysOfType(TileViewOverlay type) { HideOverlays(_runner.GetTiles(), type); }

void Battle3DUI::HideAllOverlays() {
    for (const auto& tile : _runner.GetTiles())
        if (TileView* view = _tileDelegate.GetTileView(*tile)) view->DeactivateOverlays();
}

std::vector<BattleLogic::Tiles> Battle3DUI::GroupTilesToAreas(BattleLogic::Tiles ungroupedTiles) {
    std::vector<BattleLogic::Tiles> areas;
    while (!ungroupedTiles.empty()) {
        BattleLogic::Tiles& area = areas.emplace_back(1, ungroupedTiles.front());
        std::erase(ungroupedTiles, area.front());
        for (size_t i = 0; i < area.size(); ++i)
            for (const auto& neighbour : BattleLogic::TileHelpers::NeighborsFromList(*area[i], ungroupedTiles))
                if (std::erase(ungroupedTiles, neighbour) > 0) area.push_back(neighbour);
    }
    return areas;
}

std::vector<Battle3DUI::Corner> Battle3DUI::CalculateOutlineForArea(const BattleLogic::Tiles& tiles) {
    using BattleLogic::EdgeDirection, BattleLogic::TileHelpers;
    if (tiles.empty()) return {};
    const auto isInside = [&](Link<BattleLogic::ITile> tile) {
        return tile && std::ranges::find(tiles, tile) != tiles.end();
    };

    // The north edge of the northernmost tile in a column is always part of the outer border.
    Link<BattleLogic::ITile> start = tiles.front();
    for (const auto& tile : TileHelpers::NorthTiles(*tiles.front()))
        if (isInside(tile)) start = tile;

    std::vector<Corner> corners;
    Link<BattleLogic::ITile> tile = start;
    EdgeDirection direction = EdgeDirection::North;
    do {
        corners.push_back({tile, direction});
        direction = TileHelpers::Clockwise(direction);
        const Link<BattleLogic::ITile> next = TileHelpers::NeighbourInDirection(*tile, direction);
        if (!isInside(next)) continue;
        direction = TileHelpers::Clockwise(TileHelpers::Opposite(direction));
        if (next->Height() != tile->Height()) corners.push_back({next, direction, false});
        tile = next;
    } while (tile != start || direction != EdgeDirection::North);
    corners.push_back({start, EdgeDirection::North});
    return corners;
}

}  // namespace Diza
