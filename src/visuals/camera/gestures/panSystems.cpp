#include "visuals/camera/gestures/panSystems.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

void RubberPanEffectSystem::React(DragGestureComponent drag) {
    if (!_camera.IsCameraViewPortOutOfBoundary()) return;
    const Vec2 back = _camera.VectorToPanBoundary();
    const auto leadsBack = [&](Vec2 velocity) { return Angle(velocity, back) < VectorSimilarityEpsilon; };
    Vec2 velocity = drag.velocity;
    if (drag.HasEnded()) {
        velocity += back * BounceBackAccelerationFactor;
        if (leadsBack(velocity) && velocity.Length() > back.Length()) velocity = back;
    } else if (!leadsBack(velocity)) {
        velocity += MoveTowards(Vec2::Zero, back, velocity.Length()) * VelocitySlowDownFactor;
    }
    Repo::ExchangeDrag(velocity);
}

void PanGroundSystem::React(DragGestureComponent drag) {
    if (drag.HasEnded() && drag.velocity == Vec2::Zero) return Repo::Core().Remove<DragGestureComponent>();
    _camera.MoveCameraHolder(drag.velocity);
    if (_camera.IsCameraViewPortOutOfBoundary()) Repo::ExchangeDrag(Vec2::Zero);
}

void PanGroundInertiaSystem::React(DragGestureComponent drag) {
    if (!drag.HasEnded() || drag.velocity == Vec2::Zero) return;
    const Vec2 lost = drag.velocity * Friction;
    const bool rests = std::abs(lost.x) < Epsilon && std::abs(lost.y) < Epsilon;
    Repo::ExchangeDrag(rests ? Vec2::Zero : drag.velocity - lost);
}

}  // namespace Diza
