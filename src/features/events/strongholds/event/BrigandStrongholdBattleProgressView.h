#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UIProgressBar.h"
#include "features/events/strongholds/event/BrigandStrongholdViewData.h"
#include "ui/kit/BaseView.h"

namespace Diza {

/// One battle of a series.
class BrigandStrongholdBattleStepView final : public BaseView {
public:
    void Complete(bool isComplete) { _completeSprite->SetActive(isComplete); }
    void ShowCompleteAnimation();

    FIELDS_OF(BaseView, _completeSprite, _animator)

private:
    Ref<engine::SceneObject> _completeSprite;
    Ref<engine::Animator> _animator;
};

/// Shows the battles of a series along a bar, which is animated after a win.
class BrigandStrongholdBattleProgressView final : public BaseViewOf<BrigandStrongholdBattleProgressViewData> {
public:
    void OnFrame() override;

    FIELDS_OF(BaseView, _progressBar, _battles, _duration, _delay)

private:
    void OnDataContextUpdate(const BrigandStrongholdBattleProgressViewData& data) override;
    engine::Routine AnimateAfterDelay();
    /// Returns the value of the bar after this many wins.
    float ShareOf(int level) const;

    Ref<engine::UIProgressBar> _progressBar;
    std::vector<Ref<BrigandStrongholdBattleStepView>> _battles;
    float _duration = 2;  // in seconds
    float _delay = 0.2f;
    float _elapsedTime = 0;
    bool _animate = false;
};

}  // namespace Diza
