#pragma once
#include "base/Color.h"
#include "base/Curve.h"
#include "engine/animation/Motion.h"
#include "engine/drawing/Renderer.h"

namespace engine {

struct Particle {
    Vec3 position;  // in the object or in the world, as the system says
    Vec3 velocity;
    Color color;         // its own: the system's colours over a life come on top
    float size = 1;      // the same
    float rotation = 0;  // degrees
    float age = 0;       // seconds
    float lifetime = 1;
};

enum class ParticleShape { Point, Sphere, Cone, Disc };
ENUM_NAMES(ParticleShape, Point, Sphere, Cone, Disc)

/// Many small pictures that are born, drift and fade. Its ParticleRenderer beside it, made when missing, draws them.
class ParticleSystem : public Component, public IMoving {
public:
    // With the systems below it, unless told otherwise. Inactive ones stay as they are.

    void Play(bool withChildren = true);
    /// Ends the emission and removes what lives.
    void Stop(bool withChildren = true);
    /// What lives runs out.
    void StopEmitting(bool withChildren = true);
    void Clear(bool withChildren = true);

    bool IsEmitting() const { return _isEmitting; }
    /// Emitting, or not all have run out.
    bool IsPlaying() const { return _isEmitting || !_particles.empty(); }
    /// The same, for this one or any below it.
    bool IsAlive(bool withChildren = true) const;
    int Count() const { return static_cast<int>(_particles.size()); }

    float Duration() const { return duration; }
    void SetDuration(float seconds) { duration = seconds; }
    bool Loops() const { return loop; }
    void SetLoop(bool loops) { loop = loops; }
    const Color& StartColor() const { return startColor; }
    void SetStartColor(const Color& color) { startColor = color; }
    /// Degrees.
    float StartRotation() const { return startRotation; }
    void SetStartRotation(float degrees) { startRotation = degrees; }
    /// Particles a second.
    float Rate() const { return rate; }
    void SetRate(float perSecond) { rate = perSecond; }
    int Maximum() const { return maximum; }
    void SetMaximum(int count) { maximum = count; }
    bool IsInWorld() const { return inWorld; }
    void SetInWorld(bool world) { inWorld = world; }
    /// Over each particle's life, on top of its own colour.
    const base::Gradient& Gradient() const { return gradient; }
    void SetGradient(base::Gradient colors) { gradient = std::move(colors); }

    const std::vector<Particle>& Particles() const { return _particles; }
    void SetParticles(std::vector<Particle> particles);
    /// As they are drawn now.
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
    float rate = 10;  // a second
    int burst = 0;    // at once, at each start
    float lifetime = 1;
    float speed = 1;
    float spread = 0.3f;  // share by which lifetime, speed and size differ
    float gravity = 0;    // downwards, units a second squared
    float startSize = 0.2f;
    float endSize = 0;
    Color startColor;
    float startRotation = 0;
    float spin = 0;  // degrees a second
    int maximum = 200;
    bool inWorld = false;
    ParticleShape shape = ParticleShape::Cone;
    float radius = 0.2f;
    base::Gradient gradient;

    std::vector<Particle> _particles;
    bool _isEmitting = false;
    float _time = 0;
    float _owed = 0;  // particles due by now
};
DESCRIBED_ONCE(ParticleSystem)

/// Draws the particles of the system beside it, each facing the camera.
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
