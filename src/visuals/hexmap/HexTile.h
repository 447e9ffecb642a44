#pragma once
#include "engine/drawing/text/TextMesh.h"
#include "foundation/geometry/geometry.h"
#include "visuals/hexmap/HexTileDefinitionNew.h"
#include "visuals/hexmap/TileDataGrid.h"
#include "visuals/hexmap/mapMarkers.h"

namespace Diza {

class HexTile;

/// The tile objects of a map by column. All methods except GetHexTileAt throw for a position outside the grid.
class TileObjectGrid {
public:
    void InitializeWithSize(int width, int height);
    void SetTileAt(int x, int z, Ref<engine::SceneObject> tile) { At(At(Tiles, x), z) = std::move(tile); }
    engine::SceneObject* GetTileObjectAt(int x, int z) const { return At(At(Tiles, x), z).Get(); }
    /// Returns null outside the grid and for an empty cell.
    HexTile* GetHexTileAt(int x, int z) const;
    void ForEachTile(const std::function<void(HexTile&)>& action) const;

    std::vector<std::vector<Ref<engine::SceneObject>>> Tiles;
};

struct HexGrid {
    TileObjectGrid TileObjects;
    Ptr<TileDataGrid> Data;
};

/// A piece of wall or shoreline at one edge of a tile.
struct CurtainWallPlacement {
    Ptr<ObjectDefinition> Mesh;
    bool IsFlipped = false;
    bool IsMiddle = false;
    float Rotation = 0;
    Ref<engine::SceneObject> PlacedObject;
};

/// One tile of a battle map. Columns run along +x, and odd columns are shifted by half a tile along +z. Directions are
/// numbered clockwise from north (0) to north-west (5).
class HexTile final : public engine::Component {
public:
    using Objects = std::vector<Ref<engine::SceneObject>>;
    using CornerPieces = std::array<Ptr<CurtainWallPlacement>, 6>;

    static int ValidRotationIndex(int index) { return (index + 6) % 6; }
    /// Returns the offset to a neighbour in columns (X) and rows (Y).
    static IntVector2 GetOffsetForDirection(int direction, bool isEvenColumn);
    static IntVector2 GetNeightbourIndexForDirection(int rowIndex, int colIndex, int direction, bool isEven);

    /// Returns null if there is no neighbour.
    HexTile* GetEdgeNeighbour(int direction) const;
    GridTileData& GetEdgeNeighbourData(int direction) const;
    std::vector<HexTile*> GetAllEdgeNeightbours() const;
    /// Has a bit for each edge where the tile is higher than its neighbour by a number of steps within these limits. 32
    /// is north, 1 is north-west.
    uint32_t GetRockWallBitMask(int minHeightOffset, int maxHeightOffset) const;

    int FinalHeight() const { return TileHeight - Truncate(WorldMergeHeightOffset); }
    float WalkableAreaHeightOffset() const { return WorldMergeHeightOffset * GameHeightModulator; }

    // These build a tile, and must be called in this order.
    /// Throws without changing anything if the definition lacks a name or one of its two offsets.
    void InitializeHexTileData(Ptr<::Diza::HexGrid> hexGrid, Ref<engine::SceneObject> tile,
                               const ObjectDefinition& tileData, int tileRotation, int tileHeight,
                               uint32_t rockwallBitMask, int row, int column, int rowIndex, int colIndex);
    void SetTranslation();
    void SetPropTranslation();

    void ResetWallCornerPieces() { ResetPieces(WallCornerPieces); }
    void ResetShorelinePieces() { ResetPieces(ShoreLineCornerPieces); }
    void ResetRockWall();

    int Id = 0;
    std::string TileName;  // name of the tile's definition
    std::string VisualID;
    Objects Attach;
    Objects MergeAttach;
    Objects WorldMerge;
    Ref<PropTileSetup> PropSetup;
    Objects Overlay;
    Ref<engine::TextMesh> SpawnLabel;
    Ref<engine::SceneObject> Collision;
    Ref<engine::SceneObject> PlayableTile;
    Ref<engine::SceneObject> Mesh;
    bool IsPlayable = false;
    float WorldMergeHeightOffset = 0;
    float OffsetPlayCollision = 0;
    float Width = 0;  // along x
    float Depth = 0;  // along z
    bool IsWalkable = false;
    bool UseHeightModForOffsetPlayCol = false;
    bool IsWater = false;
    int Column = 0;  // index in the grid
    int Row = 0;
    int ColumnIndex = 0;  // position in the world, counted in tiles
    int RowIndex = 0;
    int TileHeight = 0;
    float Scale = 0;
    float GameHeightModulator = 0.2f;  // height of one step
    float BevelOffset = -0.035f;       // vertical offset of water
    float xPos = 0;
    float yPos = 0;
    float zPos = 0;
    int yRotation = 0;  // in steps of 60 degrees
    Ptr<::Diza::HexGrid> HexGrid;
    CornerPieces WallCornerPieces;
    CornerPieces ShoreLineCornerPieces;
    Ref<engine::SceneObject> RockWallObject;
    uint32_t RockwallBitMask = 0;
    Objects Particles;

    FIELDS(Id, (TileName, "Name"), VisualID, Attach, MergeAttach, WorldMerge, PropSetup, Overlay, SpawnLabel, Collision,
           PlayableTile, Mesh, IsPlayable, WorldMergeHeightOffset, OffsetPlayCollision, Width, Depth, IsWalkable,
           UseHeightModForOffsetPlayCol, IsWater, Column, Row, ColumnIndex, RowIndex, TileHeight, Scale,
           GameHeightModulator, BevelOffset, xPos, yPos, zPos, yRotation, RockWallObject, RockwallBitMask, Particles)

private:
    static void ResetPieces(CornerPieces& pieces);
    IntVector2 NeighbourCell(int direction) const;
    bool BridgesTowards(int direction) const;
};

}  // namespace Diza
