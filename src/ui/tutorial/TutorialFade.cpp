#include "ui/tutorial/TutorialFade.h"
#include "engine/IClock.h"
#include "engine/Player.h"

namespace Diza {

void TutorialFade::Init(engine::UIRect& target, float speed) {
    _target = target;
    _speed = speed;
}

void TutorialFade::FadeInInSeconds(float delay) {
    _target->SetAlpha(_alpha = 0);
    CallAfter(delay, [this] { _direction = 1; });
}

void TutorialFade::FadeOutIn(float seconds) {
    CallAfter(seconds, [this] { _direction = -1; });
}

void TutorialFade::OnFrame() {
    if (!_target || _direction == 0) return;
    _alpha = Clamp01(_alpha + _direction * _speed * static_cast<float>(engine::Player::Clock().DeltaTime()));
    _target->SetAlpha(_alpha);
    if (_alpha == (_direction > 0 ? 1 : 0)) _direction = 0;
}

}  // namespace Diza
