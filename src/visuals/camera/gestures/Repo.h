#pragma once
#include "engine/ecs/Repository.h"
#include "engine/input/GestureKit.h"

namespace Diza {

class IGridUtility;

/// The positions of two fingers, and of the ground below them in the camera's present view.
struct FingersData {
    Vec2 finger1;
    Vec2 finger2;
    Ref<IGridUtility> gridUtility;

    Vec2 FingerMidPoint() const { return (finger1 + finger2) / 2; }
    float Gap() const { return Distance(finger1, finger2); }
    Vec3 Finger1WorldPosition() const;
    Vec3 Finger2WorldPosition() const;
    Vec3 FingerWorldMidPoint() const;
    /// Ignores the height.
    float GapWorld() const { return Distance(Finger1WorldPosition().XZ(), Finger2WorldPosition().XZ()); }
};

struct DragGestureComponent {
    Vec3 worldPosition;
    Vec3 startWorldPosition;
    Vec2 velocity;  // see ICameraService
    engine::GesturePhase phase = engine::GesturePhase::None;
    Ref<engine::SceneObject> selection;

    bool HasEnded() const { return phase == engine::GesturePhase::Ended; }
};

struct PinchGestureComponent {
    float delta = 0;  // positive values zoom in
    engine::GesturePhase phase = engine::GesturePhase::None;
    Vec3 worldPosition;  // ground below the centre of the previous fingers
    FingersData currentFingers;
    FingersData previousFingers;

    bool HasEnded() const { return phase == engine::GesturePhase::Ended; }
};

struct TapGestureComponent {
    Vec3 screenPosition;
    Vec3 worldPosition;
    Ref<engine::SceneObject> selection;
    int numTaps = 0;
    bool zoomingIn = false;
};

using CoreRepository = engine::ecs::Repository<DragGestureComponent, PinchGestureComponent, TapGestureComponent>;

/// The current gestures, to which the camera's gesture systems react. It survives scene changes.
class Repo {
public:
    static CoreRepository& Core();

    // These keep all other fields and trigger the systems again.
    static void ExchangeDrag(Vec2 velocity);
    static void ReplacePinchDelta(float delta);

private:
    CoreRepository _core;
};

}  // namespace Diza
