/*
 * Creates effect objects in response to clip events and starts their animators by trigger. Both
 * components load a template, store the copy in _effect and only then call Trigger, which reads
 * that field. TriggerMeshEffects also keeps a running flag, which is set on creation, cleared on
 * removal and checked again when loading finishes.
 */
#include "visuals/effects/meshEffects.h"
#include "assets/settings/ParticleConstantsSettings.h"
#include "base/Guard.h"
#include "visuals/EffectServices.h"
#include "visuals/particles/ParticlePivotConfiguration.h"

namespace Diza {
namespace {

AssetReference EffectNamedBy(const engine::AnimationEvent& event) {
    const Ref<engine::SceneObject> object = event.object.As<engine::SceneObject>();
    const auto* configuration = object ? object->Get<ParticlePivotConfiguration>() : nullptr;
    // A configured object wins over the event's text, and only its first bundle is used. With
    // neither, the result is an empty reference.
    if (configuration && !configuration->ParticleInfoBundles.empty())
        return configuration->ParticleInfoBundles[0].ParticleReference;
    if (event.text.empty()) return {};
    return EffectServices::Particles().GetByName(event.text);
}

}  // namespace

void DeathMeshTrigger::SetDeathFXTrigger() {
    if (!_reference) return Trigger();
    EffectServices::LoadTemplate(_reference, Guard(this, [this](engine::SceneObject& source) {
                                     _effect =
                                         engine::Instantiate(&source, Transform().Position(), Quat::Euler(0, 180, 0));
                                     Trigger();
                                 }));
}

void DeathMeshTrigger::Trigger() {
    if (_effect) {
        _effect->SetActive(true);
        _animator = _effect->Get<engine::Animator>();
    }
    if (_animator) _animator->SetTrigger("PlayDeath");
}

void TriggerMeshEffects::CreateMeshEffect_1(const engine::AnimationEvent& event) {
    // exchange returns the former value, so a second event before the removal changes nothing.
    if (std::exchange(_isRunning, true)) return;
    if (!_reference) _reference = EffectNamedBy(event);
    Trigger();  // plays the effect of an earlier run
    EffectServices::LoadTemplate(_reference, Guard(this, [this](engine::SceneObject& source) {
                                     // The removal event may come before the template has loaded;
                                     // then no copy must be made.
                                     if (!_isRunning) return;
                                     _effect =
                                         engine::Instantiate(&source, Transform().Position(), Transform().Rotation());
                                     Trigger();
                                 }));
}

void TriggerMeshEffects::RemoveMeshEffect_1(const std::string& name) {
    // Instantiated copies carry the suffix "(Clone)": the name "Slash" matches an effect called
    // "Slash(Clone)".
    if (!name.empty() && _effect && _effect->Name() == name + "(Clone)") _effect->Destroy();
    // Cleared even if no effect matched, so that the next event can create one again.
    _isRunning = false;
}

void TriggerMeshEffects::Trigger() {
    if (auto* animator = _effect ? _effect->Get<engine::Animator>() : nullptr) animator->SetTrigger("TriggerFXAnim");
}

}  // namespace Diza
