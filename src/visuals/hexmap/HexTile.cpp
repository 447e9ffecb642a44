/*
 * Stores the tiles of a hexagonal map by column and computes neighbours, wall edges and world
 * positions for them. A tile reaches its neighbours through the shared HexGrid, so the neighbour
 * methods need InitializeHexTileData first. That method also fills the values from which
 * SetTranslation places the mesh, and SetPropTranslation then copies the mesh's placement to the
 * props. The wall mask depends on the heights of the neighbours, so they must be initialized as
 * well.
 */
#include "visuals/hexmap/HexTile.h"
#include "base/text.h"
#include "visuals/motion.h"

namespace Diza {

void TileObjectGrid::InitializeWithSize(int width, int height) {
    Tiles.assign(static_cast<size_t>(width), std::vector<Ref<engine::SceneObject>>(static_cast<size_t>(height)));
}

HexTile* TileObjectGrid::GetHexTileAt(int x, int z) const {
    // Tiles[0] is read only after x has passed its test, which proves that there is at least one
    // column.
    if (x < 0 || z < 0 || x >= std::ssize(Tiles) || z >= std::ssize(Tiles[0])) return nullptr;
    const engine::SceneObject* tile = GetTileObjectAt(x, z);
    return tile ? tile->Get<HexTile>() : nullptr;
}

void TileObjectGrid::ForEachTile(const std::function<void(HexTile&)>& action) const {
    for (const auto& column : Tiles)
        for (const Ref<engine::SceneObject>& tile : column)
            if (tile) action(*Ref(tile->Get<HexTile>()));
}

IntVector2 HexTile::GetOffsetForDirection(int direction, bool isEvenColumn) {
    // Entries follow the direction numbers. Because odd columns are shifted by half a tile, the
    // diagonal steps depend on parity: direction 1 leads from column 2, row 3 to (3, 3), but from
    // column 3, row 3 to (4, 4).
    constexpr IntVector2 Even[] = {{0, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}};
    constexpr IntVector2 Odd[] = {{0, 1}, {1, 1}, {1, 0}, {0, -1}, {-1, 0}, {-1, 1}};
    // An invalid direction gives a zero step, which makes the tile its own neighbour.
    if (direction < 0 || direction > 5) return {};
    return (isEvenColumn ? Even : Odd)[direction];
}

IntVector2 HexTile::GetNeightbourIndexForDirection(int rowIndex, int colIndex, int direction, bool isEven) {
    const IntVector2 step = GetOffsetForDirection(direction, isEven);
    return {colIndex + step.X, rowIndex + step.Y};
}

IntVector2 HexTile::NeighbourCell(int direction) const {
    // Parity comes from ColumnIndex, which also decides the half-tile shift in SetTranslation,
    // while the cell itself is counted from Column and Row.
    return GetNeightbourIndexForDirection(Row, Column, direction, ColumnIndex % 2 == 0);
}

HexTile* HexTile::GetEdgeNeighbour(int direction) const {
    const IntVector2 cell = NeighbourCell(direction);
    return HexGrid->TileObjects.GetHexTileAt(cell.X, cell.Y);
}

GridTileData& HexTile::GetEdgeNeighbourData(int direction) const {
    const IntVector2 cell = NeighbourCell(direction);
    return HexGrid->Data->GetTileAt(cell.X, cell.Y);
}

std::vector<HexTile*> HexTile::GetAllEdgeNeightbours() const {
    std::vector<HexTile*> neighbours;
    for (int direction = 0; direction < 6; ++direction)
        if (HexTile* neighbour = GetEdgeNeighbour(direction)) neighbours.push_back(neighbour);
    return neighbours;
}

bool HexTile::BridgesTowards(int direction) const {
    // A bridge opens towards two opposite edges. With yRotation 4 these are (4 + 1) % 6 = 5 and (4
    // + 4) % 6 = 2.
    return Contains(TileName, "Bridge") && (direction == (yRotation + 1) % 6 || direction == (yRotation + 4) % 6);
}

uint32_t HexTile::GetRockWallBitMask(int minHeightOffset, int maxHeightOffset) const {
    uint32_t mask = 0;
    for (int direction = 0; direction < 6; ++direction) {
        const HexTile* neighbour = GetEdgeNeighbour(direction);
        if (!neighbour || (IsWater && neighbour->IsWater)) continue;
        // The neighbour sees this edge as direction + 3, but it can be asked with the same number
        // because a bridge covers both opposite edges.
        if (BridgesTowards(direction) || neighbour->BridgesTowards(direction)) continue;
        const int drop = FinalHeight() - neighbour->FinalHeight();
        // The drop is positive where this tile is higher. Direction 2 sets 32 >> 2 = 8.
        if (minHeightOffset <= drop && drop <= maxHeightOffset) mask |= 32u >> direction;
    }
    return mask;
}

void HexTile::InitializeHexTileData(Ptr<::Diza::HexGrid> hexGrid, Ref<engine::SceneObject> tile,
                                    const ObjectDefinition& tileData, int tileRotation, int tileHeight,
                                    uint32_t rockwallBitMask, int row, int column, int rowIndex, int colIndex) {
    // Checked before the first assignment, so a throw leaves the tile as it was.
    if (!tileData.WorldMergeHeightOffset || !tileData.OffsetPlayCollision)
        throw GameError("the tile " + tileData.Name() + " lacks WorldMergeHeightOffset or OffsetPlayCollision");
    TileName = tileData.Name();
    Mesh = std::move(tile);
    WorldMergeHeightOffset = *tileData.WorldMergeHeightOffset;
    OffsetPlayCollision = *tileData.OffsetPlayCollision;
    UseHeightModForOffsetPlayCol = tileData.UseHeightModForOffsetPlayCol.value_or(false);
    IsWater = tileData.Water.value_or(false);
    IsWalkable = tileData.Walkable.value_or(false);
    yRotation = tileRotation;
    TileHeight = tileHeight;
    RockwallBitMask = rockwallBitMask;
    Column = column;
    Row = row;
    ColumnIndex = colIndex;
    RowIndex = rowIndex;
    BevelOffset = -0.035f;
    GameHeightModulator = 0.2f;
    HexGrid = std::move(hexGrid);
}

void HexTile::SetTranslation() {
    // Neighbouring columns overlap by a quarter of the width. With Width 2 and Depth 1.8, column 3
    // and row 1 give x = 0.75 * 2 * 3 = 4.5 and z = 1.8 + 0.9 = 2.7.
    xPos = 0.75f * Width * static_cast<float>(ColumnIndex);
    yPos = GameHeightModulator * static_cast<float>(FinalHeight()) + (IsWater ? BevelOffset : 0);
    zPos = Depth * static_cast<float>(RowIndex) + (ColumnIndex % 2 ? Depth / 2 : 0);
    Mesh->Transform().SetPosition({xPos, yPos, zPos});
    Mesh->Transform().SetEulerAngles({0, static_cast<float>(yRotation * 60), 0});
}

void HexTile::SetPropTranslation() {
    const auto place = [this](const Ref<engine::SceneObject>& object) {
        if (!object) return;
        // Reads the mesh's current placement, so SetTranslation must have run before; a later move
        // of the mesh needs another call.
        object->Transform().SetPosition(PositionOf(Mesh));
        object->Transform().SetRotation(Mesh->Transform().Rotation());
    };
    if (PropSetup) {
        place(PropSetup->DefaultPropGroup);
        std::ranges::for_each(PropSetup->ExchangedPropGroups, place);
    }
    place(PlayableTile);
}

void HexTile::ResetPieces(CornerPieces& pieces) {
    // exchange empties the member first, so the tile no longer holds pieces whose objects are
    // being destroyed.
    for (const Ptr<CurtainWallPlacement>& piece : std::exchange(pieces, {}))
        if (piece && piece->PlacedObject) piece->PlacedObject->Destroy();
}

void HexTile::ResetRockWall() {
    if (RockWallObject) RockWallObject->Destroy();
}

}  // namespace Diza
