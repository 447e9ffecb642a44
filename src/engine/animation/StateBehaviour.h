#pragma once
#include "engine/scene/Object.h"

namespace engine {

class Animator;
struct AnimatorStateInfo;

/// Code that runs with a state of a controller. Its authored fields stand in the controller; each animator has a copy.
class StateBehaviour : public Asset {
public:
    virtual void OnEnter([[maybe_unused]] Animator& animator, [[maybe_unused]] const AnimatorStateInfo& state,
                         [[maybe_unused]] int layer) {}
    /// Each frame between the two.
    virtual void OnFrame([[maybe_unused]] Animator& animator, [[maybe_unused]] const AnimatorStateInfo& state,
                         [[maybe_unused]] int layer) {}
    virtual void OnLeave([[maybe_unused]] Animator& animator, [[maybe_unused]] const AnimatorStateInfo& state,
                         [[maybe_unused]] int layer) {}
};

}  // namespace engine
