#pragma once
#include "battle/view/scenery/BattlefieldLands.h"
#include "rules/definitions/IBattleDefinition.h"

namespace engine {
class Mesh;
}

namespace Diza {

/// Everything that decides how a tile looks. Tiles with equal looks share a mesh.
struct TileLook {
    BattleLogic::TileTypes type = BattleLogic::TileTypes::Default;
    int height = 0;
    int variant = 0;
    bool isOnBoard = true;  // the land around the board is darker, and has no room for a regiment in the middle

    friend auto operator<=>(const TileLook&, const TileLook&) = default;
};

constexpr int TileVariants = 3;
constexpr float TileEdge = 0.5f;

/// Makes the mesh of a tile and of what stands on it. Its corners point along x; a bridge runs, and a tower opens,
/// towards +z.
Ptr<engine::Mesh> MakeTileMesh(const TileLook& look, const BattlefieldLand& land);

/// The height above the ground at which a regiment stands on the tile.
float StandingHeight(const TileLook& look);

/// Makes a flat hexagon at height 0, which receives taps.
Ptr<engine::Mesh> MakeTileCollisionMesh();

}  // namespace Diza
