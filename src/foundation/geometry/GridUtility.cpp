#include "foundation/geometry/GridUtility.h"

#include "base/Guard.h"
#include "base/numbers.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Collider.h"

namespace Diza {

using engine::Camera;

void GridUtility::Initialize(const GridLoader& loadGrid) {
    loadGrid(Guard(this, [this](engine::SceneObject& grid) {
        grid.KeepAcrossScenes();
        SetPlaneCollider(grid.Get<engine::Collider>());
    }));
}

engine::Collider* GridUtility::PlaneCollider() const { return _plane.Get(); }
void GridUtility::SetPlaneCollider(engine::Collider* plane) { _plane = plane; }
bool GridUtility::IsInitialized() const { return _plane.Get() != nullptr; }

Vec2 GridUtility::WorldToGridPosition(const Vec3& world) const {
    int x = 0, y = 0;
    WorldToGridPosition(world, x, y);
    return {static_cast<float>(x), static_cast<float>(y)};
}

void GridUtility::WorldToGridPosition(const Vec3& world, int& x, int& y) const {
    x = WorldOriginOffset - Truncate(world.x);
    y = WorldOriginOffset - Truncate(world.z);
}

Vec3 GridUtility::GridToWorldPosition(int x, int y) const {
    return GridToWorldPosition(static_cast<float>(x), static_cast<float>(y));
}

Vec3 GridUtility::GridToWorldPosition(float x, float y) const {
    return {WorldOriginOffset - x, WorldOffsetY, WorldOriginOffset - y};
}

Vec3 GridUtility::Meet(const Ray& ray) const {
    constexpr float farthest = 10000;
    const auto hit = _plane->Raycast(ray, farthest);
    return hit ? hit->point : Vec3::Zero;
}

Vec3 GridUtility::ProjectWorldPosOnGrid(const Vec3& world) const {
    constexpr float aboveAll = 1000;
    return Meet(Ray({world.x, aboveAll, world.z}, {0, -1, 0}));
}

Vec3 GridUtility::ScreenToWorldPosition(Vec2 screen) const {
    if (!IsInitialized()) return Vec3(screen);
    const Camera* camera = Camera::Main();
    return camera ? Meet(camera->ScreenRay(Vec3(screen))) : Vec3::Zero;
}

Vec3 GridUtility::WorldToViewportPosition(const Vec3& world) const {
    const Ref<Camera> camera = Camera::Main();
    return camera->WorldToViewport(world);
}

Vec3 GridUtility::WorldToScreenPosition(const Vec3& world) const {
    const Ref<Camera> camera = Camera::Main();
    return camera->WorldToScreen(world);
}

}  // namespace Diza
