#pragma once
#include "base/fields.h"
#include "battle/definitions/IBattleDefinition.h"

namespace BattleLogic {

/// The part of a map that is played on, both ends included.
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
    int Rotation = 0;  // sixths of a turn
    uint32_t RockwallBitMask = 0;
    int ConnectionBitmask = 0;
    TileTypes Type = TileTypes::Default;

    FIELDS(X, Z, Name, MapData, Appearance, Height, Rotation, RockwallBitMask, ConnectionBitmask, Type)
};

/// A map as the level editor saves it.
struct SerializedMapFileData {
    int GridWidth = 0;
    int GridHeight = 0;
    PlayableAreaData PlayableArea;
    int PaddingX = 0;
    int PaddingZ = 0;
    bool Mirror = false;
    std::vector<SerializedTile> Tiles;  // column by column; their place counts, not what they say of it

    FIELDS(GridWidth, GridHeight, PlayableArea, PaddingX, PaddingZ, Mirror, Tiles)

    static SerializedMapFileData LoadFromData(std::string_view mapdata);
};

/// The battlefield from the texts of a map: the playable part of its tiles, spawn points and items. What lies outside
/// of it is an error.
struct BoardJsonParser : IBoardDefinition {
    /// Only the items may be left out.
    BoardJsonParser(std::string_view mapJson, std::string_view spawndataJson, std::string_view itemdataJson,
                    std::string_view tileTypesJson, const IBattleParameterConfig& gameConfig);

    /// Any whole number of sixths.
    static TileRotation mapDataRotationToTileRotation(int rotation);

private:
    void ReadMap(std::string_view json, const IBattleParameterConfig& gameConfig);
    void ReadItems(std::string_view json);
    void ReadSpawnPoints(std::string_view json);
    void CheckPlace(std::string_view what, size_t number, int x, int y) const;
};

}  // namespace BattleLogic
