/*
 * Builds a battlefield from four JSON texts and checks them against each other. The map is cut
 * down to its playable area, whose tiles become the board column by column. Items and spawn points
 * are then read and must lie on that board. A problem in any text throws from the constructor, so
 * no partly filled board remains.
 */
#include "rules/definitions/parsers/BoardJsonParser.h"
#include "base/numbers.h"
#include "rules/definitions/parsers/battleTexts.h"
#include <algorithm>

namespace BattleLogic {

namespace {

struct ParsedTileType {
    int id = 0;
    std::string type;

    FIELDS(id, type)
};

struct NewParsedSpawnData {
    int Col = 0;
    int Index = 0;
    int Player = 0;
    int Row = 0;

    FIELDS(Col, Index, Player, Row)
};

struct NewParsedItemData {
    int Col = 0;
    std::string ItemId;
    int Row = 0;

    FIELDS(Col, ItemId, Row)
};

/// Checks the table of tile types. It isn't needed otherwise, because the tiles of a map contain their types.
void CheckTileTypes(std::string_view json) {
    static constexpr std::string_view names[] = {"default", "village", "swamp", "forest", "bridge", "tower", "empty"};
    const auto types = ReadBattleText<std::vector<ParsedTileType>>("tile types", json);
    for (const ParsedTileType& type : types) {
        const std::string named = "tile type " + std::to_string(type.id) + " \"" + type.type + "\"";
        if (std::ranges::find(names, type.type) == std::end(names)) throw GameError(named + " is not known");
        if (type.id < 0 || static_cast<size_t>(type.id) > types.size()) throw GameError(named + " has a wrong id");
    }
}

// The sign tells the two kinds of bonus apart: a village gives its healing as a positive number, a
// forest its reduction as a negative one, so 0.2 becomes -0.2. Other tiles have 0.
double BonusOf(TileTypes type, const IBattleParameterConfig& gameConfig) {
    if (type == TileTypes::Village) return gameConfig.VillageHealBonus;
    return type == TileTypes::Forest ? -gameConfig.ForestDamageReduction : 0;
}

}  // namespace

SerializedMapFileData SerializedMapFileData::LoadFromData(std::string_view mapdata) {
    return ReadBattleText<SerializedMapFileData>("map", mapdata);
}

BoardJsonParser::BoardJsonParser(std::string_view mapJson, std::string_view spawndataJson,
                                 std::string_view itemdataJson, std::string_view tileTypesJson,
                                 const IBattleParameterConfig& gameConfig) {
    CheckTileTypes(tileTypesJson);
    // Must come before the items and spawn points, because CheckPlace compares them with the Width
    // and Height set here.
    ReadMap(mapJson, gameConfig);
    ReadItems(itemdataJson);
    ReadSpawnPoints(spawndataJson);
}

TileRotation BoardJsonParser::mapDataRotationToTileRotation(int rotation) {
    // The remainder of a negative number is negative in C++, hence the added 6: -1 gives -1 + 6 =
    // 5, and 7 gives 1 + 6 = 7, then 1.
    return static_cast<TileRotation>((rotation % 6 + 6) % 6);
}

void BoardJsonParser::ReadMap(std::string_view json, const IBattleParameterConfig& gameConfig) {
    const auto map = SerializedMapFileData::LoadFromData(json);
    const PlayableAreaData& area = map.PlayableArea;
    // Calculated in 64 bits, so that extreme numbers in the file can't overflow before they are
    // checked.
    const int64_t width = int64_t(area.EndX) - area.StartX + 1;
    const int64_t height = int64_t(area.EndZ) - area.StartZ + 1;
    // The index of the area's last tile, the highest one that the loops below use. With a
    // GridHeight of 10, EndX 4 and EndZ 3 it is 43, so the map needs at least 44 tiles.
    const int64_t end = int64_t(area.EndX) * map.GridHeight + area.EndZ;
    const auto count = static_cast<int64_t>(map.Tiles.size());
    if (width < 0 || height < 0 || area.StartX < 0 || area.StartZ < 0 || area.EndX >= count ||
        area.EndZ >= map.GridHeight || end >= count)
        throw GameError("map: the playable area, columns " + std::to_string(area.StartX) + " to " +
                        std::to_string(area.EndX) + " and rows " + std::to_string(area.StartZ) + " to " +
                        std::to_string(area.EndZ) + ", is not within its " + std::to_string(count) +
                        " tiles in columns of " + std::to_string(map.GridHeight));

    Width = static_cast<int>(width);
    Height = static_cast<int>(height);
    Tiles.reserve(static_cast<size_t>(width * height));
    for (int x = area.StartX; x <= area.EndX; ++x) {
        for (int z = area.StartZ; z <= area.EndZ; ++z) {
            // The source index counts whole columns of the full map, while the tiles are appended
            // without gaps. For an area that starts at column 2, row 1 and is 3 high, the tile at
            // column 3, row 2 becomes number 1 * 3 + 1 = 4.
            const SerializedTile& tile = At(map.Tiles, int64_t(x) * map.GridHeight + z);
            if (NameOf(tile.Type).empty())
                throw GameError("map: the tile in column " + std::to_string(x) + ", row " + std::to_string(z) +
                                " has an unknown type " + std::to_string(static_cast<int>(tile.Type)));
            Tiles.push_back(
                {tile.Type, tile.Height, mapDataRotationToTileRotation(tile.Rotation), BonusOf(tile.Type, gameConfig)});
        }
    }
}

void BoardJsonParser::ReadItems(std::string_view json) {
    if (json.empty()) return;
    // An empty text leaves ItemData unset, whereas an empty JSON list gives a list without items.
    ItemData.emplace();
    for (const auto& item : ReadBattleText<std::vector<NewParsedItemData>>("tile items", json)) {
        // The size before the insertion is the item's index in the text, counted from 0, which the
        // error message names.
        CheckPlace("tile item", ItemData->size(), item.Col, item.Row);
        ItemData->push_back({item.ItemId, item.Col, item.Row});
    }
}

void BoardJsonParser::ReadSpawnPoints(std::string_view json) {
    for (const auto& point : ReadBattleText<std::vector<NewParsedSpawnData>>("spawn points", json)) {
        CheckPlace("spawn point", SpawnData.size(), point.Col, point.Row);
        SpawnData.push_back({point.Player, point.Index, point.Col, point.Row});
    }
}

// Columns and rows count from 0 at the corner of the playable area, not of the whole map.
void BoardJsonParser::CheckPlace(std::string_view what, size_t number, int x, int y) const {
    if (x < 0 || y < 0 || x >= Width || y >= Height)
        throw GameError(std::string(what) + " " + std::to_string(number) + " lies outside of the board, in column " +
                        std::to_string(x) + ", row " + std::to_string(y));
}

}  // namespace BattleLogic
