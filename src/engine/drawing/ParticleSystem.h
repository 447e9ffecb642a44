#pragma once
#include "base/Color.h"
#include "base/Curve.h"
#include "engine/animation/Motion.h"
#include "engine/drawing/Renderer.h"

namespace engine {

struct Particle {
    Vec3 position;  // relative to the object, or in the world if the system IsInWorld
    Vec3 velocity;
    Color color;         // multiplied by the system's colour for its age
    float size = 1;      // multiplied by the system's size for its age
    float rotation = 0;  // degrees
    float age = 0;       // seconds
    float lifetime = 1;
};

enum class ParticleShape { Point, Sphere, Cone, Disc };
ENUM_NAMES(ParticleShape, Point, Sphere, Cone, Disc)

/// Emits many small pictures that drift and fade. They are drawn by the ParticleRenderer on the same object, which is
/// added when it is missing.
class ParticleSystem : public Component, public IMoving {
public:
    // By default these also affect the particle systems of all children. Inactive systems are skipped.

    void Play(bool withChildren = true);
    /// Stops emitting and removes all particles.
    void Stop(bool withChildren = true);
    /// Stops emitting. Existing particles live to their end.
    void StopEmitting(bool withChildren = true);
    void Clear(bool withChildren = true);

    bool IsEmitting() const { return _isEmitting; }
    /// Whether it emits or still has particles.
    bool IsPlaying() const { return _isEmitting || !_particles.empty(); }
    /// Whether this system or one of its children is playing.
    bool IsAlive(bool withChildren = true) const;
    int Count() const { return static_cast<int>(_particles.size()); }

    float Duration() const { return duration; }
    void SetDuration(float seconds) { duration = seconds; }
    bool Loops() const { return loop; }
    void SetLoop(bool loops) { loop = loops; }
    const Color& StartColor() const { return startColor; }
    void SetStartColor(const Color& color) { startColor = color; }
    /// In degrees.
    void SetStartRotation(float degrees) { startRotation = degrees; }
    /// Particles per second.
    float Rate() const { return rate; }
    void SetRate(float perSecond) { rate = perSecond; }
    int Maximum() const { return maximum; }
    void SetMaximum(int count) { maximum = count; }
    bool IsInWorld() const { return inWorld; }
    /// Multiplies the colour of each particle over its life.
    const base::Gradient& Gradient() const { return gradient; }
    void SetGradient(base::Gradient colors) { gradient = std::move(colors); }

    const std::vector<Particle>& Particles() const { return _particles; }
    void SetParticles(std::vector<Particle> particles);
    /// The colour and size with which a particle is drawn at its present age.
    Color ColorOf(const Particle& particle) const;
    float SizeOf(const Particle& particle) const;

    Renderer& ParticleRenderer() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(playOnStart, duration, loop, rate, burst, lifetime, speed, spread, gravity, startSize, endSize, startColor,
           startRotation, spin, maximum, inWorld, shape, radius, gradient)

private:
    void Move(double seconds, double unscaledSeconds) override;
    void Emit(int count);
    Particle Make() const;

    bool playOnStart = true;
    float duration = 1;
    bool loop = true;
    float rate = 10;  // per second
    int burst = 0;    // particles emitted at once by each Play
    float lifetime = 1;
    float speed = 1;
    float spread = 0.3f;  // relative variation of lifetime, speed and size
    float gravity = 0;    // downwards, in units per second squared
    float startSize = 0.2f;
    float endSize = 0;
    Color startColor;
    float startRotation = 0;
    float spin = 0;  // degrees per second
    int maximum = 200;
    bool inWorld = false;
    ParticleShape shape = ParticleShape::Cone;
    float radius = 0.2f;
    base::Gradient gradient;

    std::vector<Particle> _particles;
    bool _isEmitting = false;
    float _time = 0;
    float _owed = 0;  // the share of the next particle that is already due
};
DESCRIBED_ONCE(ParticleSystem)

/// Draws the particles of the ParticleSystem on the same object. Each faces the camera.
class ParticleRenderer : public Renderer {
public:
    base::Bounds Bounds() const override;
    void Draw(DrawList& list, const Camera& camera) override;
    void OnEnabled() override;

    FIELDS_OF(Renderer)

private:
    Ref<ParticleSystem> _system;
};
DESCRIBED_ONCE(ParticleRenderer)

}  // namespace engine
