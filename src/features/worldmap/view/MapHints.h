#pragma once
#include "base/Ptr.h"
#include "base/vectors.h"
#include <string>

namespace engine {
class Camera;
class SceneObject;
}  // namespace engine

namespace Diza {

class IAutoFitTooltipManager;
class IFeatureController;
class ProvinceController;
class WorldMapController;

/// Tells the player who taps a shire out of reach what comes before it.
class MapHints final : public base::Object {
public:
    MapHints(const WorldMapController& world, const ProvinceController& provinces, const IFeatureController& features,
             Ptr<IAutoFitTooltipManager> tooltips);

    /// Says what the player must free or explore before this shire can be reached. Empty if it is reached already.
    std::string WhatComesBefore(std::string_view shireId) const;
    /// `place` is in the 3D scene, `labels` the object above it that keeps the map's labels.
    void Show(std::string text, const Vec3& place, const engine::Camera& camera, engine::SceneObject& labels);
    void Hide();

private:
    const WorldMapController& _world;
    const ProvinceController& _provinces;
    const IFeatureController& _features;
    Ptr<IAutoFitTooltipManager> _tooltips;
    Ref<engine::SceneObject> _spot;
};

}  // namespace Diza
