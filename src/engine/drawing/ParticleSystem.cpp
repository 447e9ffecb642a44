#include "engine/drawing/ParticleSystem.h"
#include "base/Random.h"

namespace engine {

DESCRIBE(ParticleSystem)

namespace {

template <class Do>
void ForAll(const ParticleSystem& first, bool withChildren, const Do& action) {
    if (!withChildren) return action(const_cast<ParticleSystem&>(first));
    for (ParticleSystem* system : first.Object().GetAllInChildren<ParticleSystem>()) action(*system);
}

float ShareOf(const Particle& particle) {
    return particle.lifetime > 0 ? Clamp01(particle.age / particle.lifetime) : 1;
}

}  // namespace

// Each frame

void ParticleSystem::Move(double passed, double) {
    const auto seconds = static_cast<float>(passed);
    for (Particle& particle : _particles) {
        particle.age += seconds;
        particle.velocity.y -= gravity * seconds;
        particle.position += particle.velocity * seconds;
        particle.rotation += spin * seconds;
    }
    std::erase_if(_particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
    if (!_isEmitting) {
        if (_particles.empty()) StopMoving();
        return;
    }
    if (seconds <= 0) return;
    const float before = _time;
    _time += seconds;
    float emitting = seconds;
    if (_time >= duration && !loop) {
        emitting = std::max(duration - before, 0.0f);
        _isEmitting = false;
    } else if (duration > 0 && _time >= duration) {
        _time = std::fmod(_time, duration);
        Emit(burst);
    }
    _owed += std::max(rate, 0.0f) * emitting;
    const float due = std::floor(_owed);
    _owed -= due;
    Emit(Truncate(due));
}

void ParticleSystem::Emit(int count) {
    constexpr int most = 20'000;  // a limit for all content
    for (int i = std::min(count, std::clamp(maximum, 0, most) - Count()); i > 0; --i) _particles.push_back(Make());
}

Particle ParticleSystem::Make() const {
    const auto differ = [&](float value) { return value * (1 + Random::Range(-spread, spread)); };
    Particle particle;
    Vec3 direction = Vec3::Up;
    const Vec3 around = Random::InUnitSphere();
    switch (shape) {
    case ParticleShape::Point:
        direction = around.Normalized();
        break;
    case ParticleShape::Sphere:
        particle.position = around * radius;
        direction = around.Normalized();
        break;
    case ParticleShape::Cone:
        particle.position = Vec3(around.x, 0, around.z) * radius;
        direction = Vec3(around.x * 0.5f, 1, around.z * 0.5f).Normalized();
        break;
    case ParticleShape::Disc:
        particle.position = Vec3(around.x, 0, around.z) * radius;
        break;
    }
    particle.velocity = direction * differ(speed);
    if (inWorld) {
        particle.position = Transform().PointToWorld(particle.position);
        particle.velocity = Transform().DirectionToWorld(particle.velocity);
    }
    particle.lifetime = std::max(differ(lifetime), 0.01f);
    particle.rotation = startRotation;
    particle.color = startColor;
    return particle;
}

Color ParticleSystem::ColorOf(const Particle& particle) const {
    const float share = ShareOf(particle);
    Color color = particle.color * gradient.Evaluate(share);
    if (gradient.alphas.empty()) color.a *= 1 - share * share;
    return color;
}

float ParticleSystem::SizeOf(const Particle& particle) const {
    return particle.size * Lerp(startSize, endSize, ShareOf(particle));
}

// Control from code

void ParticleSystem::Play(bool withChildren) {
    ForAll(*this, withChildren, [](ParticleSystem& system) {
        if (!system.IsActiveAndEnabled() || std::exchange(system._isEmitting, true)) return;
        system._time = system._owed = 0;
        system.Emit(system.burst);
        system.StartMoving(MotionPhase::Particles);
    });
}

void ParticleSystem::Stop(bool withChildren) {
    StopEmitting(withChildren);
    Clear(withChildren);
}

void ParticleSystem::StopEmitting(bool withChildren) {
    ForAll(*this, withChildren, [](ParticleSystem& system) { system._isEmitting = false; });
}

void ParticleSystem::Clear(bool withChildren) {
    ForAll(*this, withChildren, [](ParticleSystem& system) { system._particles.clear(); });
}

bool ParticleSystem::IsAlive(bool withChildren) const {
    bool isAlive = false;
    ForAll(*this, withChildren, [&](ParticleSystem& system) { isAlive |= system.IsPlaying(); });
    return isAlive;
}

void ParticleSystem::SetParticles(std::vector<Particle> particles) {
    _particles = std::move(particles);
    if (!_particles.empty() && IsActiveAndEnabled()) StartMoving(MotionPhase::Particles);
}

Renderer& ParticleSystem::ParticleRenderer() const {
    if (auto* renderer = Get<engine::ParticleRenderer>()) return *renderer;
    return Object().AddComponent<engine::ParticleRenderer>();
}

void ParticleSystem::OnCreated() { ParticleRenderer(); }

void ParticleSystem::OnEnabled() {
    if (playOnStart) Play(false);
}

void ParticleSystem::OnDisabled() {
    StopMoving();
    _isEmitting = false;
    _particles.clear();
}

}  // namespace engine
