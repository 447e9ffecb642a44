#pragma once
#include "engine/ui/UIRect.h"

namespace Diza {

/// Fades a sprite or a panel in and out. While it is halted, such as behind a popup, its time stands still.
class TutorialFade final : public engine::Component {
public:
    /// In seconds from the start. Until the target fades in, it is transparent.
    struct Times {
        float speed = 1;  // alpha per second
        float in = 0;
        float out = std::numeric_limits<float>::infinity();
        float finish = std::numeric_limits<float>::infinity();
    };

    void Init(engine::UIRect& target, Times times, float elapsed = 0);

    void OnFrame() override;

    std::function<bool()> IsHalted;
    std::function<void()> OnFinished;

    FIELDS()

private:
    void Show();

    Ref<engine::UIRect> _target;
    Times _times;
    float _elapsed = 0;
};

}  // namespace Diza
