/*
 * Declares an animator that stands for a whole list of them behind the IAnimator interface.
 * Validity and the short getters are decided inline by the first entry, and the source file
 * spreads the writes over the list.
 */
#pragma once
#include "visuals/animator/IAnimator.h"

namespace Diza {

/// Drives the animators of body and weapons together. Writes go to all of them; reads are answered by the first one.
class SynchronizedAnimator final : public IAnimator {
public:
    // Without arguments the list is empty and IsValid is false until AddAnimator gets an animator.
    explicit SynchronizedAnimator(const std::vector<Ref<engine::Animator>>& animators = {});

    // Ignores null, and replaces the animator's controller with that of the first one.
    void AddAnimator(Ref<engine::Animator> animator);
    void RemoveAnimator(Ref<engine::Animator> animator);

    // Only the first entry counts. A later one that is null is skipped by the writes and doesn't
    // make the whole invalid.
    bool IsValid() const override { return !_animators.empty() && _animators[0]; }
    bool HasParameter(std::string_view name) const override;

    bool ApplyRootMotion() const override { return IsValid() && _animators[0]->AppliesRootMotion(); }
    void SetApplyRootMotion(bool applies) override;
    engine::AnimatorController* RuntimeAnimatorController() const override;
    void SetRuntimeAnimatorController(Ref<engine::AnimatorController> controller) override;

    engine::AnimatorStateInfo GetCurrentAnimatorStateInfo(int layerIndex) const override;
    void Play(engine::NameKey state, int layer = engine::Animator::AllLayers, float normalizedTime = -1) override;
    void SetFloat(engine::NameKey name, float value) override;
    // The fallback 0 looks the same as a stored 0, so callers that must tell them apart check
    // IsValid first.
    float GetFloat(engine::NameKey name) const override { return IsValid() ? _animators[0]->Float(name) : 0; }
    void SetInt(engine::NameKey name, int value) override;
    int GetInt(engine::NameKey name) const override { return IsValid() ? _animators[0]->Int(name) : 0; }
    void SetBool(engine::NameKey name, bool value) override;
    bool GetBool(engine::NameKey name) const override { return IsValid() && _animators[0]->Bool(name); }
    void SetTrigger(engine::NameKey name) override;

private:
    template <class Write>
    void WriteToAll(const Write& write);

    // The order matters, as index 0 is the leader. Duplicates aren't filtered: an animator added
    // twice gets each write twice, and RemoveAnimator takes out one entry.
    std::vector<Ref<engine::Animator>> _animators;
};

}  // namespace Diza
