#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Repeats its click while it is held, faster and faster, and in steps that grow tenfold.
class HoldableButton final : public engine::Component {
public:
    float MinSpeed = 2;  // in clicks per second
    float MaxSpeed = 10;
    float Acceleration = 10;
    float MultiplySpeed = 1;  // how often per second the step grows
    std::function<void(int increment)> ClickAction;

    void OnPress(bool isPressed);
    void OnFrame() override;
    void OnDisabled() override { _isPressed = false; }

    FIELDS(MinSpeed, MaxSpeed, Acceleration, MultiplySpeed)
    ACTIONS(OnPress)

private:
    bool _isPressed = false;
    double _pressedTime = 0;  // the time of the last click
    double _multipliedTime = 0;
    float _speed = 0;
    int _increments = 1;
};

}  // namespace Diza
