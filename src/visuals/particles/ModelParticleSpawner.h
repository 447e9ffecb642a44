#pragma once
#include "base/OrderedMap.h"
#include "visuals/particles/ParticlePivotConfiguration.h"

namespace Diza {

/// Shows the effects requested by a model's animation events. Used for models outside battles.
class ModelParticleSpawner final : public engine::Component {
public:
    enum class ParticleType { Missile, Trail, Particle };

    /// Returns the name of the spawned object, such as "2SparkParticle".
    static std::string ParticleConfigHash(const ParticlePivotInformationBundle& bundle, ParticleType type);

    // These take an object with a ParticlePivotConfiguration.
    void OnTrailStart(engine::SceneObject* configuration);
    void OnTrailEnd(engine::SceneObject* configuration);
    void OnSpawnParticleEvent(engine::SceneObject* configuration);
    void OnSpawnMissileParticleEvent(engine::SceneObject* configuration);

    // These are empty, so that the events of shared clips find a receiver.
    void SetHitParticleEvent() {}
    void OnAnimationEndEvent() {}
    void OnAttackStartEvent() {}
    void OnHitEvent() {}
    void OnInteractAnimationEndEvent() {}

    void OnStarted() override { _pivots = Object().GetInChildren<CharacterParticlesPivots>(); }

    ACTIONS(OnTrailStart, OnTrailEnd, OnSpawnParticleEvent, OnSpawnMissileParticleEvent, SetHitParticleEvent,
            OnAnimationEndEvent, OnAttackStartEvent, OnHitEvent, OnInteractAnimationEndEvent)

private:
    /// Skips bundles whose pivot or template is missing.
    std::vector<engine::SceneObject*> Spawn(const engine::SceneObject* configuration, ParticleType type) const;

    Ref<CharacterParticlesPivots> _pivots;
    OrderedMap<std::string, Ref<engine::SceneObject>> _trails;
};
ENUM_NAMES(ModelParticleSpawner::ParticleType, Missile, Trail, Particle)

}  // namespace Diza
