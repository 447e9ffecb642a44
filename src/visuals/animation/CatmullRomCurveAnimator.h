#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Walks a unit along a smooth curve through the tiles of its path. It doesn't stop an earlier walk.
class CatmullRomCurveAnimator final : public engine::Component {
public:
    static constexpr float MAX_TIME_OUT = 2;  // seconds for one segment
    static constexpr int ROTATION_MAX_FRAME = 15;

    /// The first point is where it starts. Speed counts units a second, both rotation speeds degrees a frame.
    engine::RoutineHandle AnimateOnCurve(Ref<engine::SceneObject> moveTransform,
                                         Ref<engine::SceneObject> rotationTransform, std::vector<Vec3> points,
                                         Ref<engine::SceneObject> lookAtOnFinish, float speed, float rotationSpeed,
                                         float finishRotationSpeed, std::function<void()> onFinishMove,
                                         std::function<void()> onFinish);

    /// From p1 (0) to p2 (1).
    static Vec3 ComputeCatmullAt(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3, float t);
    /// Each segment with both its ends, so inner points come twice.
    static std::vector<Vec3> ResamplePoints(const std::vector<Vec3>& points, float sampleRate);
    /// False, and nothing turns, when the target is no farther than `speed` degrees.
    static bool RotateTowards(engine::Transform& rotationTransform, const Quat& target, float speed);
    /// Only the turn about the vertical axis.
    static Quat ClampRotation(const Quat& rotation) { return Quat::Euler(0, rotation.EulerAngles().y, 0); }

private:
    struct Walk;

    static Vec3 OnSegment(const std::vector<Vec3>& points, size_t segment, float t);
    static engine::Routine Follow(Walk walk);
};

}  // namespace Diza
