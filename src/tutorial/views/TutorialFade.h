#pragma once
#include "engine/ui/UIRect.h"

namespace Diza {

/// Fades a sprite or a whole panel in and out. A fade that was scheduled can't be withdrawn.
class TutorialFade final : public engine::Component {
public:
    /// The speed is alpha per second.
    void Init(engine::UIRect& target, float speed);
    /// It is transparent until then.
    void FadeInInSeconds(float delay);
    void FadeOutIn(float seconds);

    void OnFrame() override;

    FIELDS()

private:
    Ref<engine::UIRect> _target;
    float _speed = 1.3f;
    float _direction = 0;  // 1 in, -1 out
    float _alpha = 1;
};

}  // namespace Diza
