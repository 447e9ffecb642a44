#pragma once
#include "engine/scene/SceneObject.h"

namespace Diza {

/// Draws the particles of the systems under it to a place of the UI, where each arrives as its life ends.
class ParticleVelocityAttractor final : public engine::Component {
public:
    void SetTarget(Ref<engine::SceneObject> target) { _target = std::move(target); }
    /// A factor on the rate that the systems have.
    void SetParticleSpawnRate(float rate);
    /// Puts the particles in front of screens and popups.
    void FixSortOrder();

    void OnFrame() override;

    FIELDS()

private:
    Ref<engine::SceneObject> _target;
};

}  // namespace Diza
