#include "visuals/camera/gestures/zoomSystems.h"
#include "engine/drawing/Camera.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {
namespace {

bool IsSpent(const PinchGestureComponent& pinch) { return pinch.HasEnded() && std::abs(pinch.delta) <= 0.00001f; }

}  // namespace

void ZoomRubberEffectSystem::React(PinchGestureComponent pinch) {
    if (!_camera.IsOutOfZoomBounce()) return;
    const float back = _camera.DeltaZoomToBound();
    if (!pinch.HasEnded()) {
        const float slowed = pinch.delta * (pinch.delta < 0 ? SlowDownFactorZoomOut : SlowDownFactorZoomIn);
        Repo::ReplacePinchDelta(pinch.delta * back > 0 ? pinch.delta : slowed);
    } else if (std::abs(back * BounceBackSlowDownFactor) < BounceBackThreshold) {
        Repo::Core().Remove<PinchGestureComponent>();
    } else {
        Repo::ReplacePinchDelta(back * BounceBackSlowDownFactor);
    }
}

void ZoomGroundSystem::React(PinchGestureComponent pinch) {
    if (IsSpent(pinch)) return Repo::Core().Remove<PinchGestureComponent>();
    if (pinch.HasEnded() || _camera.IsOutOfZoomBounce()) {
        _camera.ZoomCamera(Clamp(pinch.delta, -1, 1));
        return Repo::ReplacePinchDelta(0);
    }
    FindPerfectZoom(pinch);
    if (_camera.IsOutOfZoomBounce()) Repo::ReplacePinchDelta(0);
}

/// Finds the share of the pinch at which the fingers span as much ground as before, by bisection.
void ZoomGroundSystem::FindPerfectZoom(const PinchGestureComponent& pinch) {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return;
    const float wantedGap = pinch.previousFingers.GapWorld();
    const Vec3 before = camera->Transform().LocalPosition();
    float low = 0.01f, high = 1;
    _camera.ZoomCamera(pinch.delta * (low + high) / 2);
    for (int step = 0; step < ZoomRefineSteps; ++step) {
        const float gap = pinch.currentFingers.GapWorld();
        if (std::abs(gap - wantedGap) <= 0.01f) return;
        camera->Transform().SetLocalPosition(before);
        const bool wentTooFar = (pinch.delta > 0) == (gap < wantedGap);
        (wentTooFar ? high : low) = (low + high) / 2;
        _camera.ZoomCamera(pinch.delta * (low + high) / 2);
    }
}

void ZoomTrivialSystem::React(PinchGestureComponent pinch) {
    if (IsSpent(pinch)) return Repo::Core().Remove<PinchGestureComponent>();
    constexpr float Stretch = 0.1f;  // how far a fast pinch gets beyond a limit at once
    if (pinch.HasEnded() || _camera.IsOutOfZoomBounce())
        _camera.ZoomCamera(Clamp(pinch.delta, -1, 1) * ZoomPinchFactor);
    else
        _camera.SetZoomPosition(Clamp(_camera.ZoomPosition() + pinch.delta * ZoomPinchFactor,
                                      _camera.MaxZoom() - Stretch, _camera.MinZoom() + Stretch));
    Repo::ReplacePinchDelta(0);
}

void ZoomGroundPositionCorrectionSystem::React(PinchGestureComponent pinch) {
    _camera.MatchGridPositionToScreenPosition(pinch.worldPosition, pinch.currentFingers.FingerMidPoint());
}

void ZoomDoubleTapSystem::React(TapGestureComponent tap) {
    if (Repo::Core().Has<PinchGestureComponent>()) return Repo::Core().Remove<TapGestureComponent>();
    constexpr float Seconds = 0.5f;
    _camera.StopCameraCoroutines();
    if (tap.zoomingIn)
        _camera.IncrementZoomTowardsMax(Seconds);
    else
        _camera.IncrementZoomTowardsMin(Seconds);
}

void ZoomGroundInertiaSystem::React(PinchGestureComponent pinch) {
    if (!pinch.HasEnded() || std::isnan(pinch.delta)) return;
    const float rest = pinch.delta * 0.75f;
    Repo::ReplacePinchDelta(std::abs(rest) <= 0.001f ? 0 : rest);
}

}  // namespace Diza
