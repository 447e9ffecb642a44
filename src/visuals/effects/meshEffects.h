#pragma once
#include "assets/references/AssetReference.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"

namespace Diza {

/// Shows a unit's death effect. Called by an event of its death clip.
class DeathMeshTrigger final : public engine::Component {
public:
    void SetDeathEffectReference(const AssetReference& reference) { _reference = reference; }
    void SetDeathFXTrigger();

    ACTIONS(SetDeathFXTrigger)

private:
    void Trigger();

    AssetReference _reference;
    Ref<engine::SceneObject> _effect;
    Ref<engine::Animator> _animator;
};

/// Creates, plays and removes one effect. Called by events of a clip.
class TriggerMeshEffects final : public engine::Component {
public:
    /// The event refers to an object with a ParticlePivotConfiguration, or names an effect in the particle list.
    void CreateMeshEffect_1(const engine::AnimationEvent& event);
    /// Removes the effect only if its template has this name.
    void RemoveMeshEffect_1(const std::string& name);

    ACTIONS(CreateMeshEffect_1, RemoveMeshEffect_1)

private:
    void Trigger();

    AssetReference _reference;  // set by the first event
    Ref<engine::SceneObject> _effect;
    bool _isRunning = false;
};

}  // namespace Diza
