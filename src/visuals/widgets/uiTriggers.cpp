#include "visuals/widgets/uiTriggers.h"
#include "engine/sound/Film.h"

namespace Diza {
namespace {

void PlayFromStart(engine::Tween& tween) {
    tween.PlayForward();  // must come first, because ResetToBeginning depends on the direction
    tween.ResetToBeginning();
}

template <class Tweens>
void PlayTweens(const Tweens& tweens, bool reverse) {
    for (const auto& tween : tweens)
        if (tween) reverse ? tween->PlayReverse() : PlayFromStart(*tween);
}

void SetFlag(const Ref<engine::Animator>& animator, const std::string& parameter) {
    if (animator && !parameter.empty()) animator->SetBool(parameter, true);
}

}  // namespace

void TriggerUIKitAlpha::TriggerAlpha() { PlayTweens(AlphaTweenObject, reverse); }

void TriggerUIKitColor::TriggerColor() { PlayTweens(AlphaTweenObject, reverse); }

void TriggerUIKitFromToForward::TriggerTweenTransform() { PlayFromStart(*TweenTransformObj); }

void TriggerUIKitScale::TriggerScale() { PlayFromStart(*TweenTransformObj); }

void ReverseTweenAlpha::PlayAlphaBackward() {
    if (!AlphaTweenComponent) return;
    AlphaTweenComponent->SetDelay(0);
    AlphaTweenComponent->PlayReverse();
}

void ResetTweensOnEnable::OnCreated() {
    for (engine::Tween* tween : Object().GetAll<engine::Tween>()) _tweeners.emplace_back(tween);
    if (!SetAlphaOnAwake) return;
    for (engine::AlphaTween* tween : Object().GetAll<engine::AlphaTween>()) tween->SetValue(0);
}

void ResetTweensOnEnable::RestartTweens() {
    for (const Ref<engine::Tween>& tween : _tweeners) {
        if (!tween || std::find(Exceptions.begin(), Exceptions.end(), tween) != Exceptions.end()) continue;
        tween->SetEnabled(true);
        if (tween->Object().IsActiveInHierarchy()) tween->ResetToBeginning();
    }
}

void ResetTweensOnEnable::OnPaused(bool paused) {
    if (!paused && _restartAfterPause) StartRoutine(RestartAfterFrame());
}

engine::Routine ResetTweensOnEnable::RestartAfterFrame() {
    co_yield engine::EndOfFrame{};
    RestartTweens();
}

void TriggerSingleUIAnimation::TriggerUIAnim() { SetFlag(Animator, ParameterTriggerToCall); }

void TriggerUIAnimation::TriggerUIAnim(int animatorNumber) {
    if (animatorNumber >= 0 && animatorNumber < std::min(std::ssize(AnimatorList), std::ssize(ParameterTriggerToCall)))
        SetFlag(AnimatorList[animatorNumber], ParameterTriggerToCall[animatorNumber]);
}

void RegimentRewardStartAnimation::StartAnimation() {
    if (AnimTrigger) AnimTrigger->TriggerUIAnim(0);
}

void TriggerVideoPlayback::OnStarted() {
    CallAfter(1, [this] { TriggerVideo(); });
}

void TriggerVideoPlayback::TriggerVideo() {
    if (!VideoToPlay.empty()) engine::Film::Play(VideoToPlay, Color::Black);
}

}  // namespace Diza
