#pragma once
#include "base/Ptr.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/animation/StateBehaviour.h"

namespace engine {

struct AnimatorState {
    std::string name;
    Ref<AnimationClip> clip;  // null for the plain events of the state's name
    bool loop = false;
    float speed = 1;
    /// How many poses are shown in a second, or 0 for every frame. All animators with the same rate change their pose
    /// in the same frames, so that the frames between cost nothing to draw.
    float rate = 0;
    std::string speedParameter;  // the speed is multiplied by this parameter, unless the name is empty
    /// Each animator has its own copies.
    std::vector<Ptr<StateBehaviour>> behaviours;
};

struct AnimatorCondition {
    std::string parameter;
    float value;  // required value; 1 for true
};

struct AnimatorTransition {
    std::string from;  // "any" stands for every state
    std::string to;
    /// All of them must hold. Without conditions the transition is taken at the end of the clip.
    std::vector<AnimatorCondition> conditions;
    float fade = 0;  // seconds
};

struct AnimatorLayer {
    std::string name;
    std::string start;  // name of the first state; if empty, the first one in the list
    std::vector<AnimatorState> states;
    std::vector<AnimatorTransition> transitions;  // the first one whose conditions hold is taken
};

/// The states of an animation, the transitions between them, and the parameters that control these.
class AnimatorController final : public Asset {
public:
    std::vector<AnimatorParameter> parameters;
    std::vector<AnimatorLayer> layers;
    /// A made-up controller, which raises the plain events.
    bool isPlain = false;
};

}  // namespace engine
