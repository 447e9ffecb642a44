/*
 * Builds a board from a serialized map, spawn points, items and tile types, and checks which part
 * of the map it takes over and which input it refuses. The fixture holds a valid set of inputs; a
 * test changes one or more of them and then calls Read for the board or Error for the message.
 * Each tile's height equals its index, so the heights on the board reveal where its tiles came
 * from.
 */
#include "rules/definitions/parsers/BoardJsonParser.h"
#include "foundation/json/JsonMapper.h"
#include "support/ErrorOf.h"
#include "support/rules/Regiments.h"
#include <gmock/gmock.h>

namespace BattleLogic {
namespace {

using testing::HasSubstr;

/// A map with 10 columns and 8 rows. The height of each tile is its index in the list.
class BoardJsonParserTest : public testing::Test {
protected:
    SerializedMapFileData map;
    IBattleParameterConfig config;
    std::string spawnPoints = "[]";
    std::string items;
    std::string tileTypes = R"([{"id": 0, "type": "default"}, {"id": 1, "type": "forest"}])";

    BoardJsonParserTest() {
        map.GridWidth = 10;
        map.GridHeight = 8;
        // The order is first and last column, then first and last row, with both ends included: 5
        // - 2 + 1 = 4 columns and 6 - 1 + 1 = 6 rows.
        map.PlayableArea = {2, 5, 1, 6};
        map.Tiles.resize(80);
        for (int place = 0; place < 80; ++place) map.Tiles[static_cast<size_t>(place)].Height = place;
        config.VillageHealBonus = 0.17;
        config.ForestDamageReduction = 0.37;
    }

    BoardJsonParser Read() const {
        return BoardJsonParser(Diza::JsonMapper::ToJson(map), spawnPoints, items, tileTypes, config);
    }
    std::string Error() const {
        return ErrorOf([&] { Read(); });
    }
};

TEST_F(BoardJsonParserTest, TheBoardIsThePlayableAreaOfTheMap) {
    const BoardJsonParser board = Read();
    ASSERT_EQ(board.Width, 4);
    ASSERT_EQ(board.Height, 6);
    ASSERT_THAT(board.Tiles, testing::SizeIs(24));
    // Tiles are stored column by column, 8 to a column, so column 2, row 1 is 2 * 8 + 1 = 17.
    // Board tile 6 starts the next column at 3 * 8 + 1 = 25, and the last one is 5 * 8 + 6 = 46.
    EXPECT_EQ(board.Tiles[0].Height, 17);
    EXPECT_EQ(board.Tiles[5].Height, 22);
    EXPECT_EQ(board.Tiles[6].Height, 25);
    EXPECT_EQ(board.Tiles[23].Height, 46);
}

TEST_F(BoardJsonParserTest, VillagesHealAndForestsProtect) {
    map.Tiles[17].Type = TileTypes::Village;
    map.Tiles[18].Type = TileTypes::Forest;
    map.Tiles[19].Type = TileTypes::Swamp;
    const BoardJsonParser board = Read();
    EXPECT_EQ(board.Tiles[0].Type, TileTypes::Village);
    EXPECT_EQ(board.Tiles[0].Bonus, 0.17);
    // The forest's reduction is stored as a negative bonus, unlike the village's healing.
    EXPECT_EQ(board.Tiles[1].Bonus, -0.37);
    EXPECT_EQ(board.Tiles[2].Bonus, 0);
}

TEST_F(BoardJsonParserTest, RotationsGoAround) {
    // Rotations wrap at 6 and never end up negative: -7 + 12 = 5. The % operator alone would give
    // -1 there.
    for (const auto& [rotation, turned] : {std::pair(-7, 5), {-1, 5}, {0, 0}, {6, 0}, {13, 1}, {INT32_MIN, 4}}) {
        map.Tiles[17].Rotation = rotation;
        EXPECT_EQ(Read().Tiles[0].Rotation, static_cast<TileRotation>(turned)) << rotation;
    }
}

TEST_F(BoardJsonParserTest, SpawnPointsAndItemsLieOnTheBoard) {
    spawnPoints = R"([{"Col": 3, "Index": 2, "Player": 1, "Row": 5}])";
    // No item text leaves ItemData empty, while "[]" gives a list without entries; the two must
    // stay distinct.
    EXPECT_FALSE(Read().ItemData);
    items = "[]";
    EXPECT_EQ(Read().ItemData->size(), 0u);
    items = R"([{"Col": 1, "ItemId": "Mortar", "Row": 2}])";
    const BoardJsonParser board = Read();
    const ISpawnData& point = board.SpawnData.at(0);
    EXPECT_EQ((std::vector{point.Player, point.Index, point.X, point.Y}), (std::vector{1, 2, 3, 5}));
    const IItemData& item = board.ItemData->at(0);
    EXPECT_EQ(item.ItemId, "Mortar");
    EXPECT_EQ((std::vector{item.X, item.Y}), (std::vector{1, 2}));

    // Positions count from the corner of the board, not of the map: with 4 columns, column 4 is
    // already outside. The message counts records from 0.
    items = R"([{"Col": 1, "Row": 2}, {"Col": 4, "Row": 2}])";
    EXPECT_THAT(Error(), HasSubstr("tile item 1 lies outside"));
    items = "";
    spawnPoints = R"([{"Col": 3, "Row": -1}])";
    EXPECT_THAT(Error(), HasSubstr("spawn point 0 lies outside"));
}

TEST_F(BoardJsonParserTest, AnAreaThatIsNotOnTheMapIsRefused) {
    // An end of 10 or 8 is one past the last column or row. The INT32 limits would overflow an int
    // if the size were computed before the bounds were checked.
    for (const PlayableAreaData& area :
         {PlayableAreaData{2, 10, 1, 6}, PlayableAreaData{-1, 5, 1, 6}, PlayableAreaData{2, 5, 1, 8},
          PlayableAreaData{2, 5, -1, 6}, PlayableAreaData{5, 3, 1, 6}, PlayableAreaData{2, 5, 6, 4},
          PlayableAreaData{0, INT32_MAX, 0, INT32_MAX}, PlayableAreaData{INT32_MIN, INT32_MAX, 0, 0}}) {
        map.PlayableArea = area;
        EXPECT_THAT(Error(), HasSubstr("playable area")) << area.StartX << " " << area.EndX;
    }
    // Here the width is 2 - 3 + 1 = 0, which is accepted as an empty board; an end two before its
    // start is refused above.
    map.PlayableArea = {3, 2, 1, 6};  // its end is just before its start
    EXPECT_THAT(Read().Tiles, testing::IsEmpty());
}

TEST_F(BoardJsonParserTest, FaultsNameTheRecord) {
    tileTypes = R"([{"id": 2, "type": "forest"}])";
    EXPECT_THAT(Error(), HasSubstr("tile type 2 \"forest\" has a wrong id"));
    tileTypes = R"([{"id": 0, "type": "lava"}])";
    EXPECT_THAT(Error(), HasSubstr("\"lava\" is not known"));
    tileTypes = "";
    EXPECT_THAT(Error(), HasSubstr("tile types: "));
    tileTypes = "[]";
    map.Tiles[17].Type = static_cast<TileTypes>(12);
    // The message gives the place on the map, 17 = 2 * 8 + 1, although this is tile 0 of the
    // board.
    EXPECT_THAT(Error(), HasSubstr("column 2, row 1 has an unknown type 12"));
    // The tile needs a known type again, or its fault could be reported in place of the spawn
    // points'.
    map.Tiles[17].Type = TileTypes::Road;
    spawnPoints = "";
    EXPECT_THAT(Error(), HasSubstr("spawn points: "));
    EXPECT_THAT(ErrorOf([&] { BoardJsonParser("nonsense", "[]", "", "[]", config); }), HasSubstr("map: "));
}

}  // namespace
}  // namespace BattleLogic
