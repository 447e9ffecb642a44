#pragma once
#include "rules/definitions/IBattleDefinition.h"

namespace Diza {

/// A rectangle of cells. Both ends are inclusive.
struct Area2D {
    int StartX = 0;
    int EndX = 0;
    int StartZ = 0;
    int EndZ = 0;
};

/// A cell of a map file.
struct GridTileData {
    std::string Name;
    int MapData = 1;
    int Appearance = 0;
    int Rotation = 0;  // in steps of 60 degrees
    int Height = 0;
    uint32_t RockwallBitMask = 0xFFFFFFFF;
    int ConnectionBitmask = 0;
    BattleLogic::TileTypes Type = BattleLogic::TileTypes::Default;

    void CopyFrom(const GridTileData& other) { *this = other; }
};

enum class InsertionDirection { Top, Bottom, Left, Right };

/// The indexes of the cells of one row or column in TileData.
struct Table2DModification {
    int StartIndex = 0;
    int Amount = 0;
    int Offset = 0;  // distance between two indexes
    bool ChangedHeight = false;
    int CopyFromOffset = 0;  // offset to the neighbour from which a new cell can be copied
    bool ChangePlayableAreaStart = false;

    bool Includes(int index) const;
};

/// A battle map in the form in which its author edits it.
class TileDataGrid {
public:
    int GetIndex(int x, int z) const { return z + x * Height; }
    GridTileData& GetTileAt(int x, int z) { return At(TileData, GetIndex(x, z)); }
    bool IsTilePlayable(int x, int z) const { return IsTilePlayableExtended(x, z, 0); }
    bool IsTilePlayableExtended(int x, int z, int extend) const;

    // The playable area stays on the same cells and keeps its size.
    void AddColumRowToPlayableMap(InsertionDirection direction, bool usePreviousTile);
    void RemoveColumRowInPlayableMap(InsertionDirection direction);

    Table2DModification GetModificationForDirection(InsertionDirection direction, bool deletion) const;
    void ModifySize(bool height, int amount) { (height ? Height : Width) += amount; }
    void ModifyPlayableAreaStart(bool height, int amount);
    void ModifyPlayableAreaSize(bool heightChange, int amount) {
        (heightChange ? PlayableArea.EndZ : PlayableArea.EndX) += amount;
    }

    Area2D PlayableArea;
    int Width = 0;
    int Height = 0;
    int Padding = 0;
    std::vector<GridTileData> TileData;  // by column
};

}  // namespace Diza
