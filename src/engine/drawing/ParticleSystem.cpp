#include "engine/drawing/ParticleSystem.h"
#include "base/Random.h"
#include "engine/Errors.h"
#include "engine/Player.h"

namespace engine {

DESCRIBE(ParticleSystem)

/// Moves the particles of all active systems. A part of the player.
class ParticleMotion {
public:
    ParticleMotion() { Player::Current().At(FrameStep::Motion).Add(this, &ParticleMotion::Run); }

    static ParticleMotion& Current() { return Player::Current().Part<ParticleMotion>(); }

    void Run() {
        const float seconds = static_cast<float>(Player::Clock().DeltaTime());
        for (size_t i = 0; i < systems.size(); ++i)
            Errors::Try(systems[i], [&] { Move(*systems[i], seconds); });
    }

    std::vector<ParticleSystem*> systems;

private:
    static void Move(ParticleSystem& system, float seconds) {
        for (Particle& particle : system._particles)
            Age(system, particle, seconds);
        std::erase_if(system._particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
        if (!system._isEmitting || seconds <= 0)
            return;
        const float before = system._time;
        system._time += seconds;
        float emitting = seconds;
        if (system._time >= system.duration && !system.loop) {
            emitting = std::max(system.duration - before, 0.0f);
            system._isEmitting = false;
        } else if (system.duration > 0 && system._time >= system.duration) {
            system._time = std::fmod(system._time, system.duration);
            Emit(system, system.burst);
        }
        system._owed += std::max(system.rate, 0.0f) * emitting;
        const float due = std::floor(system._owed);
        system._owed -= due;
        Emit(system, Truncate(due));
    }

    static void Age(const ParticleSystem& system, Particle& particle, float seconds) {
        particle.age += seconds;
        particle.velocity.y -= system.gravity * seconds;
        particle.position += particle.velocity * seconds;
        particle.rotation += system.spin * seconds;
        const float share = particle.lifetime > 0 ? Clamp01(particle.age / particle.lifetime) : 1;
        particle.size = Lerp(system.startSize, system.endSize, share);
        particle.color = system.startColor * system.gradient.Evaluate(share);
        if (system.gradient.alphas.empty())
            particle.color.a *= 1 - share * share;
    }

public:
    static void Emit(ParticleSystem& system, int count) {
        const int room = std::max(system.maximum, 0) - system.Count();
        const auto differ = [&](float value) { return value * (1 + Random::Range(-system.spread, system.spread)); };
        for (int i = std::min(count, room); i > 0; --i) {
            Particle particle;
            Vec3 direction = Vec3::Up;
            const Vec3 around = Random::InUnitSphere();
            switch (system.shape) {
            case ParticleShape::Point: direction = around.Normalized(); break;
            case ParticleShape::Sphere:
                particle.position = around * system.radius;
                direction = around.Normalized();
                break;
            case ParticleShape::Cone:
                particle.position = Vec3(around.x, 0, around.z) * system.radius;
                direction = Vec3(around.x * 0.5f, 1, around.z * 0.5f).Normalized();
                break;
            case ParticleShape::Disc: particle.position = Vec3(around.x, 0, around.z) * system.radius; break;
            }
            particle.velocity = direction * differ(system.speed);
            if (system.inWorld) {
                particle.position = system.Transform().PointToWorld(particle.position);
                particle.velocity = system.Transform().DirectionToWorld(particle.velocity);
            }
            particle.lifetime = std::max(differ(system.lifetime), 0.01f);
            particle.rotation = system.startRotation;
            particle.size = system.startSize;
            particle.color = system.startColor * system.gradient.Evaluate(0);
            system._particles.push_back(particle);
        }
    }
};

namespace {

template <class Do>
void ForAll(const ParticleSystem& first, bool withChildren, const Do& action) {
    if (!withChildren)
        return action(const_cast<ParticleSystem&>(first));
    for (ParticleSystem* system : first.Object().GetAllInChildren<ParticleSystem>())
        action(*system);
}

} // namespace

void ParticleSystem::Play(bool withChildren) {
    ForAll(*this, withChildren, [](ParticleSystem& system) {
        if (std::exchange(system._isEmitting, true))
            return;
        system._time = system._owed = 0;
        ParticleMotion::Emit(system, system.burst);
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

Renderer& ParticleSystem::ParticleRenderer() const {
    if (auto* renderer = Get<engine::ParticleRenderer>())
        return *renderer;
    return Object().AddComponent<engine::ParticleRenderer>();
}

void ParticleSystem::OnCreated() {
    ParticleRenderer();
}

void ParticleSystem::OnEnabled() {
    ParticleMotion::Current().systems.push_back(this);
    if (playOnStart)
        Play(false);
}

void ParticleSystem::OnDisabled() {
    std::erase(ParticleMotion::Current().systems, this);
    _isEmitting = false;
    _particles.clear();
}

} // namespace engine
