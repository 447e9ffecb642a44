#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

namespace engine {
class UIButton;
}

namespace Diza {

/// The click of every button that has no UIPlaySound of its own.
class ButtonSounds final : public engine::Component {
public:
    void OnCreated() override;

    FIELDS(_click, _volume)

private:
    void OnButtonClicked(engine::UIButton& button);

    Ref<engine::AudioClip> _click;
    float _volume = 1;
};

}  // namespace Diza
