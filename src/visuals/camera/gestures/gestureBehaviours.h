#pragma once
#include "engine/input/GestureKit.h"

namespace Diza {

class IGridUtility;

/// Stands beside a recogniser and writes its gesture, with ground positions, into the repository.
class GestureBehaviour : public engine::Component {
public:
    void OnCreated() override;

protected:
    /// Not without a camera, and not while the scene outlasts a reload of the game.
    bool SeesTheGround() const;
    Vec3 GroundAt(Vec2 screen) const;

    Ref<IGridUtility> _gridUtility;
};

/// Double taps zoom in and out by turns.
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
