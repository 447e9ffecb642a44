#include "features/army/figure/SpringRotateWidget.h"
#include "engine/Player.h"

namespace Diza {

void SpringRotateWidget::Reset() {
    _target = _current = _velocity = Vec3();
    Transform().SetLocalRotation({});
}

void SpringRotateWidget::OnFrame() {
    const auto seconds = static_cast<float>(engine::Player::Clock().DeltaTime());
    if (seconds <= 0) return;
    _target = _target * (1 - Clamp01(seconds * SlowDownSpeed));
    _current = SmoothDamp(_current, _target, _velocity, SmoothTime, seconds);
    Transform().Rotate(_current);
}

}  // namespace Diza
