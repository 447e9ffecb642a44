#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

namespace engine {
class UIButton;
}

namespace Diza {

class IAudioService;

/// Plays the click sound of all buttons without a UIPlaySound of their own.
class ButtonSounds final : public engine::Component {
public:
    void OnCreated() override;

    FIELDS(_click, _volume)

private:
    void OnButtonClicked(engine::UIButton& button);

    engine::Service<IAudioService> _audio{this};
    Ref<engine::AudioClip> _click;
    float _volume = 1;
};

}  // namespace Diza
