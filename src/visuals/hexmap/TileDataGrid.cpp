#include "visuals/hexmap/TileDataGrid.h"

namespace Diza {

bool Table2DModification::Includes(int index) const {
    const int beyond = index - StartIndex;
    return beyond >= 0 && Remainder(beyond, Offset) == 0 && Divide(beyond, Offset) < Amount;
}

bool TileDataGrid::IsTilePlayableExtended(int x, int z, int extend) const {
    const Area2D& area = PlayableArea;
    return area.StartX - extend <= x && x <= area.EndX + extend && area.StartZ - extend <= z && z <= area.EndZ + extend;
}

Table2DModification TileDataGrid::GetModificationForDirection(InsertionDirection direction, bool deletion) const {
    const int less = deletion ? 1 : 0;
    const Table2DModification rows[] = {
        {Height - less, Width, Height + 1 - less, true, -1, false},   // top
        {0, Width, Height + 1 - less, true, 1, true},                 // bottom
        {0, Height, 1, false, Height, true},                          // left
        {(Width - less) * Height, Height, 1, false, -Height, false},  // right
    };
    return At(rows, static_cast<int>(direction));
}

void TileDataGrid::ModifyPlayableAreaStart(bool height, int amount) {
    (height ? PlayableArea.StartZ : PlayableArea.StartX) += amount;
    ModifyPlayableAreaSize(height, amount);
}

void TileDataGrid::AddColumRowToPlayableMap(InsertionDirection direction, bool usePreviousTile) {
    const Table2DModification change = GetModificationForDirection(direction, false);
    std::vector<GridTileData> cells;
    for (int index = 0, old = 0; index < Width * Height + change.Amount; ++index)
        cells.push_back(change.Includes(index) ? GridTileData() : At(TileData, old++));
    for (int index = 0; usePreviousTile && index < std::ssize(cells); ++index)
        if (change.Includes(index)) At(cells, index).CopyFrom(At(cells, index + change.CopyFromOffset));

    TileData = std::move(cells);
    ModifySize(change.ChangedHeight, 1);
    if (change.ChangePlayableAreaStart) ModifyPlayableAreaStart(change.ChangedHeight, 1);
}

void TileDataGrid::RemoveColumRowInPlayableMap(InsertionDirection direction) {
    const Table2DModification change = GetModificationForDirection(direction, true);
    std::vector<GridTileData> cells;
    for (int index = 0; index < std::ssize(TileData); ++index)
        if (!change.Includes(index)) cells.push_back(At(TileData, index));

    TileData = std::move(cells);
    ModifySize(change.ChangedHeight, -1);
    if (change.ChangePlayableAreaStart) ModifyPlayableAreaStart(change.ChangedHeight, -1);
}

}  // namespace Diza
