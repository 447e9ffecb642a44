#pragma once
#include "engine/scene/SceneObject.h"

namespace Diza {

/// Turns a disc about its forward axis, one segment of motion after the other. Degrees and seconds.
class WheelRotation {
public:
    void SetRotationTarget(Ref<engine::SceneObject> target);
    /// Begins a segment where the disc stands, without a mark.
    void Reset(float initialSpeed);
    /// The disc stops this far from the start of the segment.
    void SetMark(float value);

    void Update(float acceleration, float dt);
    /// Slows down, but never so much that the mark would not be reached.
    void TweenOut(float deceleration, float dt);

    float GetCurrentSpeed() const { return _currentSpeed; }
    /// Also without a mark.
    bool IsMarkHit() const { return _markHit; }
    /// From 0 to below 360.
    float GetWheelRotation() const { return _target->Transform().LocalEulerAngles().z; }

private:
    void TurnTo(float turned);

    Ref<engine::SceneObject> _target;
    float _currentSpeed = 0;
    float _initialAngle = 0;
    float _initialSpeed = 0;
    float _spinTime = 0;
    float _rotation = 0;  // since the segment began
    std::optional<float> _mark;
    bool _markHit = true;
};

}  // namespace Diza
