#pragma once
#include "engine/input/GestureKit.h"

namespace Diza {

class IGridUtility;

/// Receives the gestures of the recogniser on the same object, and stores them with their ground positions in Repo.
class GestureBehaviour : public engine::Component {
protected:
    /// Returns false without a camera, and in a scene that remains for a moment after a reload of the game.
    bool SeesTheGround() const;
    Vec3 GroundAt(Vec2 screen) const;

    engine::Service<IGridUtility> _gridUtility{this};
};

/// Zooms in on the first double tap, out on the next, and so on.
class TapBehaviour final : public GestureBehaviour {
public:
    void OnDoubleTap(engine::Gesture& gesture);
    ACTIONS(OnDoubleTap)
};

class DragBehaviour final : public GestureBehaviour {
public:
    void OnDrag(engine::Gesture& gesture);
    ACTIONS(OnDrag)
};

class PinchBehaviour final : public GestureBehaviour {
public:
    void OnPinch(engine::Gesture& gesture);
    ACTIONS(OnPinch)
};

}  // namespace Diza
