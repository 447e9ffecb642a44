#pragma once
#include "battle/view/scenery/tileMeshes.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/scene/Component.h"

namespace BattleLogic {
struct SerializedMapFileData;
}

namespace Diza {

/// Builds the scene of a battle map from its tiles: the board, the country around it in the look of the mission's land,
/// and an object "Collision_x_y" for each tile. The InstanceMeshGroup on the same object then places the meshes.
class BattlefieldScenery final : public engine::Component {
public:
    /// The width of the country around the board, in tiles.
    static constexpr int Margin = 9;

    /// Returns the ground position of the tile in this column and row.
    static Vec3 TilePosition(int x, int y);

    /// The bounds of the playable tiles, on the ground.
    const Bounds& Board() const { return _board; }

    void OnCreated() override;

    Ref<engine::TextAsset> map;
    Ref<BattlefieldLands> lands;
    FIELDS(map, lands)

private:
    const BattlefieldLand& Land() const;
    void AddTile(const TileLook& look, const Vec3& position, float yaw);
    void AddCollision(int x, int y, const TileLook& look);
    void AddAir(const Vec3& position);

    std::map<TileLook, Ptr<engine::Mesh>> _meshes;
    Ptr<engine::Mesh> _collisionMesh;
    Ptr<engine::Material> _material;
    Bounds _board;
};

}  // namespace Diza
