#include "engine/drawing/Mesh.h"
#include "support/SteppedEngine.h"
#include "visuals/animation/CatmullRomCurveAnimator.h"
#include "visuals/hexmap/HexTile.h"
#include "visuals/lines/LinesRendererConnection.h"
#include "visuals/lines/MeshGenerator.h"
#include <gtest/gtest.h>

namespace Diza {
namespace {

std::string NamesIn(const TileDataGrid& grid) {
    std::string names;
    for (const GridTileData& cell : grid.TileData) names += cell.Name.empty() ? "." : cell.Name;
    return names;
}

TEST(HexMap, GrowsAndShrinksOnEachSideAroundItsPlayableArea) {
    struct Case {
        InsertionDirection side;
        const char* blank;
        const char* copied;
        IntVector2 start;
    };
    for (const Case& one : {Case{InsertionDirection::Top, "ab.cd.ef.", "abbcddeff", {0, 0}},
                            {InsertionDirection::Bottom, ".ab.cd.ef", "aabccdeef", {0, 1}},
                            {InsertionDirection::Left, "..abcdef", "ababcdef", {1, 0}},
                            {InsertionDirection::Right, "abcdef..", "abcdefef", {0, 0}}})
        for (const bool copies : {false, true}) {
            TileDataGrid grid{.Width = 3, .Height = 2, .TileData = {{"a"}, {"b"}, {"c"}, {"d"}, {"e"}, {"f"}}};
            grid.AddColumRowToPlayableMap(one.side, copies);
            EXPECT_EQ(NamesIn(grid), copies ? one.copied : one.blank);
            EXPECT_TRUE(grid.IsTilePlayable(one.start.X, one.start.Y));
            EXPECT_EQ(grid.GetTileAt(one.start.X, one.start.Y).Name, "a");
            grid.RemoveColumRowInPlayableMap(one.side);
            EXPECT_EQ(NamesIn(grid), "abcdef");
            EXPECT_TRUE(grid.IsTilePlayable(0, 0));
        }
}

TEST(HexMap, PlacesItsTilesAndWallsTheirDrops) {
    SteppedEngine engine;
    const auto grid = Make<HexGrid>();
    grid->TileObjects.InitializeWithSize(3, 3);
    ObjectDefinition grass;
    grass.Names = {"Grass"};
    EXPECT_THROW(engine.Add<HexTile>().InitializeHexTileData(grid, nullptr, grass, 0, 0, 0, 0, 0, 0, 0), GameError);
    grass.WorldMergeHeightOffset = 1.9f;
    grass.OffsetPlayCollision = 0;
    for (int x = 0; x < 3; ++x)
        for (int z = 0; z < 3; ++z) {
            auto& tile = engine.Add<HexTile>();
            tile.Width = tile.Depth = 2;
            tile.InitializeHexTileData(grid, tile.Object(), grass, 0, x == 1 && z == 1 ? 3 : 1, 0, z, x, z, x);
            tile.SetTranslation();
            grid->TileObjects.SetTileAt(x, z, tile.Object());
        }
    HexTile& hill = *grid->TileObjects.GetHexTileAt(1, 1);
    EXPECT_EQ(hill.Transform().Position(), Vec3(1.5f, 0.4f, 3));
    EXPECT_EQ(hill.GetEdgeNeighbour(1), grid->TileObjects.GetHexTileAt(2, 2));
    EXPECT_EQ(grid->TileObjects.GetHexTileAt(0, 0)->GetAllEdgeNeightbours().size(), 2u);
    EXPECT_EQ(hill.GetRockWallBitMask(2, 2), 0b111111u);
    EXPECT_EQ(hill.GetRockWallBitMask(0, 1), 0u);
    hill.TileName = "StoneBridge";
    hill.IsWater = hill.GetEdgeNeighbour(0)->IsWater = true;
    EXPECT_EQ(hill.GetRockWallBitMask(2, 2), 0b001101u);
}

TEST(Curves, WalkAUnitThroughItsPathAndTurnItToItsTarget) {
    SteppedEngine engine;
    auto& walker = engine.Add<CatmullRomCurveAnimator>();
    engine::SceneObject& target = engine::SceneObject::Make("Target");
    target.Transform().SetPosition({11, 0, -5});
    walker.AnimateOnCurve(
        walker.Object(), walker.Object(), {{0, 0, 0}, {1, 0, 0}, {11, 0, 0}}, target, 4.5f, 10, 30,
        [] { SteppedEngine::Record("arrived"); }, [] { SteppedEngine::Record("turned"); });
    engine.Step(60);
    EXPECT_EQ(engine.Recorded(), "");
    engine.Step(15);  // the long segment takes no more than two seconds
    EXPECT_EQ(engine.Recorded(), "arrived, turned");
    EXPECT_EQ(walker.Transform().Position(), Vec3(11, 0, 0));
    EXPECT_EQ(walker.Transform().Rotation(), Quat::Euler(0, 180, 0));
}

TEST(Curves, AreSampledIntoLinesAndRibbons) {
    EXPECT_EQ(CatmullRomCurveAnimator::ResamplePoints({{0, 0, 0}, {1, 0, 0}, {2, 0, 0}}, 0.25f).size(), 10u);
    const std::vector<Vec3> ends{{0, 0, 5}, {1, 0, 5}};
    EXPECT_EQ(LinesRendererConnection::SmoothPoints(ends, 0.25f),
              (std::vector<Vec3>{ends[0], {0.25f, 0, 0}, {0.5f, 0, 0}, {0.75f, 0, 0}, ends[1]}));
    for (const float spacing : {0.0f, 2.0f}) EXPECT_EQ(LinesRendererConnection::SmoothPoints(ends, spacing), ends);

    SteppedEngine engine;
    auto& ribbon = engine.Add<MeshGenerator>();
    ribbon.Create(nullptr);
    ribbon.GenerateMesh(ends, 2, 4, 2, {0, 3, 0}, false, 0);
    const engine::Mesh& mesh = *ribbon.Get<engine::MeshFilter>()->SharedMesh();
    EXPECT_EQ(mesh.vertices, (std::vector<Vec3>{{0, -1, 5}, {0, 1, 5}, {1, 2, 5}, {1, -2, 5}}));
    EXPECT_EQ(mesh.uvs[2], Vec2(0.5f, 1));
}

}  // namespace
}  // namespace Diza
