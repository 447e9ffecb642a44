#include "visuals/particles/ParticleFXUnitController.h"
#include "visuals/particles/AParticle.h"

namespace Diza {

void ParticleFXUnitController::ShowParticleEffect(ParticleEffectType type) {
    const auto row = std::ranges::find(Particles, type, &ParticleTypePrefabTuple::Type);
    if (row == Particles.end() || !row->Prefab || row->Prefab->Name().empty() || _activeEffects.Find(type)) return;
    const Ptr<NormalParticle> effect = Make<NormalParticle>(row->Prefab->Name());
    _activeEffects.Add(type, effect);
    effect->Load(Object(), true);
}

void ParticleFXUnitController::HideParticleEffect(ParticleEffectType type) {
    const Ptr<NormalParticle>* effect = _activeEffects.Find(type);
    if (!effect) return;
    (*effect)->Destroy();
    _activeEffects.Remove(type);
}

}  // namespace Diza
