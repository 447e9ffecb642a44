#include "ui/widgets/HoldableButton.h"
#include "engine/Player.h"
#include "frame/Callback.h"

namespace Diza {

void HoldableButton::OnPress(bool isPressed) {
    _isPressed = isPressed;
    if (!isPressed) return;
    _increments = 1;
    _pressedTime = _multipliedTime = engine::Player::Clock().Time();
    _speed = MinSpeed;
    CallIfSet(ClickAction, 1);
}

void HoldableButton::OnFrame() {
    if (!_isPressed) return;
    constexpr int largestIncrement = 100'000'000;  // Keeps amounts in range, because owners add the increment to them.
    const engine::IClock& clock = engine::Player::Clock();
    const double now = clock.Time();
    if (now - _multipliedTime > 1 / MultiplySpeed) {
        _increments = std::min(_increments * 10, largestIncrement);
        _multipliedTime = now;
    }
    if (now - _pressedTime > 1 / _speed) {
        _pressedTime = now;
        CallIfSet(ClickAction, _increments);
    }
    _speed = std::max(MinSpeed, std::min(_speed + static_cast<float>(clock.DeltaTime()) * Acceleration, MaxSpeed));
}

}  // namespace Diza
