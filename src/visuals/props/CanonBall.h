#pragma once
#include "visuals/animation/BezierQuadCurveAnimator.h"
#include "visuals/particles/particleScripts.h"

namespace Diza {

/// The projectile of a mortar.
class CanonBall final : public engine::Component {
public:
    void Fire(const Vec3& origin, const Vec3& destination, std::function<void()> onFinish) {
        Curve->MoveOnBezierQuad(origin, destination, std::move(onFinish));
    }
    /// Explodes at once, and calls back when the damage should be shown.
    void Boom(std::function<void()> onExplode);

    Ref<BezierQuadCurveAnimator> Curve;
    Ref<engine::SceneObject> Ball;
    Ref<FxParticles> TrailFx;
    Ref<FxParticles> ExplosionFx;
    float HurtUnitAfter = 0.2f;
    float DieAfter = 2;

    FIELDS(Curve, Ball, TrailFx, ExplosionFx, HurtUnitAfter, DieAfter)
};

}  // namespace Diza
