#include "visuals/animation/CatmullRomCurveAnimator.h"
#include "foundation/logging/DebugLog.h"
#include "visuals/motion.h"

namespace Diza {

struct CatmullRomCurveAnimator::Walk {
    Ref<engine::SceneObject> moved;
    Ref<engine::SceneObject> turned;
    std::vector<Vec3> points;
    Ref<engine::SceneObject> lookAt;
    float speed;
    float rotationSpeed;
    float finishRotationSpeed;
    std::function<void()> onFinishMove;
    std::function<void()> onFinish;

    /// Turns on the spot for one frame. Returns false once the object faces the point.
    bool TurnsTo(const Vec3& point, int frame) const {
        if (!moved || !turned) return false;
        const Quat target = ClampRotation(Quat::LookRotation(point - PositionOf(moved)));
        if (frame < ROTATION_MAX_FRAME && RotateTowards(turned->Transform(), target, finishRotationSpeed)) return true;
        turned->Transform().SetRotation(target);
        return false;
    }
};

engine::RoutineHandle CatmullRomCurveAnimator::AnimateOnCurve(
    Ref<engine::SceneObject> moveTransform, Ref<engine::SceneObject> rotationTransform, std::vector<Vec3> points,
    Ref<engine::SceneObject> lookAtOnFinish, float speed, float rotationSpeed, float finishRotationSpeed,
    std::function<void()> onFinishMove, std::function<void()> onFinish) {
    return StartRoutine(Follow({moveTransform, rotationTransform, std::move(points), lookAtOnFinish, speed,
                                rotationSpeed, finishRotationSpeed, std::move(onFinishMove), std::move(onFinish)}));
}

engine::Routine CatmullRomCurveAnimator::Follow(Walk walk) {
    const std::vector<Vec3>& points = walk.points;
    if (walk.lookAt && points.size() > 1)
        for (int frame = 0; walk.TurnsTo(points[1], frame); ++frame) co_yield engine::NextFrame{};

    for (size_t i = 0; i + 1 < points.size(); ++i) {
        if (walk.speed == 0) {
            DebugLog::Error("CatmullRomCurveAnimator canot animated with speed of 0");
            continue;
        }
        const float duration = Clamp(Distance(points[i], points[i + 1]) / walk.speed, 0, MAX_TIME_OUT);
        for (const GameStopwatch watch; watch.Elapsed() < duration && walk.moved && walk.turned;) {
            const Vec3 position = OnSegment(points, i, watch.Elapsed() / duration);
            const bool faces = walk.lookAt && i + 2 == points.size();
            const Vec3 direction = faces ? PositionOf(walk.lookAt) - position : position - PositionOf(walk.moved);
            walk.moved->Transform().SetPosition(position);
            if (direction != Vec3::Zero)  // in the first frame the object hasn't moved yet
                RotateTowards(walk.turned->Transform(), Quat::LookRotation(direction), walk.rotationSpeed);
            co_yield engine::NextFrame{};
        }
    }
    if (walk.moved && !points.empty()) walk.moved->Transform().SetPosition(points.back());
    if (walk.onFinishMove) walk.onFinishMove();

    for (int frame = 0; walk.lookAt && walk.TurnsTo(PositionOf(walk.lookAt), frame); ++frame)
        co_yield engine::NextFrame{};
    if (walk.onFinish) walk.onFinish();
}

Vec3 CatmullRomCurveAnimator::ComputeCatmullAt(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3,
                                               float t) {
    const float t2 = t * t, t3 = t2 * t;
    return p0 * (-0.5f * t3 + t2 - 0.5f * t) + p1 * (1.5f * t3 - 2.5f * t2 + 1) +
           p2 * (-1.5f * t3 + 2 * t2 + 0.5f * t) + p3 * (0.5f * t3 - 0.5f * t2);
}

Vec3 CatmullRomCurveAnimator::OnSegment(const std::vector<Vec3>& points, size_t segment, float t) {
    return ComputeCatmullAt(points[segment > 0 ? segment - 1 : 0], points[segment], points[segment + 1],
                            points[std::min(segment + 2, points.size() - 1)], t);
}

std::vector<Vec3> CatmullRomCurveAnimator::ResamplePoints(const std::vector<Vec3>& points, float sampleRate) {
    std::vector<Vec3> samples;
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        const int steps = sampleRate > 0 ? std::max(FloorToInt(Distance(points[i], points[i + 1]) / sampleRate), 1) : 1;
        for (int step = 0; step <= steps; ++step)
            samples.push_back(OnSegment(points, i, static_cast<float>(step) / static_cast<float>(steps)));
    }
    return samples;
}

bool CatmullRomCurveAnimator::RotateTowards(engine::Transform& rotationTransform, const Quat& target, float speed) {
    if (Angle(rotationTransform.Rotation(), target) <= speed) return false;
    rotationTransform.SetRotation(ClampRotation(base::RotateTowards(rotationTransform.Rotation(), target, speed)));
    return true;
}

}  // namespace Diza
