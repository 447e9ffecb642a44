#include "features/events/lottery/views/animationListeners.h"

namespace Diza {

/// The effect of an animation event. The base class does nothing.
class AnimationAction {
public:
    virtual ~AnimationAction() = default;
    virtual void OnTriggerExecuted() {}

    std::optional<std::string> EventName;
};

namespace {

class IntAction final : public AnimationAction {
public:
    explicit IntAction(const TriggerEntry& entry)
        : _source(entry.Source),
          _target(entry.Target),
          _sourceParam(entry.SourceParam),
          _targetParam(entry.TargetParam) {
        EventName = entry.EventName;
    }

    void OnTriggerExecuted() override { _target->SetInt(_targetParam, _source->Int(_sourceParam)); }

private:
    Ref<engine::Animator> _source, _target;
    engine::NameKey _sourceParam, _targetParam;
};

class TriggerAction final : public AnimationAction {
public:
    explicit TriggerAction(const TriggerEntry& entry) : _target(entry.Target), _targetParam(entry.TargetParam) {
        EventName = entry.EventName;
    }

    void OnTriggerExecuted() override {
        _target->ResetTrigger(_targetParam);
        _target->SetTrigger(_targetParam);
    }

private:
    Ref<engine::Animator> _target;
    engine::NameKey _targetParam;
};

}  // namespace

void WheelAnimationListener::SetIntTrigger(engine::NameKey id, int value) {
    SetInt(id, value);
    StartRoutine(WaitForNextFrame(id));
}

engine::Routine WheelAnimationListener::WaitForNextFrame(engine::NameKey id) {
    co_yield engine::EndOfFrame{};
    SetInt(id, _resetIntParam);
}

Ptr<AnimationAction> WheelTriggerAnimationListener::CreateEntry(const TriggerEntry& source) {
    if (source.TriggerType == OptionType::Trigger) return Make<TriggerAction>(source);
    if (source.TriggerType == OptionType::Int) return Make<IntAction>(source);
    return Make<AnimationAction>();
}

void WheelTriggerAnimationListener::InitializeTriggers() {
    _actions.clear();
    for (const TriggerEntry& entry : _triggers) _actions.push_back(CreateEntry(entry));
}

void WheelTriggerAnimationListener::OnAnimationEvent(std::string eventName) {
    for (const Ptr<AnimationAction>& action : _actions)
        if (action->EventName == eventName) return action->OnTriggerExecuted();
}

}  // namespace Diza
