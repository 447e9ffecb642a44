#pragma once
#include "visuals/behaviours/FadeAnimator.h"

namespace Diza {

/// Moves an arrow, bolt or spell to its target in a straight line.
class MissileComponent final : public engine::Component {
public:
    /// Follows a moving target, but takes the time for the initial distance. If the target is destroyed, it flies to
    /// its last position.
    void Shoot(Ref<engine::SceneObject> target, std::function<void()> onHit);
    /// Whether existing particles live to their end after it was stopped.
    bool OnlyStopEmitter() const { return _onlyStopEmitter; }

    void OnCreated() override;

    float metersPerSecond = 0;
    Ref<FadeAnimator> Fade;
    Ref<engine::SceneObject> BasicTrail;

    FIELDS(metersPerSecond, Fade, BasicTrail, _onlyStopEmitter)

private:
    engine::Routine Fly(Ref<engine::SceneObject> target, std::function<void()> onHit);

    bool _onlyStopEmitter = false;
};

}  // namespace Diza
