#include "visuals/scenery/InstanceMeshGroup.h"
#include "engine/Player.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/MeshRenderer.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

engine::Routine InstanceMeshGroup::PlaceMeshes() {
    if (std::exchange(_unconverted, true)) co_return;
    _placedMeshes.clear();
    const engine::IClock& clock = engine::Player::Clock();
    double sliceStart = clock.RealTime();
    for (const MeshTypeGroup& group : MeshGroups)
        for (int count = 0; const GroupInstance& instance : group.GroupInstancesList) {
            _placedMeshes.emplace_back(PlaceMesh(instance, group, count++));
            if ((clock.RealTime() - sliceStart) * 1000 <= MaxExecutionTimePerFrame) continue;
            co_yield engine::NextFrame{};
            sliceStart = clock.RealTime();
        }

    std::vector<engine::SceneObject*> placed;
    for (const Ref<engine::SceneObject>& object : _placedMeshes)
        if (object) placed.push_back(object.Get());
    engine::StaticBatch::Combine(placed, Object());
    TellCamera();
}

void InstanceMeshGroup::TellCamera() const {
    std::optional<Vec3> first;
    Bounds boundary;
    float nearest = std::numeric_limits<float>::max();  // the squared distance
    for (const MeshTypeGroup& group : MeshGroups)
        for (const GroupInstance& instance : group.GroupInstancesList) {
            if (first)
                nearest = std::min(nearest, (instance.Position - *first).SquaredLength());
            else
                first = boundary.center = instance.Position;
            boundary.Include(instance.Position);
        }
    _camera->SetMapBoundary(boundary, std::sqrt(nearest));
}

engine::SceneObject& InstanceMeshGroup::PlaceMesh(const GroupInstance& instance, const MeshTypeGroup& meshTypeGroup,
                                                  int count) {
    engine::SceneObject& object = engine::SceneObject::Make(std::to_string(count));
    engine::StaticBatch::SetStatic(object, true);
    object.Transform().SetLocal(instance.Position, Quat::Euler(instance.EulerRotation), instance.Scale);
    object.AddComponent<engine::MeshFilter>().SetSharedMesh(meshTypeGroup.MeshToRender);
    auto& renderer = object.AddComponent<engine::MeshRenderer>();
    renderer.SetSharedMaterials(meshTypeGroup.SharedMaterials);
    renderer.SetLightmapScaleOffset(instance.LightmapOffset.Scale, instance.LightmapOffset.Offset);
    renderer.SetLightmapIndex(instance.LightMapIndex);
    renderer.SetUsesLightProbes(false);
    renderer.SetUsesReflectionProbes(false);
    renderer.SetCastsShadows(false);
    renderer.SetReceivesShadows(false);
    object.SetParent(meshTypeGroup.Parent.Get());
    return object;
}

MeshTypeGroup& InstanceMeshGroup::GetGroupForMesh(Ref<engine::Mesh> mesh, std::vector<Ref<engine::Material>> materials,
                                                  Ref<engine::SceneObject> parent) {
    for (MeshTypeGroup& group : MeshGroups)
        if (parent && group.MeshToRender == mesh) return group;
    return MeshGroups.emplace_back(MeshTypeGroup{mesh, std::move(materials), parent, {}});
}

void InstanceMeshGroup::RemovePlacedMeshes() {
    for (const Ref<engine::SceneObject>& object : _placedMeshes)
        if (object) object->Destroy();
    _unconverted = false;
}

}  // namespace Diza
