#pragma once
#include "visuals/camera/gestures/GestureSystem.h"

namespace Diza {

/// Slows a drag down outside the boundary, and pulls the view back after the finger has lifted.
class RubberPanEffectSystem final : public CameraSystem<DragGestureComponent> {
public:
    static constexpr float VelocitySlowDownFactor = 0.9f;
    static constexpr float BounceBackAccelerationFactor = 0.1f;
    static constexpr float VectorSimilarityEpsilon = 10;  // degrees

    using CameraSystem::CameraSystem;

private:
    void React(DragGestureComponent drag) override;
};

/// Moves the camera by the drag's velocity. Removes the gesture when it has ended and come to rest.
class PanGroundSystem final : public CameraSystem<DragGestureComponent> {
public:
    using CameraSystem::CameraSystem;

private:
    void React(DragGestureComponent drag) override;
};

/// Lets the camera coast after the finger has lifted.
class PanGroundInertiaSystem final : public GestureSystem<DragGestureComponent> {
public:
    static constexpr float Friction = 0.15f;  // share of the velocity lost per frame
    static constexpr float Epsilon = 0.0001f;

private:
    void React(DragGestureComponent drag) override;
};

}  // namespace Diza
