#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"

/// Components that start tweens, animations and films. They are called by clips, buttons or code.
namespace Diza {

class TriggerUIKitAlpha final : public engine::Component {
public:
    void TriggerAlpha();

    std::vector<Ref<engine::AlphaTween>> AlphaTweenObject;
    bool reverse = false;  // plays backwards from the current state

    FIELDS(AlphaTweenObject, reverse)
    ACTIONS(TriggerAlpha)
};

class TriggerUIKitColor final : public engine::Component {
public:
    void TriggerColor();

    std::vector<Ref<engine::ColorTween>> AlphaTweenObject;
    bool reverse = false;  // plays backwards from the current state

    FIELDS(AlphaTweenObject, reverse)
    ACTIONS(TriggerColor)
};

/// Reverses the direction of its tween at each call.
class TriggerUIKitFromTo final : public engine::Component {
public:
    void TriggerTweenTransform() { TweenTransformObj->Toggle(); }

    Ref<engine::TransformTween> TweenTransformObj;

    FIELDS(TweenTransformObj)
    ACTIONS(TriggerTweenTransform)
};

class TriggerUIKitFromToForward final : public engine::Component {
public:
    void TriggerTweenTransform();

    Ref<engine::TransformTween> TweenTransformObj;

    FIELDS(TweenTransformObj)
    ACTIONS(TriggerTweenTransform)
};

class TriggerUIKitScale final : public engine::Component {
public:
    void TriggerScale();

    Ref<engine::ScaleTween> TweenTransformObj;
    float Scale = 0;

    FIELDS(TweenTransformObj, Scale)
    ACTIONS(TriggerScale)
};

class ReverseTweenAlpha final : public engine::Component {
public:
    void PlayAlphaBackward();

    Ref<engine::AlphaTween> AlphaTweenComponent;

    FIELDS(AlphaTweenComponent)
    ACTIONS(PlayAlphaBackward)
};

/// Restarts the tweens on its object when it is enabled and after the game was paused.
class ResetTweensOnEnable final : public engine::Component {
public:
    void RestartTweens();

    void OnCreated() override;
    void OnEnabled() override { RestartTweens(); }
    void OnPaused(bool paused) override;

    bool SetAlphaOnAwake = false;
    std::vector<Ref<engine::Tween>> Exceptions;

    FIELDS(SetAlphaOnAwake, _restartAfterPause, Exceptions)
    ACTIONS(RestartTweens)

private:
    engine::Routine RestartAfterFrame();

    std::vector<Ref<engine::Tween>> _tweeners;
    bool _restartAfterPause = true;
};

class TriggerSingleUIAnimation final : public engine::Component {
public:
    void TriggerUIAnim();

    Ref<engine::Animator> Animator;
    std::string ParameterTriggerToCall;

    FIELDS(Animator, ParameterTriggerToCall)
    ACTIONS(TriggerUIAnim)
};

class TriggerUIAnimation final : public engine::Component {
public:
    /// Does nothing if one of the lists has no such index.
    void TriggerUIAnim(int animatorNumber);

    std::vector<Ref<engine::Animator>> AnimatorList;
    std::vector<std::string> ParameterTriggerToCall;  // one per animator

    FIELDS(AnimatorList, ParameterTriggerToCall)
    ACTIONS(TriggerUIAnim)
};

class RegimentRewardStartAnimation final : public engine::Component {
public:
    void StartAnimation();

    Ref<TriggerUIAnimation> AnimTrigger;

    FIELDS(AnimTrigger)
    ACTIONS(StartAnimation)
};

/// Plays a film one second after its start.
class TriggerVideoPlayback final : public engine::Component {
public:
    void TriggerVideo();
    void OnStarted() override;

    std::string VideoToPlay;
    bool PlayOnStart = true;

    FIELDS(VideoToPlay, PlayOnStart)
    ACTIONS(TriggerVideo)
};

}  // namespace Diza
