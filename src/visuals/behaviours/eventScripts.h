#pragma once
#include "engine/animation/Animator.h"

namespace Diza {

class DisableOnEvent final : public engine::Component {
public:
    void DisableObjectOnEvnentCall();

    std::vector<Ref<engine::SceneObject>> ObjectsToDisable;

    FIELDS(ObjectsToDisable)
    ACTIONS(DisableObjectOnEvnentCall)
};

class EnableOnEvent final : public engine::Component {
public:
    void EnableOnEventCall();

    std::vector<Ref<engine::SceneObject>> ObjectsToEnable;

    FIELDS(ObjectsToEnable)
    ACTIONS(EnableOnEventCall)
};

/// Activates objects, then sets a trigger.
class EnableOnEventWithTrigger : public engine::Component {
public:
    void EnableOnEventBool();

    std::vector<Ref<engine::SceneObject>> ObjectsToEnable;
    Ref<engine::Animator> AnimatiorToTrigger;
    std::string TriggerString;

    FIELDS(ObjectsToEnable, AnimatiorToTrigger, TriggerString)
    ACTIONS(EnableOnEventBool)
};

/// Activates its objects and sets the trigger in each frame while `Enable` is true. A clip can set that.
class EnableOnBoolWithTrigger final : public EnableOnEventWithTrigger {
public:
    void OnFrame() override;

    bool Enable = false;

    FIELDS_OF(EnableOnEventWithTrigger, Enable)
};

/// Marks a portrait that has a clip for level-ups.
class PortraitLevelUpAnimationEvents final : public engine::Component {};

}  // namespace Diza
