#pragma once
#include "engine/drawing/Material.h"
#include "engine/scene/Component.h"
#include "model/map/ShireState.h"

namespace Diza {

/// Says which shire each part of the world map's one mesh belongs to.
class BatchedWorldMapInfo final : public engine::Component {
public:
    struct DefaultShireStateOverwrite {
        std::string ShireName;
        ShireState State = ShireState::ReachableNoMission;

        FIELDS(ShireName, State)
    };

    std::vector<std::string> IndexToShireName;
    std::vector<Vec3> TokenPositions;  // by the shire's index
    std::vector<uint16_t> TriangleIndexToShireId;
    std::vector<DefaultShireStateOverwrite> DefaultShireStateOverwrites;

    FIELDS(IndexToShireName, TokenPositions, TriangleIndexToShireId, DefaultShireStateOverwrites)
};

/// The materials of shires, by continent and art id.
struct WorldMapVisualConfig {
    struct WorldMapAsset {
        std::string Id;
        Ref<engine::Material> ReachableMissionMaterial;
        Ref<engine::Material> UnreachableNoMissionMaterial;
        Ref<engine::Material> ReachableNoMissionMaterial;
        Ref<engine::Material> UnreachableMissionMaterial;
        Ref<engine::Material> BossMissionMaterial;

        FIELDS(Id, ReachableMissionMaterial, UnreachableNoMissionMaterial, ReachableNoMissionMaterial,
               UnreachableMissionMaterial, BossMissionMaterial)
    };
    struct WorldMapContinent {
        std::string Id;
        std::vector<WorldMapAsset> Assets;

        FIELDS(Id, Assets)
    };

    std::vector<WorldMapContinent> Continents;

    FIELDS(Continents)
};

class WorldMapVisualConfigObject final : public engine::Component {
public:
    WorldMapVisualConfig Config;

    FIELDS(Config)
};

enum class GraphType { Shires, Provinces };
ENUM_NAMES(GraphType, Shires, Provinces)

/// Marks where the nodes of a graph stand, for people who edit the map.
class GraphPositionHolder final : public engine::Component {
public:
    ::Diza::GraphType GraphType = ::Diza::GraphType::Shires;

    FIELDS((GraphType, "_GraphType"))
};

}  // namespace Diza
