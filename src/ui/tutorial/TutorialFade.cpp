#include "ui/tutorial/TutorialFade.h"
#include "engine/IClock.h"
#include "engine/Player.h"

namespace Diza {

void TutorialFade::Init(engine::UIRect& target, Times times, float elapsed) {
    _target = target;
    _times = times;
    _elapsed = elapsed;
    Show();
}

void TutorialFade::Show() {
    const float in = (_elapsed - _times.in) * _times.speed, out = 1 - (_elapsed - _times.out) * _times.speed;
    _target->SetAlpha(Clamp01(std::min(in, out)));
}

void TutorialFade::OnFrame() {
    if (!_target || (IsHalted && IsHalted())) return;
    _elapsed += static_cast<float>(engine::Player::Clock().DeltaTime());
    Show();
    if (_elapsed < _times.finish) return;
    if (const auto tell = std::exchange(OnFinished, nullptr)) tell();
}

}  // namespace Diza
