#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Spins its object after a push. The spin starts softly and fades out.
class SpringRotateWidget final : public engine::Component {
public:
    float SmoothTime = 0.2f;
    float SlowDownSpeed = 2;

    /// In degrees per frame. Replaces the previous push.
    void RotateWidget(const Vec3& delta) { _target = delta; }
    void Reset();

    void OnFrame() override;

    FIELDS(SmoothTime, SlowDownSpeed)

private:
    Vec3 _target, _current, _velocity;
};

}  // namespace Diza
