#pragma once
#include "base/OrderedMap.h"
#include "engine/scene/Component.h"
#include "visuals/particles/ParticleEffectType.h"

namespace Diza {

class NormalParticle;

/// Only the name of Prefab is used. It refers to an effect in the particle list.
struct ParticleTypePrefabTuple {
    ParticleEffectType Type = ParticleEffectType::None;
    Ref<engine::SceneObject> Prefab;

    FIELDS(Type, Prefab)
};

/// Shows the lasting effects of a unit, at most one of each type.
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
