#pragma once
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/scene/Component.h"

namespace Diza {

/// The place of one piece of scenery, in the world.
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

/// All places where one mesh stands.
struct MeshTypeGroup {
    Ref<engine::Mesh> MeshToRender;
    std::vector<Ref<engine::Material>> SharedMaterials;
    Ref<engine::SceneObject> Parent;
    std::vector<GroupInstance> GroupInstancesList;

    FIELDS(MeshToRender, SharedMaterials, Parent, GroupInstancesList)
};

/// The scenery of a battle map that never moves, kept as data and placed while the battle loads.
class InstanceMeshGroup final : public engine::Component {
public:
    static constexpr int MaxExecutionTimePerFrame = 100;  // milliseconds

    /// Then tells the camera the extent of all instances, and as the spacing of hexes the distance from the first one
    /// to its nearest neighbour: so the tiles come first. Does nothing while they are placed.
    engine::Routine PlaceMeshes();
    void RemovePlacedMeshes();
    static engine::SceneObject& PlaceMesh(const GroupInstance& instance, const MeshTypeGroup& meshTypeGroup, int count);

    /// The first group of this mesh; a new one when there is none, or no parent is given. Valid until the next call.
    MeshTypeGroup& GetGroupForMesh(Ref<engine::Mesh> mesh, std::vector<Ref<engine::Material>> materials,
                                   Ref<engine::SceneObject> parent);

    std::vector<MeshTypeGroup> MeshGroups;

    FIELDS(MeshGroups)

private:
    void TellCamera() const;

    bool _unconverted = false;  // the objects are placed
    std::vector<Ref<engine::SceneObject>> _placedMeshes;
};

}  // namespace Diza
