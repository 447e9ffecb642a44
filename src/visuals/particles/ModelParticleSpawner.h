#pragma once
#include "base/OrderedMap.h"
#include "visuals/particles/ParticlePivotConfiguration.h"

namespace Diza {

/// Shows the effects that a model's animation events name, for models without the states of a battle.
class ModelParticleSpawner final : public engine::Component {
public:
    enum class ParticleType { Missile, Trail, Particle };

    /// "2SparkParticle": the name of what is spawned.
    static std::string ParticleConfigHash(const ParticlePivotInformationBundle& bundle, ParticleType type);

    // Each takes an object with a ParticlePivotConfiguration.
    void OnTrailStart(engine::SceneObject* configuration);
    void OnTrailEnd(engine::SceneObject* configuration);
    void OnSpawnParticleEvent(engine::SceneObject* configuration);
    void OnSpawnMissileParticleEvent(engine::SceneObject* configuration);

    // So that these events of the clips find a receiver.
    void SetHitParticleEvent() {}
    void OnAnimationEndEvent() {}
    void OnAttackStartEvent() {}
    void OnHitEvent() {}
    void OnInteractAnimationEndEvent() {}

    void OnStarted() override { _pivots = Object().GetInChildren<CharacterParticlesPivots>(); }

    ACTIONS(OnTrailStart, OnTrailEnd, OnSpawnParticleEvent, OnSpawnMissileParticleEvent, SetHitParticleEvent,
            OnAnimationEndEvent, OnAttackStartEvent, OnHitEvent, OnInteractAnimationEndEvent)

private:
    /// Bundles whose pivot or template is missing give nothing.
    std::vector<engine::SceneObject*> Spawn(const engine::SceneObject* configuration, ParticleType type) const;

    Ref<CharacterParticlesPivots> _pivots;
    OrderedMap<std::string, Ref<engine::SceneObject>> _trails;
};
ENUM_NAMES(ModelParticleSpawner::ParticleType, Missile, Trail, Particle)

}  // namespace Diza
