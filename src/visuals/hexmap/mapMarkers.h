#pragma once
#include "engine/content/Assets.h"

/// The small components that an author puts on a battle map.
namespace Diza {

/// Says for which battles a group of props is shown.
class TilePropData final : public engine::Component {
public:
    std::string Continent;
    std::string VisualSwapID;

    FIELDS(Continent, VisualSwapID)
};

/// The props of a tile, and those that replace them in some battles.
class PropTileSetup final : public engine::Component {
public:
    void SetDefaultGroup(bool active);
    /// Shows the groups that match both, else the default one.
    void SelectPropForSetup(std::string_view continent, std::string_view visualSwapId);

    Ref<engine::SceneObject> DefaultPropGroup;
    std::vector<Ref<engine::SceneObject>> ExchangedPropGroups;  // each with a TilePropData

    FIELDS(DefaultPropGroup, ExchangedPropGroups)
};

/// A spot where, after a random wait and by some chance, one of a few effects plays.
class TerrainParticleData final : public engine::Component {
public:
    void SetData(float minTime, float maxTime, std::vector<std::string> particles, float chance);

    float MinTime() const { return _minTime; }
    float MaxTime() const { return _maxTime; }
    float Chance() const { return _chance; }
    const std::vector<std::string>& Particles() const { return _particles; }

    FIELDS(_minTime, _maxTime, _chance, _particles)

private:
    float _minTime = 0;
    float _maxTime = 0;
    float _chance = 0;
    std::vector<std::string> _particles;
};

/// Stands on the collider of one playable cell.
class PlayableAreaCollision final : public engine::Component {
public:
    void Set(int x, int z) { X = x, Z = z; }

    int X = 0;
    int Z = 0;

    FIELDS(X, Z)
};

/// The colliders of the playable cells, row by row.
class PlayableAreaCollisionList final : public engine::Component {
public:
    /// Of the group's children, on a new child of the group.
    static PlayableAreaCollisionList& CreatePlayableAreaCollisionList(engine::SceneObject& collisionGroup);
    /// Of two in one cell the later counts.
    void InsertCollisions(const std::vector<engine::SceneObject*>& collisions);

    int Width = 0;
    int Height = 0;
    std::vector<Ref<engine::SceneObject>> Collisions;

    FIELDS(Width, Height, Collisions)
};

/// What the editor's scene is built from.
class LevelCreationSetup final : public engine::Component {
public:
    Ref<engine::TextAsset> MapFile;
    Ref<engine::TextAsset> SpawnFile;
    int Continent = 0;
    Ref<engine::SceneObject> ContentRoot;

    FIELDS(MapFile, SpawnFile, Continent, ContentRoot)
};

/// Keeps its object out of merged meshes.
class IgnoreMeshMerger final : public engine::Component {};

/// For the baking of light maps.
class LightmapResolutionModificator final : public engine::Component {
public:
    float Multiplicator = 1;

    FIELDS(Multiplicator)
};

}  // namespace Diza
