#pragma once
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/scene/Component.h"

namespace Diza {

class ICameraService;

/// The transform of one piece of scenery, in world space.
struct GroupInstance {
    struct LightmapPlace {
        Vec2 Scale = Vec2::One;
        Vec2 Offset;
        FIELDS(Scale, Offset)
    };

    int LightMapIndex = 0;
    LightmapPlace LightmapOffset;
    Vec3 Position;
    Vec3 EulerRotation;
    Vec3 Scale = Vec3::One;

    FIELDS(LightMapIndex, LightmapOffset, Position, EulerRotation, Scale)
};

/// All instances of one mesh.
struct MeshTypeGroup {
    Ref<engine::Mesh> MeshToRender;
    std::vector<Ref<engine::Material>> SharedMaterials;
    Ref<engine::SceneObject> Parent;
    std::vector<GroupInstance> GroupInstancesList;

    FIELDS(MeshToRender, SharedMaterials, Parent, GroupInstancesList)
};

/// The static scenery of a battle map. It is stored as data and placed while the battle loads.
class InstanceMeshGroup final : public engine::Component {
public:
    static constexpr int MaxExecutionTimePerFrame = 100;  // milliseconds

    /// Places all meshes, then passes their extent to the camera. The distance from the first instance to its nearest
    /// neighbour serves as the spacing of the hexes, so the tiles must come first. Does nothing if the meshes are
    /// already placed.
    engine::Routine PlaceMeshes();
    void RemovePlacedMeshes();
    static engine::SceneObject& PlaceMesh(const GroupInstance& instance, const MeshTypeGroup& meshTypeGroup, int count);

    /// Returns the first group with this mesh. Adds a new one if there is none, or if `parent` is null. The reference
    /// is valid until the next call.
    MeshTypeGroup& GetGroupForMesh(Ref<engine::Mesh> mesh, std::vector<Ref<engine::Material>> materials,
                                   Ref<engine::SceneObject> parent);

    std::vector<MeshTypeGroup> MeshGroups;

    FIELDS(MeshGroups)

private:
    void TellCamera() const;

    engine::Service<ICameraService> _camera{this};
    bool _unconverted = false;  // the meshes are placed
    std::vector<Ref<engine::SceneObject>> _placedMeshes;
};

}  // namespace Diza
