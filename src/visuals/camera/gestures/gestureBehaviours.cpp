#include "visuals/camera/gestures/gestureBehaviours.h"
#include "engine/drawing/Camera.h"
#include "foundation/geometry/GridUtility.h"
#include "visuals/camera/gestures/Repo.h"

namespace Diza {

bool GestureBehaviour::SeesTheGround() const { return _gridUtility && engine::Camera::Main(); }

Vec3 GestureBehaviour::GroundAt(Vec2 screen) const { return _gridUtility->ScreenToWorldPosition(screen); }

void TapBehaviour::OnDoubleTap(engine::Gesture& gesture) {
    if (!SeesTheGround()) return;
    CoreRepository& core = Repo::Core();
    const bool zoomsIn = !core.Has<TapGestureComponent>() || !core.Get<TapGestureComponent>().zoomingIn;
    core.Replace(TapGestureComponent{Vec3(gesture.position), GroundAt(gesture.position), gesture.selection,
                                     gesture.taps, zoomsIn});
}

void DragBehaviour::OnDrag(engine::Gesture& gesture) {
    if (!SeesTheGround()) return;
    const Vec3 now = GroundAt(gesture.position), before = GroundAt(gesture.position - gesture.delta);
    Repo::Core().Replace(DragGestureComponent{now, GroundAt(gesture.startPosition),
                                              Vec2(now.z - before.z, before.x - now.x), gesture.phase,
                                              gesture.fingers.size() == 1 ? gesture.selection : nullptr});
}

void PinchBehaviour::OnPinch(engine::Gesture& gesture) {
    if (!SeesTheGround()) return;
    const engine::Gesture::Finger &first = At(gesture.fingers, 0), &second = At(gesture.fingers, 1);
    const FingersData previous{first.previousPosition, second.previousPosition, _gridUtility};
    const FingersData current{first.position, second.position, _gridUtility};
    Repo::Core().Replace(PinchGestureComponent{gesture.pinchDelta / 10, gesture.phase, previous.FingerWorldMidPoint(),
                                               current, previous});
}

}  // namespace Diza
