#include "visuals/camera/gestures/Repo.h"
#include "engine/Player.h"
#include "foundation/geometry/GridUtility.h"

namespace Diza {

Vec3 FingersData::Finger1WorldPosition() const { return gridUtility->ScreenToWorldPosition(finger1); }

Vec3 FingersData::Finger2WorldPosition() const { return gridUtility->ScreenToWorldPosition(finger2); }

Vec3 FingersData::FingerWorldMidPoint() const { return gridUtility->ScreenToWorldPosition(FingerMidPoint()); }

CoreRepository& Repo::Core() { return engine::Player::Current().Part<Repo>()._core; }

void Repo::ExchangeDrag(Vec2 velocity) {
    DragGestureComponent drag = Core().Get<DragGestureComponent>();
    drag.velocity = velocity;
    Core().Replace(std::move(drag));
}

void Repo::ReplacePinchDelta(float delta) {
    PinchGestureComponent pinch = Core().Get<PinchGestureComponent>();
    pinch.delta = delta;
    Core().Replace(std::move(pinch));
}

}  // namespace Diza
