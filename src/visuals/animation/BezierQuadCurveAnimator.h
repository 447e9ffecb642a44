#pragma once
#include "base/Curve.h"
#include "engine/scene/Component.h"

namespace Diza {

/// Moves its object along an arc.
class BezierQuadCurveAnimator final : public engine::Component {
public:
    struct Tangent {
        float Height = 0;
        float Shift = 0;  // along the straight line
        FIELDS(Height, Shift)
    };

    /// Replaces a flight in progress. The callback of that flight is never called.
    void MoveOnBezierQuad(const Vec3& origin, const Vec3& destination, std::function<void()> onFinish);

    Tangent OriginTangent;
    Tangent DestinationTangent;
    Curve SamplingCurve = Curve::Linear();
    float Speed = 2;        // units per second, measured along the straight line
    float Damping = 0.03f;  // smoothing time in seconds

    FIELDS(OriginTangent, DestinationTangent, SamplingCurve, Speed, Damping)

private:
    engine::Routine MoveOnCurve(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, std::function<void()> onFinish);

    engine::RoutineHandle _moveOnCurve;
    Vec3 _velocity;  // kept between flights
};

}  // namespace Diza
