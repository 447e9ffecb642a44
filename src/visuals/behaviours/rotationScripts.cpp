/*
 * Rotates objects about an axis, either by adding a step for the time since the last frame or by
 * computing the whole angle from a clock.
 */
#include "visuals/behaviours/rotationScripts.h"
#include "foundation/time/DizaTime.h"
#include "visuals/motion.h"

namespace Diza {
namespace {

Quat TurnAbout(AxisToRotate axis, double degrees) {
    constexpr Vec3 Axes[] = {Vec3::Right, Vec3::Up, Vec3::Forward};
    // Wraps the angle while it is still a double, so large values keep their precision as a float:
    // 725 becomes 5.
    return Quat::AngleAxis(static_cast<float>(Repeat(degrees, 360)), At(Axes, static_cast<int>(axis)));
}

}  // namespace

void RotateAroundCenter::OnStarted() { _lastUpdate = DizaTime::UtcNow(); }

void RotateAroundCenter::OnFrame() {
    if (_secPerRotation == 0) return;
    const DateTime now = DizaTime::UtcNow();
    // Stores the new time and yields the old one in a single step.
    const double seconds = (now - std::exchange(_lastUpdate, now)).TotalSeconds();
    Transform().SetLocalRotation(Transform().LocalRotation() * TurnAbout(_axis, 360 / _secPerRotation * seconds));
}

void SyncRotateAroundCenter::OnFrame() {
    // Replaces the rotation instead of adding to it. At 90 degrees per second with offset 45, time
    // 5 gives 495, thus 135.
    Transform().SetLocalRotation(TurnAbout(_axis, engine::Player::Clock().Time() * _degreePerSec + _offetDegree));
}

void RotateChildOnAxis::OnFrame() { Transform().Rotate({0, 0, RotationSpeed * FrameTime()}); }

}  // namespace Diza
