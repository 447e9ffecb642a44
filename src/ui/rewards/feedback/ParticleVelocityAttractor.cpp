#include "ui/rewards/feedback/ParticleVelocityAttractor.h"
#include "engine/drawing/ParticleSystem.h"

namespace Diza {

void ParticleVelocityAttractor::SetParticleSpawnRate(float rate) {
    for (const auto& system : Object().GetAllInChildren<engine::ParticleSystem>())
        system->SetRate(system->Rate() * rate);
}

void ParticleVelocityAttractor::FixSortOrder() {
    constexpr int BelowPopups = 99;
    for (const auto& system : Object().GetAllInChildren<engine::ParticleSystem>()) {
        system->ParticleRenderer().SetSortingLayer("UI");
        system->ParticleRenderer().SetSortingOrder(BelowPopups);
    }
}

void ParticleVelocityAttractor::OnFrame() {
    if (!_target) return;
    for (const auto& system : Object().GetAllInChildren<engine::ParticleSystem>()) {
        const Vec3 goal = system->IsInWorld() ? _target->Transform().Position()
                                              : system->Transform().PointToLocal(_target->Transform().Position());
        std::vector<engine::Particle> particles = system->Particles();
        for (engine::Particle& particle : particles) {
            if (particle.age < particle.lifetime / 4) continue;  // New particles scatter before they are attracted.
            particle.velocity = (goal - particle.position) / std::max(0.05f, particle.lifetime - particle.age);
        }
        system->SetParticles(std::move(particles));
    }
}

}  // namespace Diza
