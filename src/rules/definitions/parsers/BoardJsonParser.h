#pragma once
#include "base/fields.h"
#include "rules/definitions/IBattleDefinition.h"

namespace BattleLogic {

/// The part of a map on which the battle takes place. Both ends are inclusive.
struct PlayableAreaData {
    int StartX = 0;
    int EndX = 0;
    int StartZ = 0;
    int EndZ = 0;

    FIELDS(StartX, EndX, StartZ, EndZ)
};

struct SerializedTile {
    int X = 0;
    int Z = 0;
    std::string Name;
    int MapData = 1;
    int Appearance = 0;
    int Height = 0;
    int Rotation = 0;  // in sixths of a turn
    uint32_t RockwallBitMask = 0;
    int ConnectionBitmask = 0;
    TileTypes Type = TileTypes::Default;

    FIELDS(X, Z, Name, MapData, Appearance, Height, Rotation, RockwallBitMask, ConnectionBitmask, Type)
};

/// The format in which the level editor saves a map.
struct SerializedMapFileData {
    int GridWidth = 0;
    int GridHeight = 0;
    PlayableAreaData PlayableArea;
    int PaddingX = 0;
    int PaddingZ = 0;
    bool Mirror = false;
    std::vector<SerializedTile> Tiles;  // column by column; the index defines a tile's place, not its X and Z

    FIELDS(GridWidth, GridHeight, PlayableArea, PaddingX, PaddingZ, Mirror, Tiles)

    static SerializedMapFileData LoadFromData(std::string_view mapdata);
};

/// Reads a battlefield from the JSON texts of a map: the playable tiles, spawn points and items. Throws if anything
/// lies outside the playable area.
struct BoardJsonParser : IBoardDefinition {
    /// `itemdataJson` may be empty. All other texts are required.
    BoardJsonParser(std::string_view mapJson, std::string_view spawndataJson, std::string_view itemdataJson,
                    std::string_view tileTypesJson, const IBattleParameterConfig& gameConfig);

    /// Accepts any number of sixths of a turn, including negative ones.
    static TileRotation mapDataRotationToTileRotation(int rotation);

private:
    void ReadMap(std::string_view json, const IBattleParameterConfig& gameConfig);
    void ReadItems(std::string_view json);
    void ReadSpawnPoints(std::string_view json);
    void CheckPlace(std::string_view what, size_t number, int x, int y) const;
};

}  // namespace BattleLogic
