#pragma once
#include "base/Event.h"
#include "base/enums.h"
#include "engine/animation/Animator.h"

// The components that connect the events' code with their animations.

namespace Diza {

/// Sets the parameters of an animator, and forwards the events of its clips.
class AnimationFinishListener final : public engine::Component {
public:
    Event<> AnimationFinished;
    Event<const std::string&> OnAnimationEventFinished;

    void SetTrigger(engine::NameKey id) { _animator->SetTrigger(id); }
    void SetInt(engine::NameKey id, int value) { _animator->SetInt(id, value); }

    void OnWheelAnimationFinished() { AnimationFinished.Raise(); }
    void OnAnimationEvent(std::string eventName) { OnAnimationEventFinished.Raise(eventName); }

    FIELDS(_animator)
    ACTIONS(OnWheelAnimationFinished, OnAnimationEvent)

private:
    Ref<engine::Animator> _animator;
};

/// Sets the parameters of an animator, permanently or for one frame, and reports the end of its clip.
class WheelAnimationListener final : public engine::Component {
public:
    Event<> AnimationFinished;

    void SetTrigger(engine::NameKey id) { _animator->SetTrigger(id); }
    void SetInt(engine::NameKey id, int value) { _animator->SetInt(id, value); }
    /// Sets the parameter until the end of this frame.
    void SetIntTrigger(engine::NameKey id, int value);

    void OnWheelAnimationFinished() { AnimationFinished.Raise(); }

    FIELDS(_animator, _resetIntParam)
    ACTIONS(OnWheelAnimationFinished)

private:
    engine::Routine WaitForNextFrame(engine::NameKey id);

    Ref<engine::Animator> _animator;
    int _resetIntParam = -1;
};

enum class OptionType { Int, Float, Bool, Trigger };
ENUM_NAMES(OptionType, Int, Float, Bool, Trigger)

/// The effect of an animation event on another animator. Int copies a parameter and Trigger fires one; the other types
/// do nothing.
struct TriggerEntry {
    OptionType TriggerType = OptionType::Int;
    std::string EventName;
    Ref<engine::Animator> Source;
    std::string SourceParam;
    Ref<engine::Animator> Target;
    std::string TargetParam;

    FIELDS(TriggerType, EventName, Source, SourceParam, Target, TargetParam)
};

class AnimationAction;

/// Connects the events of one animation to the parameters of other animators, as listed in the template. Only the first
/// entry with a name is used.
class WheelTriggerAnimationListener final : public engine::Component {
public:
    void InitializeTriggers();
    void OnAnimationEvent(std::string eventName);

    void OnStarted() override { InitializeTriggers(); }

    FIELDS(_triggers)
    ACTIONS(OnAnimationEvent)

private:
    static Ptr<AnimationAction> CreateEntry(const TriggerEntry& source);

    std::vector<TriggerEntry> _triggers;
    std::vector<Ptr<AnimationAction>> _actions;
};

}  // namespace Diza
