#pragma once
#include "engine/scene/SceneObject.h"

namespace Diza {

/// Turns a disc about its forward axis. A movement consists of segments. Units are degrees and seconds.
class WheelRotation {
public:
    void SetRotationTarget(Ref<engine::SceneObject> target);
    /// Starts a segment at the current angle, without a mark.
    void Reset(float initialSpeed);
    /// Sets the mark at which the disc stops, in degrees from the start of the segment.
    void SetMark(float value);

    void Update(float acceleration, float dt);
    /// Slows down, but keeps a minimum speed until the mark is reached.
    void TweenOut(float deceleration, float dt);

    float GetCurrentSpeed() const { return _currentSpeed; }
    /// Also true when there is no mark.
    bool IsMarkHit() const { return _markHit; }
    /// In degrees, from 0 to below 360.
    float GetWheelRotation() const { return _target->Transform().LocalEulerAngles().z; }

private:
    void TurnTo(float turned);

    Ref<engine::SceneObject> _target;
    float _currentSpeed = 0;
    float _initialAngle = 0;
    float _initialSpeed = 0;
    float _spinTime = 0;
    float _rotation = 0;  // the angle since the start of the segment
    std::optional<float> _mark;
    bool _markHit = true;
};

}  // namespace Diza
