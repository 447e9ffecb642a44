#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

namespace Diza {

class IAudioService;

/// Plays the sound of a button or a popup list.
class UIPlaySound final : public engine::Component {
public:
    enum class Trigger { OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease, Custom, OnEnable, OnDisable };

    bool canPlay() const;
    void Play();
    void OnPressUI(bool isPressed);
    void OnClickCallback() { Play(); }
    void HookEvents();

    void OnCreated() override { HookEvents(); }
    void OnEnabled() override;
    void OnDisabled() override;

    Ref<engine::AudioClip> audioClip;
    Trigger trigger = Trigger::OnClick;
    float volume = 1;
    float pitch = 1;

    FIELDS(audioClip, trigger, volume, pitch)
    ACTIONS(Play, OnPressUI)

private:
    engine::Service<IAudioService> _audio{this};
    bool mIsOver = false;
};
ENUM_NAMES(UIPlaySound::Trigger, OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease, Custom, OnEnable, OnDisable)

}  // namespace Diza
