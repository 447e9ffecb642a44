/*
 * Moves effects or switches them on and off over time. TrailBezierMover needs Init before it
 * starts, because its routine ends at once without both objects. It reads their positions again
 * each frame, while FxDriver keeps the two positions taken at its start. FxTimer repeats its cycle
 * without an end of its own.
 */
#include "visuals/effects/effectMovers.h"
#include "engine/drawing/LineRenderer.h"
#include "foundation/logging/DebugLog.h"
#include "visuals/behaviours/lifetimeScripts.h"

namespace Diza {

void TrailBezierMover::Init(Ref<engine::SceneObject> from, Ref<engine::SceneObject> target, float duration,
                            float startVelocity, float endVelocity) {
    _from = from;
    _target = target;
    _duration = duration;
    _startVelocity = Vec3::Up * startVelocity;
    _endVelocity = endVelocity;
    Transform().SetPosition(PositionOf(from));
}

engine::Routine TrailBezierMover::Move() {
    const GameStopwatch watch;
    for (bool hasArrived = false; !hasArrived && _from && _target;) {
        // Decided before the position is computed, so the last step uses exactly 1. A duration of
        // 0 counts as arrived at once and never reaches the division.
        hasArrived = watch.Elapsed() >= _duration;
        const Vec3 start = PositionOf(_from), end = PositionOf(_target);
        // The third control point lies beyond the target: from x = 0 to x = 10 with an end
        // velocity of 2, it is at x = 12.
        Transform().SetPosition(CubicBezier(hasArrived ? 1 : watch.Elapsed() / _duration, start, start + _startVelocity,
                                            end + (end - start).Normalized() * _endVelocity, end));
        co_yield engine::NextFrame{};
    }
    // Also reached when either object disappears on the way.
    if (auto* trail = Get<engine::TrailRenderer>()) trail->SetEnabled(false);
    Object().AddComponent<ForceDestroyAfterAllComplete>();
}

void FxDriver::OnStarted() {
    _journey = {};
    _source = PositionOf(SourcePosition);
    _target = PositionOf(TargetPosition);
}

void FxDriver::OnFrame() {
    if (EffectToDrive)
        EffectToDrive->Transform().SetPosition(MoveTowards(_source, _target, _journey.Elapsed() * Speed));
}

engine::Routine FxTimer::Loop() {
    while (true) {
        // With 1, 2 and 3 seconds for start, end and wait, the objects appear at 1, vanish at 3
        // and appear again at 7.
        co_yield engine::Seconds{StartAtSecond};
        DebugLog::Info("Check{0}", engine::Player::Clock().Time());
        Show(true);
        co_yield engine::Seconds{EndAtSecond};
        Show(false);
        co_yield engine::Seconds{WaitToStartInSecond};
    }
}

void FxTimer::Show(bool shown) {
    SetActiveIfSet(SourceAnimationContainer, shown);
    SetActiveIfSet(FxContainer, shown);
}

}  // namespace Diza
