#include "features/events/wheel/WheelRotation.h"

namespace Diza {

void WheelRotation::SetRotationTarget(Ref<engine::SceneObject> target) {
    _target = std::move(target);
    _initialAngle = GetWheelRotation();
}

void WheelRotation::Reset(float initialSpeed) {
    _spinTime = 0;
    _initialSpeed = _currentSpeed = initialSpeed;
    _initialAngle = GetWheelRotation();
    _rotation = 0;
    _mark.reset();
    _markHit = true;
}

void WheelRotation::SetMark(float value) {
    _mark = value;
    _markHit = false;
}

void WheelRotation::Update(float acceleration, float dt) {
    _spinTime += dt;
    _currentSpeed = _initialSpeed + acceleration * _spinTime;
    TurnTo(_initialSpeed * _spinTime + _spinTime * (acceleration * 0.5f * _spinTime));
}

void WheelRotation::TweenOut(float deceleration, float dt) {
    constexpr float slowest = 5;
    _spinTime += dt;
    TurnTo(_rotation + _currentSpeed * dt);
    _currentSpeed = _markHit ? 0 : std::max(slowest, _initialSpeed - _spinTime * deceleration);
}

void WheelRotation::TurnTo(float turned) {
    if (_mark && !_markHit && turned >= *_mark) {
        _markHit = true;
        turned = *_mark;
    }
    if (_target) _target->Transform().SetLocalEulerAngles({0, 0, std::fmod(turned + _initialAngle, 360.0f)});
    _rotation = turned;
}

}  // namespace Diza
