#pragma once
#include "engine/animation/Animator.h"

namespace Diza {

/// Controls all animators of a unit's model as one.
class IAnimator {
public:
    virtual ~IAnimator() = default;

    /// Returns false once the model is gone. From then on reads return zero and writes do nothing.
    virtual bool IsValid() const = 0;
    virtual bool HasParameter(std::string_view name) const = 0;

    virtual bool ApplyRootMotion() const = 0;
    virtual void SetApplyRootMotion(bool applies) = 0;
    virtual engine::AnimatorController* RuntimeAnimatorController() const = 0;
    virtual void SetRuntimeAnimatorController(Ref<engine::AnimatorController> controller) = 0;

    virtual engine::AnimatorStateInfo GetCurrentAnimatorStateInfo(int layerIndex) const = 0;
    // States and parameters are addressed by name or by hash.
    virtual void Play(engine::NameKey state, int layer = engine::Animator::AllLayers, float normalizedTime = -1) = 0;
    virtual void SetFloat(engine::NameKey name, float value) = 0;
    virtual float GetFloat(engine::NameKey name) const = 0;
    virtual void SetInt(engine::NameKey name, int value) = 0;
    virtual int GetInt(engine::NameKey name) const = 0;
    virtual void SetBool(engine::NameKey name, bool value) = 0;
    virtual bool GetBool(engine::NameKey name) const = 0;
    virtual void SetTrigger(engine::NameKey name) = 0;
};

}  // namespace Diza
