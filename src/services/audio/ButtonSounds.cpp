#include "services/audio/ButtonSounds.h"
#include "engine/Player.h"
#include "engine/ui/ButtonClicks.h"
#include "engine/ui/UIButton.h"
#include "frame/IAudioService.h"
#include "services/audio/UIPlaySound.h"

namespace Diza {

void ButtonSounds::OnCreated() {
    engine::Player::Current().Part<engine::ButtonClicks>().clicked.Add(this, &ButtonSounds::OnButtonClicked);
}

void ButtonSounds::OnButtonClicked(engine::UIButton& button) {
    if (!button.Get<UIPlaySound>()) _audio->Play2DSound(_click, {.Volume = _volume});
}

}  // namespace Diza
