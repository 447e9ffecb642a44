#pragma once
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipPlay.h"

namespace engine {

/// The current parameters and states of one animator.
class AnimatorMachine {
public:
    static std::shared_ptr<AnimatorMachine> Make(Animator& animator);
    virtual ~AnimatorMachine() = default;

    bool IsOf(const AnimatorController* controller) const { return _controller == controller; }

    const std::vector<AnimatorParameter>& Parameters() const { return _parameters; }
    /// Returns -1 if there is no such parameter.
    int Find(NameKey parameter) const;
    float Value(NameKey parameter) const;
    /// Returns false if there is no such parameter.
    bool Set(NameKey parameter, float value);
    void ResetParameters();

    /// Enters the first state.
    virtual void Begin() = 0;
    /// Called when the object becomes inactive.
    virtual void End() {}
    virtual void Play(NameKey state, int layer, float normalizedTime) = 0;
    virtual AnimatorStateInfo State(int layer) const = 0;
    virtual int LayerCount() const = 0;

    /// Returns false if nothing can change until a parameter or a state is set.
    virtual bool Move(double seconds) = 0;
    /// Advances through time in which nothing could change.
    virtual void Skip([[maybe_unused]] double seconds) {}

protected:
    /// `asset` owns the parameters and is kept alive.
    AnimatorMachine(Animator& animator, const AnimatorController* controller, const Asset& asset,
                    const std::vector<AnimatorParameter>& parameters);

    virtual void OnSet([[maybe_unused]] size_t parameter) {}
    static AnimatorStateInfo Describe(int nameHash, const ClipPlay& play, bool loops);

    Animator& _animator;
    const AnimatorController* _controller;  // may be null
    std::shared_ptr<void> _keepController, _keepAsset;
    const std::vector<AnimatorParameter>& _parameters;
    std::vector<float> _values;  // in the order of _parameters

private:
    static std::shared_ptr<AnimatorMachine> MakeFollowing(Animator& animator, const AnimatorController& controller);
    /// For animators without a controller, or with a made-up one.
    static std::shared_ptr<AnimatorMachine> MakePlain(Animator& animator, const AnimatorController* controller);
};

}  // namespace engine
