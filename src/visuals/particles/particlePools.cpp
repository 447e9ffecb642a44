#include "visuals/particles/particlePools.h"

namespace Diza {
namespace {

/// Returns the first unused effect with this name, or a new one. Marks it as used.
template <class Kind>
Ptr<Kind> TakeFromPool(std::vector<Ptr<Kind>>& pool, const std::string& name) {
    for (const Ptr<Kind>& particle : pool)
        if (particle->GetName() == name && !particle->IsUsed()) {
            particle->Use();
            return particle;
        }
    return pool.emplace_back(Make<Kind>(name));
}

}  // namespace

void ParticleCollection::ReturnParticleToPool(const std::string& particleName) {
    std::vector<Ptr<AParticle>>* live = _particles.Find(particleName);
    if (!live || live->empty()) return;
    const Ptr<AParticle> oldest = live->front();
    live->erase(live->begin());
    oldest->Free();
}

void ParticleCollection::CleanUp() {
    for (const auto& [name, live] : std::exchange(_particles, {}))
        for (const Ptr<AParticle>& particle : live) particle->Free();
}

Ptr<TrailParticle> ParticleSpawner::GetTrail(const std::string& name, Ref<engine::SceneObject> parent) {
    const Ptr<TrailParticle> trail = TakeFromPool(_trailsPool, name);
    trail->Load(parent, false);
    return trail;
}

Ptr<NormalParticle> ParticleSpawner::GetNormalParticle(const std::string& name, Ref<engine::SceneObject> parent) {
    const Ptr<NormalParticle> particle = TakeFromPool(_normalPool, name);
    particle->IgnoreFinishEvent();
    particle->Load(parent, false);
    return particle;
}

void ParticleSpawner::Cleanup() {
    for (const Ptr<NormalParticle>& particle : std::exchange(_normalPool, {})) particle->Destroy();
    for (const Ptr<TrailParticle>& trail : std::exchange(_trailsPool, {})) trail->Destroy();
}

}  // namespace Diza
