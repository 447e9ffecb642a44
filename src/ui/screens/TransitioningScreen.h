#pragma once
#include "engine/scene/SceneObject.h"
#include "ui/screens/BaseUI.h"

namespace engine {
class Tween;
}  // namespace engine

namespace Diza {

/// A handler whose view comes and goes with a pair of tweens. Starting one of them cancels the other.
class TransitioningScreen : public BaseUI {
public:
    bool InAnimationRunning() const { return _inAnimationRunning; }
    bool OutAnimationRunning() const { return _outAnimationRunning; }

    /// A screen that was just on its way out comes back without the delay.
    void ShowTransitionInAnimation(float animationDelay);
    virtual void ShowTransitionOutAnimation();

protected:
    /// Those of the view; without one that way is finished at once.
    virtual Ref<engine::Tween> transitionInTween() const { return {}; }
    virtual Ref<engine::Tween> transitionOutTween() const { return {}; }

    virtual void OnTransitionInAnimFinished();
    virtual void OnTransitionOutFinished();
    void CancelTransitionInAnimation();
    /// Whether the way out was under way.
    bool CancelTransitionOutAnimation();

private:
    engine::Routine StartInTween(Ref<engine::Tween> tween, float delay);

    bool _inAnimationRunning = false;
    bool _outAnimationRunning = false;
    Ref<engine::SceneObject> _transitionInGO;  // where a transform tween starts
    Ref<engine::SceneObject> _transitionOutGO;
};

}  // namespace Diza
