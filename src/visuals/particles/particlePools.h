#pragma once
#include "base/OrderedMap.h"
#include "visuals/particles/AParticle.h"

namespace Diza {

/// The live effects of one owner, so that it can stop them by name.
class ParticleCollection {
public:
    void AddParticle(Ptr<AParticle> particle) { _particles[particle->GetName()].push_back(particle); }
    /// Frees the oldest one of that name, if there is one.
    void ReturnParticleToPool(const std::string& particleName);
    /// Frees all.
    void CleanUp();
    void Destroy() { CleanUp(); }

private:
    OrderedMap<std::string, std::vector<Ptr<AParticle>>> _particles;
};

/// Hands out effects that last until they are released, and reuses released ones of the same name.
class ParticleSpawner {
public:
    // Both stay where the parent is now.
    Ptr<TrailParticle> GetTrail(const std::string& name, Ref<engine::SceneObject> parent);
    Ptr<NormalParticle> GetNormalParticle(const std::string& name, Ref<engine::SceneObject> parent);
    void ReleaseParticle(AParticle& particle) { particle.Free(); }

    /// Destroys all.
    void Cleanup();
    void Destroy() { Cleanup(); }

private:
    std::vector<Ptr<NormalParticle>> _normalPool;
    std::vector<Ptr<TrailParticle>> _trailsPool;
};

}  // namespace Diza
