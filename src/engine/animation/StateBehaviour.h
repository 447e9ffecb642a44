#pragma once
#include "engine/scene/Object.h"

namespace engine {

class Animator;
struct AnimatorStateInfo;

/// Code that runs while a controller is in a certain state. Its authored fields are stored in the controller, and each
/// animator has its own copy.
class StateBehaviour : public Asset {
public:
    virtual void OnEnter([[maybe_unused]] Animator& animator, [[maybe_unused]] const AnimatorStateInfo& state,
                         [[maybe_unused]] int layer) {}
    /// Called in each frame between OnEnter and OnLeave.
    virtual void OnFrame([[maybe_unused]] Animator& animator, [[maybe_unused]] const AnimatorStateInfo& state,
                         [[maybe_unused]] int layer) {}
    virtual void OnLeave([[maybe_unused]] Animator& animator, [[maybe_unused]] const AnimatorStateInfo& state,
                         [[maybe_unused]] int layer) {}
};

}  // namespace engine
