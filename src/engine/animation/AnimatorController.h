#pragma once
#include "base/OrderedMap.h"
#include "base/Value.h"
#include "base/Ptr.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/StateBehaviour.h"

namespace engine {

struct AnimatorState {
    std::string name;
    Ref<AnimationClip> clip; // none: the plain events of its name
    bool loop = false;
    float speed = 1;
    /// Copied for each animator.
    std::vector<Ptr<StateBehaviour>> behaviours;
};

struct AnimatorTransition {
    std::string from; // "any" stands for every state
    std::string to;
    /// Parameter and the value it must have; floats and ints: at least. Empty: taken at the end of the clip.
    OrderedMap<std::string, Value> conditions;
    float fade = 0; // seconds
};

struct AnimatorLayer {
    std::string name;
    std::string start; // the first state
    std::vector<AnimatorState> states;
    std::vector<AnimatorTransition> transitions;
};

/// States, the ways between them, and the parameters that open these ways.
class AnimatorController final : public Asset {
public:
    OrderedMap<std::string, Value> parameters; // name and first value
    std::vector<std::string> triggers;         // which of the bools are cleared by their transition
    std::vector<AnimatorLayer> layers;
};

} // namespace engine
