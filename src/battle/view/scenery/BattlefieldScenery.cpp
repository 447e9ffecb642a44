#include "battle/view/scenery/BattlefieldScenery.h"
#include "base/format.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/setup/sceneConfigurations.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/input/Collider.h"
#include "rules/definitions/parsers/BoardJsonParser.h"
#include "visuals/hexmap/mapMarkers.h"
#include "visuals/scenery/InstanceMeshGroup.h"
#include "visuals/scenery/scatter.h"

namespace Diza {

namespace {

/// Chooses the look of a tile outside the board. Water and roads continue from the board's edge. Woods and hills become
/// denser with the distance, but never stand in front of the board. People live among their fields, out of harm's way.
TileLook CountryLook(BattleLogic::TileTypes atTheEdge, int x, int y, int distance, const BattlefieldLand& land) {
    using BattleLogic::TileTypes;
    TileLook look{.isOnBoard = false};
    if (atTheEdge == TileTypes::Water || atTheEdge == TileTypes::Road) {
        look.type = atTheEdge;
        return look;
    }
    if (y == -1) return look;
    const float wooded = (2 * Scatter((x + 100) / 3, (y + 100) / 2, 1) + Scatter(x, y, 2)) / 3;
    if (distance > 1 && Scatter((x + 100) / 3, (y + 100) / 3, 5) < land.farmland) {
        look.type = Scatter(x, y, 6) < 0.3f ? TileTypes::Village : TileTypes::CropField;
        return look;
    }
    if (wooded < 0.2f + 0.7f * land.woodland - (distance == 1 ? 0.1f : 0))
        look.type = TileTypes::Forest;
    else if (Scatter(x, y, 3) < 0.07f)
        look.type = TileTypes::Rock;
    if (distance > 1 && y >= 0) look.height = Scatter((x + 100) / 2, (y + 100) / 2, 4) < 0.08f * distance;
    return look;
}

}  // namespace

Vec3 BattlefieldScenery::TilePosition(int x, int y) {
    const float depth = TileEdge * std::numbers::sqrt3_v<float>;
    return {1.5f * TileEdge * x, 0, depth * (y + (x & 1) / 2.0f)};
}

void BattlefieldScenery::OnCreated() {
    using BattleLogic::TileTypes;
    const auto data = BattleLogic::SerializedMapFileData::LoadFromData(map->Text());
    const BattleLogic::PlayableAreaData& area = data.PlayableArea;
    const int lastX = area.EndX - area.StartX, lastY = area.EndZ - area.StartZ;
    const Vec3 halfTile(TileEdge, 0, TileEdge);
    _board = Bounds::FromMinMax(-halfTile, Vec3(TilePosition(lastX, 0).x, 0, TilePosition(1, lastY).z) + halfTile);
    _material = Make<engine::Material>(engine::Shader::Lit);
    _collisionMesh = MakeTileCollisionMesh();

    // A wide screen sees more columns the farther away they are.
    const auto marginAt = [](int y) { return Margin + (y + Margin) / 3; };
    const int widest = marginAt(lastY + Margin);
    for (int x = -widest; x <= lastX + widest; ++x)
        for (int y = -Margin; y <= lastY + Margin; ++y) {
            if (std::max(-x, x - lastX) > marginAt(y)) continue;
            const int nearestX = std::clamp(x, 0, lastX), nearestY = std::clamp(y, 0, lastY);
            const int distance = std::max(std::abs(x - nearestX), std::abs(y - nearestY));
            const auto& tile = data.Tiles.at((area.StartX + nearestX) * data.GridHeight + area.StartZ + nearestY);
            TileLook look =
                distance ? CountryLook(tile.Type, x, y, distance, Land()) : TileLook{tile.Type, tile.Height};
            look.variant = static_cast<int>(Scatter(x, y, 0) * TileVariants);
            const bool isTurned = look.type == TileTypes::Bridge || look.type == TileTypes::Tower;
            const int sixths =
                static_cast<int>(BattleLogic::BoardJsonParser::mapDataRotationToTileRotation(tile.Rotation));
            AddTile(look, TilePosition(x, y), isTurned ? 60.0f * (sixths + 1) : 0);
            if (distance == 0) AddCollision(x, y, look);
            if (distance < 3 && Scatter(x, y, 7) < 0.05f) AddAir(TilePosition(x, y));
        }
}

const BattlefieldLand& BattlefieldScenery::Land() const {
    const auto* configuration = BattleInstaller::TryResolve<MapConfiguration>();
    const BattlefieldLand* named = configuration ? lands->lands.Find(configuration->MaterialSwapId) : nullptr;
    return named ? *named : lands->lands.ItemAt(0).second;
}

void BattlefieldScenery::AddTile(const TileLook& look, const Vec3& position, float yaw) {
    Ptr<engine::Mesh>& mesh = _meshes[look];
    if (!mesh) mesh = MakeTileMesh(look, Land());
    Object()
        .Get<InstanceMeshGroup>()
        ->GetGroupForMesh(mesh.Get(), {_material.Get()}, &Object())
        .GroupInstancesList.push_back({.Position = position, .EulerRotation = {0, yaw, 0}});
}

void BattlefieldScenery::AddCollision(int x, int y, const TileLook& look) {
    engine::SceneObject& tile = engine::SceneObject::Make(Format("Collision_{0}_{1}", {x, y}), &Object());
    tile.Transform().SetLocalPosition(TilePosition(x, y) + Vec3::Up * StandingHeight(look));
    tile.AddComponent<engine::MeshFilter>().SetSharedMesh(_collisionMesh.Get());
    tile.AddComponent<engine::MeshCollider>();
}

void BattlefieldScenery::AddAir(const Vec3& position) {
    engine::SceneObject& spot = engine::SceneObject::Make("Air", &Object());
    spot.Transform().SetLocalPosition(position + Vec3::Up);
    spot.AddComponent<TerrainParticleData>().SetData(8, 40, Land().air, 0.5f);
}

}  // namespace Diza
