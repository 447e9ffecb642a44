#pragma once
#include "visuals/camera/gestures/GestureSystem.h"

namespace Diza {

/// Slows a pinch down outside the zoom limits, and pulls the zoom back after the fingers have lifted.
class ZoomRubberEffectSystem final : public CameraSystem<PinchGestureComponent> {
public:
    static constexpr float SlowDownFactorZoomOut = 0.02f;
    static constexpr float SlowDownFactorZoomIn = 0.01f;
    static constexpr float BounceBackSlowDownFactor = 0.8f;
    static constexpr float BounceBackThreshold = 0.1f;

    using CameraSystem::CameraSystem;

private:
    void React(PinchGestureComponent pinch) override;
};

/// Zooms so that the same ground stays below both fingers.
class ZoomGroundSystem final : public CameraSystem<PinchGestureComponent> {
public:
    static constexpr int ZoomRefineSteps = 10;

    using CameraSystem::CameraSystem;

private:
    void React(PinchGestureComponent pinch) override;
    void FindPerfectZoom(const PinchGestureComponent& pinch);
};

/// Zooms by a fixed share of the pinch.
class ZoomTrivialSystem final : public CameraSystem<PinchGestureComponent> {
public:
    using CameraSystem::CameraSystem;

    float ZoomPinchFactor = 0.12f;

private:
    void React(PinchGestureComponent pinch) override;
};

/// Keeps the same point of the ground at the centre of the fingers.
class ZoomGroundPositionCorrectionSystem final : public CameraSystem<PinchGestureComponent> {
public:
    using CameraSystem::CameraSystem;

private:
    void React(PinchGestureComponent pinch) override;
};

/// Zooms all the way in or out after a double tap.
class ZoomDoubleTapSystem final : public CameraSystem<TapGestureComponent> {
public:
    using CameraSystem::CameraSystem;

private:
    void React(TapGestureComponent tap) override;
};

/// Lets the zoom coast after the fingers have lifted.
class ZoomGroundInertiaSystem final : public GestureSystem<PinchGestureComponent> {
    void React(PinchGestureComponent pinch) override;
};

}  // namespace Diza
