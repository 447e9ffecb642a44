#include "visuals/particles/particleScripts.h"
#include "foundation/logging/faults.h"
#include "visuals/motion.h"

namespace Diza {

void ParticleAttractor::OnLateFrame() {
    if (!ParticleSysObject) return;
    Vec3 target = Transform().Position();
    if (!worldSpaceParticles) target -= ParticleSysObject->Transform().Position();
    std::vector<engine::Particle> particles = ParticleSysObject->Particles();
    for (engine::Particle& particle : particles)
        particle.position = MoveTowards(particle.position, target, attraction * FrameTime());
    ParticleSysObject->SetParticles(std::move(particles));
}

void FxParticles::OnCreated() {
    if (!Particles.empty()) return;
    for (auto* system : Object().GetAllInChildren<engine::ParticleSystem>(engine::Search::All))
        Particles.emplace_back(system);
}

FxParticles& FxParticles::Spawn(const Vec3& position, engine::SceneObject* parent) const {
    engine::SceneObject* copy = engine::Instantiate(&Object(), position, Quat());
    if (parent) copy->SetParent(parent);
    return *copy->Get<FxParticles>();
}

void FxParticles::Play() {
    for (const Ref<engine::ParticleSystem>& system : Particles)
        if (system) system->Play(false);
}

void FxParticles::Stop() {
    for (const Ref<engine::ParticleSystem>& system : Particles)
        if (system) system->StopEmitting(false);
}

void ReportNullMaterialForParticleSystem::OnCreated() {
    auto* renderer = Get<engine::ParticleRenderer>();
    if (!renderer || renderer->SharedMaterial()) return;
    RecordFault("NullMaterial", "The particles of " + Name() + " in " + Object().SceneName() + " have no material");
    renderer->SetSharedMaterial(_backupMaterial);
}

}  // namespace Diza
