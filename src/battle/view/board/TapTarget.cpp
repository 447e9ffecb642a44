#include "battle/view/board/TapTarget.h"

#include "battle/view/board/TileView.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/madeup/figures/Figures.h"
#include "engine/input/Physics.h"
#include "visuals/characters/WeaponModelConfiguration.h"

namespace Diza {

namespace {

constexpr uint32_t TileLayerMask = 1;
constexpr float RayLength = 1500;

engine::Mesh* MeshOf(const engine::Renderer& renderer) {
    if (const auto* skinned = dynamic_cast<const engine::SkinnedMeshRenderer*>(&renderer)) return skinned->SharedMesh();
    const auto* filter = renderer.Get<engine::MeshFilter>();
    return filter ? filter->SharedMesh() : nullptr;
}

bool IsWeapon(const engine::SceneObject& part) {
    return part.Name() == NameOf(engine::FigurePart::Weapon) || part.Get<WeaponModelConfiguration>();
}

/// Returns true for a shadow.
bool IsFlat(const engine::Mesh& mesh) { return mesh.Bounds().extents.y < 0.001f; }

}  // namespace

void TapTarget::Init(TileSource tile) {
    _tile = std::move(tile);
    for (const engine::Renderer* renderer : Object().GetAllInChildren<engine::Renderer>()) {
        engine::SceneObject& part = renderer->Object();
        engine::Mesh* mesh = MeshOf(*renderer);
        if (mesh && !IsWeapon(part) && !IsFlat(*mesh)) part.AddComponent<engine::MeshCollider>().SetSharedMesh(mesh);
    }
}

std::vector<BattleLogic::AxialCoord> TapTarget::TilesAt(const engine::Camera& camera, Vec2 screen) {
    std::vector<BattleLogic::AxialCoord> tiles;
    for (const auto& hit : engine::Physics::RaycastAll(camera.ScreenRay(Vec3(screen)), RayLength, TileLayerMask)) {
        const engine::SceneObject& object = hit.collider->Object();
        if (const auto* tile = object.Get<Tile3dView>()) {
            tiles.push_back({tile->X, tile->Y});
        } else if (const auto* target = object.GetInParents<TapTarget>()) {
            if (const auto standing = target->_tile()) tiles.push_back(*standing);
        } else {
            break;  // something that is no part of the board stands in front
        }
    }
    return tiles;
}

}  // namespace Diza
