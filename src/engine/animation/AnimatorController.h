#pragma once
#include "base/Ptr.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/animation/StateBehaviour.h"

namespace engine {

struct AnimatorState {
    std::string name;
    Ref<AnimationClip> clip;  // none: the plain events of its name
    bool loop = false;
    float speed = 1;
    std::string speedParameter;  // by which the speed is multiplied; empty: none
    /// Copied for each animator.
    std::vector<Ptr<StateBehaviour>> behaviours;
};

struct AnimatorCondition {
    std::string parameter;
    float value;  // that it must have; true is 1
};

struct AnimatorTransition {
    std::string from;  // "any" stands for every state
    std::string to;
    /// All must hold. None: taken at the end of the clip.
    std::vector<AnimatorCondition> conditions;
    float fade = 0;  // seconds
};

struct AnimatorLayer {
    std::string name;
    std::string start;  // the first state; empty: the first in the list
    std::vector<AnimatorState> states;
    std::vector<AnimatorTransition> transitions;  // the first that is open is taken
};

/// States, the ways between them, and the parameters that open these ways.
class AnimatorController final : public Asset {
public:
    std::vector<AnimatorParameter> parameters;
    std::vector<AnimatorLayer> layers;
    /// Made up: it raises the plain events.
    bool isPlain = false;
};

}  // namespace engine
