#pragma once
#include "base/Event.h"
#include "base/enums.h"
#include "engine/animation/Animator.h"

// The components through which the events' code and their animations talk to each other.

namespace Diza {

/// Sets the parameters of an animator, and passes on the events of its clips.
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

/// Sets the parameters of an animator, also for one frame only, and tells when its clip has ended.
class WheelAnimationListener final : public engine::Component {
public:
    Event<> AnimationFinished;

    void SetTrigger(engine::NameKey id) { _animator->SetTrigger(id); }
    void SetInt(engine::NameKey id, int value) { _animator->SetInt(id, value); }
    /// The parameter has the value until the end of this frame.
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

/// What an animation event does to another animator: Int copies a parameter, Trigger fires one, the others do nothing.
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

/// Lets a template tie the events of one animation to the parameters of others. The first entry of a name counts.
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
