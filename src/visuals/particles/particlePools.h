#pragma once
#include "base/OrderedMap.h"
#include "visuals/particles/AParticle.h"

namespace Diza {

/// The active effects of one owner, which can stop them by name.
class ParticleCollection {
public:
    void AddParticle(Ptr<AParticle> particle) { _particles[particle->GetName()].push_back(particle); }
    /// Stops the oldest effect with this name, if there is one.
    void ReturnParticleToPool(const std::string& particleName);
    /// Stops all effects.
    void CleanUp();
    void Destroy() { CleanUp(); }

private:
    OrderedMap<std::string, std::vector<Ptr<AParticle>>> _particles;
};

/// Provides effects that last until they are released. Released effects are reused for the same name.
class ParticleSpawner {
public:
    // Both effects stay at the parent's current position.
    Ptr<TrailParticle> GetTrail(const std::string& name, Ref<engine::SceneObject> parent);
    Ptr<NormalParticle> GetNormalParticle(const std::string& name, Ref<engine::SceneObject> parent);
    void ReleaseParticle(AParticle& particle) { particle.Free(); }

    /// Destroys all effects.
    void Cleanup();
    void Destroy() { Cleanup(); }

private:
    std::vector<Ptr<NormalParticle>> _normalPool;
    std::vector<Ptr<TrailParticle>> _trailsPool;
};

}  // namespace Diza
