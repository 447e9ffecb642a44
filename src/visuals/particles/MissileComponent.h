#pragma once
#include "visuals/behaviours/FadeAnimator.h"

namespace Diza {

/// Flies an arrow, bolt or spell in a straight line.
class MissileComponent final : public engine::Component {
public:
    /// Follows a target that moves, in the time that the first distance takes. It also arrives when the target is gone.
    void Shoot(Ref<engine::SceneObject> target, std::function<void()> onHit);
    /// Whether its particles run out when it is stopped.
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
