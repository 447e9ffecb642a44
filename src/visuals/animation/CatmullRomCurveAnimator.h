#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Moves a unit along a smooth curve through the tiles of its path. Starting another walk doesn't stop the first one.
class CatmullRomCurveAnimator final : public engine::Component {
public:
    static constexpr float MAX_TIME_OUT = 2;  // in seconds, for one segment
    static constexpr int ROTATION_MAX_FRAME = 15;

    /// The first point is the start. `speed` is in units per second, both rotation speeds are in degrees per frame.
    engine::RoutineHandle AnimateOnCurve(Ref<engine::SceneObject> moveTransform,
                                         Ref<engine::SceneObject> rotationTransform, std::vector<Vec3> points,
                                         Ref<engine::SceneObject> lookAtOnFinish, float speed, float rotationSpeed,
                                         float finishRotationSpeed, std::function<void()> onFinishMove,
                                         std::function<void()> onFinish);

    /// Returns the point between p1 (t = 0) and p2 (t = 1).
    static Vec3 ComputeCatmullAt(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3, float t);
    /// Returns the points of each segment with both its ends, so inner points appear twice.
    static std::vector<Vec3> ResamplePoints(const std::vector<Vec3>& points, float sampleRate);
    /// Does nothing and returns false if the target is at most `speed` degrees away.
    static bool RotateTowards(engine::Transform& rotationTransform, const Quat& target, float speed);
    /// Returns only the rotation about the vertical axis.
    static Quat ClampRotation(const Quat& rotation) { return Quat::Euler(0, rotation.EulerAngles().y, 0); }

private:
    struct Walk;

    static Vec3 OnSegment(const std::vector<Vec3>& points, size_t segment, float t);
    static engine::Routine Follow(Walk walk);
};

}  // namespace Diza
