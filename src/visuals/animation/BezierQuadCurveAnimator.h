#pragma once
#include "base/Curve.h"
#include "engine/scene/Component.h"

namespace Diza {

/// Flies its object on an arc.
class BezierQuadCurveAnimator final : public engine::Component {
public:
    struct Tangent {
        float Height = 0;
        float Shift = 0;  // along the way
        FIELDS(Height, Shift)
    };

    /// Abandons a running flight, whose callback then never comes.
    void MoveOnBezierQuad(const Vec3& origin, const Vec3& destination, std::function<void()> onFinish);

    Tangent OriginTangent;
    Tangent DestinationTangent;
    Curve SamplingCurve = Curve::Linear();
    float Speed = 2;        // along the straight line
    float Damping = 0.03f;  // seconds

    FIELDS(OriginTangent, DestinationTangent, SamplingCurve, Speed, Damping)

private:
    engine::Routine MoveOnCurve(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, std::function<void()> onFinish);

    engine::RoutineHandle _moveOnCurve;
    Vec3 _velocity;  // carried over from flight to flight
};

}  // namespace Diza
