#pragma once
#include "base/Curve.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIWidget.h"

namespace Diza {

/// The hit points of a stack's front soldier. Two bars slide to a new value, one behind the other, and then fade out.
class HealthBar final : public engine::Component {
public:
    // The remaining share of the difference, over seconds.
    Curve ForegroundProgressAnimationCurve = Curve::EaseInOut(0, 1, 0.2f, 0);
    Curve BackgroundProgressAnimationCurve = Curve::EaseInOut(0.3f, 1, 0.8f, 0);
    Ref<engine::UIProgressBar> ForegroundProgressBar, BackgroundProgressBar;
    Ref<engine::Tween> FadeOutTween;
    Ref<engine::UIWidget> Widget;

    void SetProgressImmediately(float value);
    void SetProgress(float value);
    /// Returns true only after the bar has also faded out.
    bool IsFinished() const { return !_isAnimating; }
    void SetVisibility(bool isVisible) { Object().SetActive(isVisible); }
    void HandleOnFadeOutTweenFinished();

    void OnFrame() override;

    FIELDS(ForegroundProgressAnimationCurve, BackgroundProgressAnimationCurve, ForegroundProgressBar,
           BackgroundProgressBar, FadeOutTween, Widget)
    ACTIONS(HandleOnFadeOutTweenFinished)

private:
    void Advance(float deltaTime);

    bool _isAnimating = false;
    float _foregroundProgressDelta = 0;
    float _backgroundProgressDelta = 0;
    float _elapsedTime = 0;
    float _timeFinishedAnimating = 0;
    float _endProgress = 0;
};

}  // namespace Diza
