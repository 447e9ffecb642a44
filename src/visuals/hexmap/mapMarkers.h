#pragma once
#include "engine/content/Assets.h"

/// The small components that an author puts on a battle map.
namespace Diza {

/// Defines the battles in which a group of props is shown.
class TilePropData final : public engine::Component {
public:
    std::string Continent;
    std::string VisualSwapID;

    FIELDS(Continent, VisualSwapID)
};

/// The default props of a tile, and those that replace them in certain battles.
class PropTileSetup final : public engine::Component {
public:
    void SetDefaultGroup(bool active);
    /// Shows the groups that match both values, or the default group if there are none.
    void SelectPropForSetup(std::string_view continent, std::string_view visualSwapId);

    Ref<engine::SceneObject> DefaultPropGroup;
    std::vector<Ref<engine::SceneObject>> ExchangedPropGroups;  // each has a TilePropData

    FIELDS(DefaultPropGroup, ExchangedPropGroups)
};

/// A place where one of several effects is played after a random time, with a certain probability.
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

/// Marks the collider of a playable cell.
class PlayableAreaCollision final : public engine::Component {
public:
    void Set(int x, int z) { X = x, Z = z; }

    int X = 0;
    int Z = 0;

    FIELDS(X, Z)
};

/// The colliders of the playable cells, by row.
class PlayableAreaCollisionList final : public engine::Component {
public:
    /// Lists the colliders among the group's children, on a new child of the group.
    static PlayableAreaCollisionList& CreatePlayableAreaCollisionList(engine::SceneObject& collisionGroup);
    /// If two colliders have the same cell, the later one counts.
    void InsertCollisions(const std::vector<engine::SceneObject*>& collisions);

    int Width = 0;
    int Height = 0;
    std::vector<Ref<engine::SceneObject>> Collisions;

    FIELDS(Width, Height, Collisions)
};

/// The files from which the editor's scene is built.
class LevelCreationSetup final : public engine::Component {
public:
    Ref<engine::TextAsset> MapFile;
    Ref<engine::TextAsset> SpawnFile;
    int Continent = 0;
    Ref<engine::SceneObject> ContentRoot;

    FIELDS(MapFile, SpawnFile, Continent, ContentRoot)
};

/// Excludes its object from merged meshes.
class IgnoreMeshMerger final : public engine::Component {};

/// Used only when light maps are baked.
class LightmapResolutionModificator final : public engine::Component {
public:
    float Multiplicator = 1;

    FIELDS(Multiplicator)
};

}  // namespace Diza
