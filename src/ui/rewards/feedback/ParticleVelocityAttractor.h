#pragma once
#include "engine/scene/SceneObject.h"

namespace Diza {

/// Attracts the particles of the systems below it to a place of the UI, where each arrives at the end of its life.
class ParticleVelocityAttractor final : public engine::Component {
public:
    void SetTarget(Ref<engine::SceneObject> target) { _target = std::move(target); }
    /// Multiplies the spawn rate of the systems.
    void SetParticleSpawnRate(float rate);
    /// Draws the particles in front of all screens, but behind popups.
    void FixSortOrder();

    void OnFrame() override;

    FIELDS()

private:
    Ref<engine::SceneObject> _target;
};

}  // namespace Diza
