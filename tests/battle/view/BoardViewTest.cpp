#include "battle/view/board/BoardView.h"

#include "battle/view/board/BattleRunnerPrototypes.h"
#include "battle/view/scenery/BattlefieldScenery.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/json/Json.h"
#include "engine/storage/files.h"
#include "support/game/PlacedBattle.h"
#include "support/game/SmallDefinition.h"
#include "support/game/VisualsStage.h"
#include "support/rules/RaisedRegiments.h"
#include "visuals/scenery/InstanceMeshGroup.h"

namespace Diza {
namespace {

using BoardViewTest = VisualsStage;

TEST_F(BoardViewTest, SpawnPointsAreMarkedForSidesThatPlaceUnits) {
    engine::SceneObject::Make("Collision_0_1");
    engine::SceneObject::Make("Collision_4_2");
    auto& prototypes = engine.Add<BattleRunnerPrototypes>();
    const Ref<engine::SceneObject> mark = engine::SceneObject::Make("Mark");
    prototypes.SpawnOverlayTileTemplate = {mark, mark};
    prototypes.MoveableOverlayTileTemplate = prototypes.InteractableOverlayTileTemplate = mark;
    prototypes.InteractConfirmationOverlayTileTemplate = prototypes.TileTargetOverlayTemplate = mark;
    prototypes.ControlOverlayTileTemplate = prototypes.TerrorOverlayTileTemplate = mark;
    prototypes.ExtendedMovementOverlayTileTemplate = prototypes.CastFriendlyOverlayTileTemplate = mark;

    BattleLogic::SmallDefinition definition;
    definition.Add(0, 0, 1);
    definition.Add(1, 4, 2);
    definition.battle->Players[1].Placement = BattleLogic::PlacementTypes::NoSetup;
    BattleLogic::RaisedRegiments regiments;
    const PlacedBattle battle(definition.battle, regiments);
    BoardView board(prototypes, battle.runner.GetBoard(), definition.board, definition.battle->Players);

    EXPECT_EQ(board.GetTileView(2, 2), nullptr);
    EXPECT_ANY_THROW(board.GetTileView(5, 0));
    EXPECT_EQ(board.GetOwnerIndexOfSpawnPoint(*battle.runner.GetTile(0, 1)), 0);
    EXPECT_FALSE(board.isSpawnPoint(*battle.runner.GetTile(4, 2)));
    EXPECT_EQ(board.AmountOfSpawnPoints(1), 1);
    EXPECT_THROW(board.GetTileView(4, 2)->ActivateOverlay(TileViewOverlay::Spawn, true), GameError);

    TileView& tile = *board.GetTileView(0, 1);
    tile.ActivateOverlay(TileViewOverlay::Terror, true);
    EXPECT_TRUE(tile.ShowsOverlay(TileViewOverlay::Spawn));
    board.HideSpawns();
    EXPECT_FALSE(tile.ShowsOverlay(TileViewOverlay::Spawn));
    EXPECT_TRUE(tile.ShowsOverlay(TileViewOverlay::Terror));
    EXPECT_EQ(tile.AbsoluteCornerPositionOfEdgeCounterClockwise(BattleLogic::EdgeDirection::North),
              Vec3(-0.25f, 0, Tile3dView::HEX_HEIGHT));
}

class BattleCameraTest : public VisualsStage, public testing::WithParamInterface<std::pair<int, int>> {
protected:
    BattleCameraTest() : VisualsStage({.width = GetParam().first, .height = GetParam().second}) {}
};

TEST_P(BattleCameraTest, EveryBoardIsWhollyInViewAtTheStart) {
    const engine::JsonDocument battles(*engine::ReadFile("content/world/battles.json"), "battles.json");
    for (const auto& [name, counts] : battles.Root().Find("maps").Members()) {
        SCOPED_TRACE(name);
        Run(services.Resolve<IResourcesManager>().LoadLevelAsync(AssetReference("maps/scenes/" + std::string(name)),
                                                                 true));
        RootSystems& rig = AddCamera();
        rig.Load();
        InstanceMeshGroup& scenery = *engine::FindComponent<InstanceMeshGroup>();
        Run(scenery.PlaceMeshes());
        for (const float top : {0.16f, 0.27f}) {  // one and two rows of portraits
            services.Resolve<ICameraService>().ShowWholeBoard(scenery.Get<BattlefieldScenery>()->Board(), top);
            Wait(1);

            Vec2 low = Vec2::One, high;
            for (const engine::SceneObject* tile : scenery.Object().Children()) {
                if (!tile->Name().starts_with("Collision")) continue;
                const Vec3 seen = engine::Camera::Main()->WorldToViewport(tile->Transform().Position());
                low = {std::min(low.x, seen.x), std::min(low.y, seen.y)};
                high = {std::max(high.x, seen.x), std::max(high.y, seen.y)};
            }
            // The HUD needs the edges of the screen, and the board must fill most of the rest.
            EXPECT_GT(std::min(low.x, 1 - high.x), 0.12f);
            EXPECT_GT(low.y, 0.14f);
            EXPECT_GT(1 - high.y, top);
            EXPECT_GT(std::max(high.x - low.x, high.y - low.y), 0.45f);
        }
        scenery.Object().Destroy();
        rig.Object().Destroy();
    }
}

INSTANTIATE_TEST_SUITE_P(, BattleCameraTest, testing::Values(std::pair(1024, 768), std::pair(1334, 750)));

}  // namespace
}  // namespace Diza
