#pragma once
#include "engine/scene/SceneObject.h"
#include "ui/screens/BaseUI.h"

namespace engine {
class Tween;
}  // namespace engine

namespace Diza {

/// A handler whose view is shown and hidden by a pair of tweens. Starting one of them cancels the other.
class TransitioningScreen : public BaseUI {
public:
    bool InAnimationRunning() const { return _inAnimationRunning; }
    bool OutAnimationRunning() const { return _outAnimationRunning; }

    /// Ignores the delay when the closing animation was still under way.
    void ShowTransitionInAnimation(float animationDelay);
    virtual void ShowTransitionOutAnimation();

protected:
    /// The tweens of the view. Without a tween, that transition finishes at once.
    virtual Ref<engine::Tween> transitionInTween() const { return {}; }
    virtual Ref<engine::Tween> transitionOutTween() const { return {}; }

    virtual void OnTransitionInAnimFinished();
    virtual void OnTransitionOutFinished();
    void CancelTransitionInAnimation();
    /// Returns whether the closing animation was under way.
    bool CancelTransitionOutAnimation();

private:
    engine::Routine StartInTween(Ref<engine::Tween> tween, float delay);

    bool _inAnimationRunning = false;
    bool _outAnimationRunning = false;
    Ref<engine::SceneObject> _transitionInGO;  // the start point of a transform tween
    Ref<engine::SceneObject> _transitionOutGO;
};

}  // namespace Diza
