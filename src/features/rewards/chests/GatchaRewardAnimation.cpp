#include "features/rewards/chests/GatchaRewardAnimation.h"
#include "ui/utils/UIElementsHelper.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void GatchaRewardAnimation::PrepareSlots(size_t used) {
    _usedSlots = std::min(used, AlphaTweensToRest.size());
    for (size_t i = 0; i < AlphaTweensToRest.size(); ++i) SetActiveOf(AlphaTweensToRest[i], i < _usedSlots);
    Grid->Reposition();
}

void GatchaRewardAnimation::HideBackground() { SetActiveOf(_backgroundSprite, false); }

void GatchaRewardAnimation::AlphaAnimation() {
    Object().SetActive(true);
    Grid->Reposition();
    if (_isSkipped) return;
    ResetTweens();
    for (size_t i = 0; i < _usedSlots; ++i) {
        for (const Ref<engine::Tween>& tween :
             {Ref<engine::Tween>(AlphaTweensToRest[i]), TransormTweensToReset.at(i)}) {
            tween->SetDelay(SecondsPerSlot * static_cast<float>(i));
            tween->PlayForward();
        }
    }
    if (_usedSlots == 0) return ShowButtons();
    AlphaTweensToRest[_usedSlots - 1]->SetFinished(this, &GatchaRewardAnimation::ShowButtons);
}

void GatchaRewardAnimation::ResetTweens() {
    if (_isSkipped) return;
    for (const auto& tween : TransormTweensToReset) UITweenerExtensions::ResetToForwardBeginning(*tween);
    for (const auto& tween : AlphaTweensToRest) {
        UITweenerExtensions::ResetToForwardBeginning(*tween);
        tween->finished.Clear();
    }
}

void GatchaRewardAnimation::PlayAlphaOff() {
    if (AlphaOffTween) AlphaOffTween->PlayForward();
}

void GatchaRewardAnimation::Skip() {
    if (std::exchange(_isSkipped, true)) return;
    const auto finish = [](engine::Tween& tween) {
        tween.SetEnabled(false);
        tween.Sample(1);
    };
    MainWidget->SetAlpha(1);
    for (const auto& tween : AlphaTweensToRest) finish(*tween);
    for (const auto& tween : TransormTweensToReset) finish(*tween);
    ShowButtons();
}

void GatchaRewardAnimation::ShowButtons() {
    Buttons->SetActive(true);
    CallIfSet(OnButtonsShown);
}

}  // namespace Diza
