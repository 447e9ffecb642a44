#include "services/audio/UIPlaySound.h"

#include "engine/Application.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIPopupList.h"
#include "frame/IAudioService.h"

namespace Diza {

void UIPlaySound::HookEvents() {
    if (trigger != Trigger::OnClick && trigger != Trigger::OnPress) return;
    if (auto* button = Get<engine::UIButton>()) button->clicks.Add(this, &UIPlaySound::OnClickCallback);
    for (auto* list : Object().GetAll<engine::UIPopupList>()) list->changes.Add(this, &UIPlaySound::OnClickCallback);
}

bool UIPlaySound::canPlay() const {
    const auto* button = Get<engine::UIButton>();
    return IsEnabled() && (!button || button->IsClickable());
}

void UIPlaySound::Play() {
    if (IsEnabled()) _audio->Play2DSound(audioClip, {volume, pitch, false});
}

void UIPlaySound::OnEnabled() {
    if (trigger == Trigger::OnEnable) Play();
}

void UIPlaySound::OnDisabled() {
    if (trigger == Trigger::OnDisable && !engine::Application::IsQuitting()) Play();
}

void UIPlaySound::OnPressUI(bool isPressed) {
    if (trigger == Trigger::OnPress && std::exchange(mIsOver, isPressed) == isPressed) return;
    if (canPlay() && trigger == (isPressed ? Trigger::OnPress : Trigger::OnRelease)) Play();
}

}  // namespace Diza
