#pragma once
#include "base/Ref.h"
#include "engine/animation/Motion.h"
#include "engine/drawing/NameHash.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class AnimatorController;
class AnimatorMachine;
class Avatar;

enum class AnimatorParameterKind { Bool, Trigger, Int, Float };
ENUM_NAMES(AnimatorParameterKind, Bool, Trigger, Int, Float)

struct AnimatorParameter {
    AnimatorParameter(std::string name, AnimatorParameterKind kind, float first = 0)
        : name(std::move(name)), kind(kind), nameHash(NameHash(this->name)), first(first) {}

    std::string name;
    AnimatorParameterKind kind;
    int nameHash;
    float first;  // the initial value; 1 for true
};

struct AnimatorStateInfo {
    int nameHash = 0;
    float normalizedTime = 0;  // the whole part counts the loops
    float length = 0;          // seconds
    bool loops = false;
    bool IsName(NameKey name) const { return name.Hash() == nameHash; }
};

/// Runs the states of a controller on its object. Setting a parameter that the controller lacks has no effect; reading
/// it returns 0 or false. Without a controller it is a plain animator and raises the plain events. It takes no time in
/// frames in which nothing can change.
class Animator : public Component, public IMoving {
public:
    Animator();
    ~Animator() override;

    AnimatorController* Controller() const { return controller.Get(); }
    void SetController(Ref<AnimatorController> value);
    engine::Avatar* Avatar() const { return avatar.Get(); }
    void SetAvatar(Ref<engine::Avatar> value) { avatar = std::move(value); }
    float Speed() const { return speed; }
    void SetSpeed(float factor);
    bool FiresEvents() const { return fireEvents; }
    void SetFiresEvents(bool fires) { fireEvents = fires; }
    bool AppliesRootMotion() const { return applyRootMotion; }
    void SetAppliesRootMotion(bool applies) { applyRootMotion = applies; }

    bool Has(NameKey parameter) const;
    const std::vector<AnimatorParameter>& Parameters() const;
    bool Bool(NameKey parameter) const;
    void SetBool(NameKey parameter, bool value);
    int Int(NameKey parameter) const;
    void SetInt(NameKey parameter, int value);
    float Float(NameKey parameter) const;
    void SetFloat(NameKey parameter, float value);
    /// A trigger is a bool that its transition clears; either call works on either kind.
    void SetTrigger(NameKey parameter) { SetBool(parameter, true); }
    void ResetTrigger(NameKey parameter) { SetBool(parameter, false); }
    bool IsTriggerSet(NameKey parameter) const { return Bool(parameter); }

    static constexpr int AllLayers = -1;
    /// Starts a state at a normalised time; a time below 0 means its beginning.
    void Play(NameKey state, int layer = AllLayers, float normalizedTime = -1);
    AnimatorStateInfo State(int layer = 0) const;
    int LayerCount() const;

    bool IsInitialized() const;
    /// Restarts from the first state, with the parameters' initial values.
    void Rebind();
    /// Advances the animation at once, outside the frame's normal update.
    void Update(float seconds);

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(controller, avatar, speed, fireEvents, applyRootMotion)

private:
    void Move(double seconds, double unscaledSeconds) override;
    /// The state machine of the current controller. Keep the pointer while using it: a behaviour may replace the
    /// controller.
    std::shared_ptr<AnimatorMachine> Machine() const;
    /// Catches up on the time that went by while nothing could change.
    void Wake();

    Ref<AnimatorController> controller;
    Ref<engine::Avatar> avatar;
    float speed = 1;
    bool fireEvents = true;
    bool applyRootMotion = false;
    mutable std::shared_ptr<AnimatorMachine> _machine;  // parameters and states; made when first needed
    bool _begins = true;                                // the next activation starts at the first state
    double _restsSince = -1;                            // the game time since which it is idle; below 0 while it runs
};
DESCRIBED_ONCE(Animator)

/// The skeleton of a model. Our models have no bones, so nothing reads it.
class Avatar final : public Asset {};

}  // namespace engine
