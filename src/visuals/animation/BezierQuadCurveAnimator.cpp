#include "visuals/animation/BezierQuadCurveAnimator.h"
#include "visuals/motion.h"

namespace Diza {

void BezierQuadCurveAnimator::MoveOnBezierQuad(const Vec3& origin, const Vec3& destination,
                                               std::function<void()> onFinish) {
    const Vec3 way = (destination - origin).Normalized();
    const auto offset = [&](const Tangent& tangent) { return way * tangent.Shift + Vec3::Up * tangent.Height; };
    StopRoutine(_moveOnCurve);
    _moveOnCurve =
        StartRoutine(MoveOnCurve(origin, origin + offset(OriginTangent), destination + offset(DestinationTangent),
                                 destination, std::move(onFinish)));
}

engine::Routine BezierQuadCurveAnimator::MoveOnCurve(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3,
                                                     std::function<void()> onFinish) {
    Transform().SetPosition(p0);
    const float duration = Distance(p0, p3) / Speed;
    for (const GameStopwatch watch; watch.Elapsed() < duration;) {
        const Vec3 target = CubicBezier(SamplingCurve.Evaluate(watch.Elapsed() / duration), p0, p1, p2, p3);
        Transform().SetPosition(SmoothDamp(Transform().Position(), target, _velocity, Damping, FrameTime()));
        co_yield engine::NextFrame{};
    }
    Transform().SetPosition(p3);
    if (onFinish) onFinish();
}

}  // namespace Diza
