#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Marks a ship of the world map that opens the shop.
class WorldMapClickableShopElement final : public engine::Component {};

/// Holds the callbacks that scripts set for the fog of war. Two numbers are the coordinates of a tile.
class FoWCallbacks final : public engine::Component {
public:
    /// Returns the first instance in the scene, or null.
    static FoWCallbacks* FindInstance() {
        if (!_instance) _instance = engine::FindComponent<FoWCallbacks>();
        return _instance.Get();
    }

    std::function<int(int, int)> TestCall;
    std::function<bool(int, int, int, int)> VisibilityTest;
    std::function<void(int, int)> OnTileFirstVisible, OnTileBecomesVisible, OnTileBecomesExplored, OnTileBecomesHidden;
    std::function<void(engine::SceneObject*)> OnNonPlayerUnitBecomesVisible, OnNonPlayerUnitBecomesExplored,
        OnNonPlayerUnitBecomesHidden;
    std::function<engine::SceneObject*(engine::SceneObject*)> OnAddGhost;
    std::function<void(engine::SceneObject* object, engine::SceneObject* ghost)> OnRemoveGhost;

private:
    static inline Ref<FoWCallbacks> _instance;
};

/// A placeholder for a button for achievements, which the game doesn't have.
class OpenAchievements final : public engine::Component {
public:
    void OpenAchievementsUI() {}

    ACTIONS(OpenAchievementsUI)
};

class MissionsController {};

}  // namespace Diza
