#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UIWidget.h"

namespace Diza {

/// Fades out a quest card's buttons before the card flips, and fades them in afterwards.
class AllianceQuestCardButtonView final : public engine::Component {
public:
    void FadeOut() { Play(1, *_buttonAnimator, "FadeOut"); }
    void AnimationEventFadeOutComplete() { Play(Faded, *_cardAnimator, "Flip"); }
    void FadeIn() { Play(Faded, *_buttonAnimator, "FadeIn"); }
    void AnimationEventFadeInComplete() { SetAlpha(1); }
    bool IsFaded() const { return _container->Alpha() < 1; }
    void SetAlpha(float alpha) { _container->SetAlpha(std::max(alpha, 0.001f)); }

    FIELDS(_cardAnimator, _buttonAnimator, _container)
    ACTIONS(AnimationEventFadeOutComplete, AnimationEventFadeInComplete)

private:
    static constexpr float Faded = 0.01f;

    void Play(float alpha, engine::Animator& animator, const char* trigger) {
        SetAlpha(alpha);
        animator.SetTrigger(trigger);
    }

    Ref<engine::Animator> _cardAnimator, _buttonAnimator;
    Ref<engine::UIWidget> _container;
};

}  // namespace Diza
