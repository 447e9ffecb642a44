#include "battle/ui/amounts/HealthBar.h"
#include "engine/Player.h"
#include "ui/utils/UIElementsHelper.h"

namespace Diza {

void HealthBar::SetProgressImmediately(float value) {
    ForegroundProgressBar->SetValue(value);
    BackgroundProgressBar->SetValue(value);
}

void HealthBar::SetProgress(float value) {
    _endProgress = value;
    _foregroundProgressDelta = ForegroundProgressBar->Value() - value;
    _backgroundProgressDelta = BackgroundProgressBar->Value() - value;
    _timeFinishedAnimating =
        std::max(ForegroundProgressAnimationCurve.Duration(), BackgroundProgressAnimationCurve.Duration());
    _elapsedTime = 0;
    _isAnimating = true;
    SetVisibility(true);
    FadeOutTween->SetEnabled(false);
    Widget->SetAlpha(1);
    Advance(0);
}

void HealthBar::OnFrame() {
    if (_elapsedTime < _timeFinishedAnimating) Advance(static_cast<float>(engine::Player::Clock().DeltaTime()));
}

void HealthBar::Advance(float deltaTime) {
    _elapsedTime += deltaTime;
    float front = _endProgress + ForegroundProgressAnimationCurve.Evaluate(_elapsedTime) * _foregroundProgressDelta;
    float back = _endProgress + BackgroundProgressAnimationCurve.Evaluate(_elapsedTime) * _backgroundProgressDelta;
    // The two bars change roles when the value rises instead of falling.
    if (_foregroundProgressDelta < 0 || _backgroundProgressDelta < 0) std::swap(front, back);
    ForegroundProgressBar->SetValue(front);
    BackgroundProgressBar->SetValue(back);

    if (_elapsedTime < _timeFinishedAnimating) return;
    UITweenerExtensions::ResetToForwardBeginning(*FadeOutTween);
    FadeOutTween->SetEnabled(true);
}

void HealthBar::HandleOnFadeOutTweenFinished() {
    _isAnimating = false;
    SetVisibility(false);
}

}  // namespace Diza
