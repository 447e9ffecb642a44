/*
 * Holds the parameter values of an animator and chooses which kind of state machine runs it. The
 * values lie in a list parallel to the parameters, and names are matched by their hash through
 * Find. The constructor fills the list, so Value and Set work before the first state begins.
 */
#include "engine/animation/AnimatorMachine.h"

namespace engine {

// The machine must keep both assets alive, because it holds the controller as a plain pointer and
// the parameters by reference.
AnimatorMachine::AnimatorMachine(Animator& animator, const AnimatorController* controller, const Asset& asset,
                                 const std::vector<AnimatorParameter>& parameters)
    : _animator(animator),
      _controller(controller),
      _keepController(controller ? controller->KeepAlive() : nullptr),
      _keepAsset(asset.KeepAlive()),
      _parameters(parameters) {
    ResetParameters();
}

std::shared_ptr<AnimatorMachine> AnimatorMachine::Make(Animator& animator) {
    const AnimatorController* controller = animator.Controller();
    if (!controller || controller->isPlain) return MakePlain(animator, controller);
    return MakeFollowing(animator, *controller);
}

int AnimatorMachine::Find(NameKey parameter) const {
    const auto found = std::ranges::find(_parameters, parameter.Hash(), &AnimatorParameter::nameHash);
    return found == _parameters.end() ? -1 : static_cast<int>(found - _parameters.begin());
}

float AnimatorMachine::Value(NameKey parameter) const {
    const int place = Find(parameter);
    return place < 0 ? 0 : _values[static_cast<size_t>(place)];
}

bool AnimatorMachine::Set(NameKey parameter, float value) {
    const int place = Find(parameter);
    if (place < 0) return false;
    _values[static_cast<size_t>(place)] = value;
    // After the value is stored, so that an override finds the new one.
    OnSet(static_cast<size_t>(place));
    return true;
}

void AnimatorMachine::ResetParameters() {
    _values.clear();
    for (const AnimatorParameter& parameter : _parameters) _values.push_back(parameter.first);
}

AnimatorStateInfo AnimatorMachine::Describe(int nameHash, const ClipPlay& play, bool loops) {
    return {nameHash, static_cast<float>(play.NormalizedTime()), static_cast<float>(play.Length()), loops};
}

}  // namespace engine
