#pragma once
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipPlay.h"

namespace engine {

/// The parameters and states of one animator.
class AnimatorMachine {
public:
    static std::shared_ptr<AnimatorMachine> Make(Animator& animator);
    virtual ~AnimatorMachine() = default;

    bool IsOf(const AnimatorController* controller) const { return _controller == controller; }

    const std::vector<AnimatorParameter>& Parameters() const { return _parameters; }
    /// -1 when there is none.
    int Find(NameKey parameter) const;
    float Value(NameKey parameter) const;
    /// False when there is no such parameter.
    bool Set(NameKey parameter, float value);
    void ResetParameters();

    /// At the first state.
    virtual void Begin() = 0;
    /// The object is no longer active.
    virtual void End() {}
    virtual void Play(NameKey state, int layer, float normalizedTime) = 0;
    virtual AnimatorStateInfo State(int layer) const = 0;
    virtual int LayerCount() const = 0;

    /// False: nothing will change until a parameter or a state is set.
    virtual bool Move(double seconds) = 0;
    /// Passes time in which nothing could change.
    virtual void Skip([[maybe_unused]] double seconds) {}

protected:
    /// The parameters are those of the asset, which stays in memory.
    AnimatorMachine(Animator& animator, const AnimatorController* controller, const Asset& asset,
                    const std::vector<AnimatorParameter>& parameters);

    virtual void OnSet([[maybe_unused]] size_t parameter) {}
    static AnimatorStateInfo Describe(int nameHash, const ClipPlay& play, bool loops);

    Animator& _animator;
    const AnimatorController* _controller;  // null: none
    std::shared_ptr<void> _keepController, _keepAsset;
    const std::vector<AnimatorParameter>& _parameters;
    std::vector<float> _values;  // beside them

private:
    static std::shared_ptr<AnimatorMachine> MakeFollowing(Animator& animator, const AnimatorController& controller);
    /// Without a controller, or with a made-up one.
    static std::shared_ptr<AnimatorMachine> MakePlain(Animator& animator, const AnimatorController* controller);
};

}  // namespace engine
