#pragma once
#include "base/OrderedMap.h"
#include "engine/scene/Component.h"
#include "visuals/particles/ParticleEffectType.h"

namespace Diza {

class NormalParticle;

/// Only the template's name is used: the effect is the one of that name in the particle list.
struct ParticleTypePrefabTuple {
    ParticleEffectType Type = ParticleEffectType::None;
    Ref<engine::SceneObject> Prefab;

    FIELDS(Type, Prefab)
};

/// Shows the lasting effects of a unit, each type at most once.
class ParticleFXUnitController final : public engine::Component {
public:
    void ShowParticleEffect(ParticleEffectType type);
    void HideParticleEffect(ParticleEffectType type);

    std::vector<ParticleTypePrefabTuple> Particles;

    FIELDS(Particles)

private:
    OrderedMap<ParticleEffectType, Ptr<NormalParticle>> _activeEffects;
};

}  // namespace Diza
