#pragma once
#include "engine/ui/UIRect.h"

namespace Diza {

/// Fades a sprite or a panel in and out. A scheduled fade can't be cancelled.
class TutorialFade final : public engine::Component {
public:
    /// `speed` is in alpha per second.
    void Init(engine::UIRect& target, float speed);
    /// Until the fade begins, the target is transparent.
    void FadeInInSeconds(float delay);
    void FadeOutIn(float seconds);

    void OnFrame() override;

    FIELDS()

private:
    Ref<engine::UIRect> _target;
    float _speed = 1.3f;
    float _direction = 0;  // 1 while fading in, -1 while fading out
    float _alpha = 1;
};

}  // namespace Diza
