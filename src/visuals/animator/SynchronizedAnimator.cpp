/*
 * Passes each command on to a list of animators, so that they play the same states with the same
 * parameters. The first animator leads: it answers the reads, and its controller is given to those
 * added later. Play and the parameter setters go through WriteToAll, which stops as soon as the
 * leader is gone. The setters for root motion and controller walk the list themselves and don't
 * depend on the leader.
 */
#include "visuals/animator/SynchronizedAnimator.h"
#include "engine/animation/AnimatorController.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

SynchronizedAnimator::SynchronizedAnimator(const std::vector<Ref<engine::Animator>>& animators) {
    for (const Ref<engine::Animator>& animator : animators) {
        // Reported here because AddAnimator drops null silently.
        if (!animator) DebugLog::Warning("SynchronizedAnimator: animator is null!");
        AddAnimator(animator);
    }
}

void SynchronizedAnimator::AddAnimator(Ref<engine::Animator> animator) {
    if (!animator) return;
    _animators.push_back(animator);
    // Runs after the push, so the first animator leads already and gets its own controller back.
    // Before the push the list would be empty and the controller null.
    animator->SetController(RuntimeAnimatorController());
}

void SynchronizedAnimator::RemoveAnimator(Ref<engine::Animator> animator) {
    const auto found = std::find(_animators.begin(), _animators.end(), animator);
    // If the leader is removed, the next animator in the list moves to index 0 and answers the
    // reads from then on.
    if (animator && found != _animators.end()) _animators.erase(found);
}

bool SynchronizedAnimator::HasParameter(std::string_view name) const {
    // Asks every animator, while the getters ask only the leader. So a parameter found here may
    // belong to a follower alone.
    return std::ranges::any_of(_animators, [&](const auto& animator) { return animator && animator->Has(name); });
}

void SynchronizedAnimator::SetApplyRootMotion(bool applies) {
    for (const Ref<engine::Animator>& animator : _animators)
        if (animator)
            animator->SetAppliesRootMotion(applies);
        else
            DebugLog::Warning("applyRootMotion: animator is null!");
}

engine::AnimatorController* SynchronizedAnimator::RuntimeAnimatorController() const {
    return IsValid() ? _animators[0]->Controller() : nullptr;
}

void SynchronizedAnimator::SetRuntimeAnimatorController(Ref<engine::AnimatorController> controller) {
    // Also reaches the remaining animators when the first one is gone.
    for (const Ref<engine::Animator>& animator : _animators)
        if (animator) animator->SetController(controller);
}

engine::AnimatorStateInfo SynchronizedAnimator::GetCurrentAnimatorStateInfo(int layerIndex) const {
    return IsValid() ? _animators[0]->State(layerIndex) : engine::AnimatorStateInfo();
}

template <class Write>
void SynchronizedAnimator::WriteToAll(const Write& write) {
    // Without a leader nothing is written, even if other animators are still alive. This keeps the
    // promise of IAnimator that writes do nothing once IsValid is false.
    if (!IsValid()) return;
    for (const Ref<engine::Animator>& animator : _animators)
        if (animator) write(*animator);
}

void SynchronizedAnimator::Play(engine::NameKey state, int layer, float normalizedTime) {
    WriteToAll([&](engine::Animator& animator) { animator.Play(state, layer, normalizedTime); });
}

void SynchronizedAnimator::SetFloat(engine::NameKey name, float value) {
    WriteToAll([&](engine::Animator& animator) { animator.SetFloat(name, value); });
}

void SynchronizedAnimator::SetInt(engine::NameKey name, int value) {
    WriteToAll([&](engine::Animator& animator) { animator.SetInt(name, value); });
}

void SynchronizedAnimator::SetBool(engine::NameKey name, bool value) {
    WriteToAll([&](engine::Animator& animator) { animator.SetBool(name, value); });
}

void SynchronizedAnimator::SetTrigger(engine::NameKey name) {
    WriteToAll([&](engine::Animator& animator) { animator.SetTrigger(name); });
}

}  // namespace Diza
