#pragma once
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"

namespace Diza {

/// Pulls the particles of a particle system towards itself.
class ParticleAttractor : public engine::Component {
public:
    void OnLateFrame() override;

    Ref<engine::ParticleSystem> ParticleSysObject;
    float attraction = 2;  // units per second
    bool worldSpaceParticles = false;

    FIELDS(ParticleSysObject, attraction, worldSpaceParticles)
};

class ParticleRandomMesh final : public ParticleAttractor {};

/// Particle systems that are copied, played and stopped together.
class FxParticles final : public engine::Component {
public:
    /// Copies its own object, which may be a template.
    FxParticles& Spawn(const Vec3& position, engine::SceneObject* parent) const;
    void Play();
    /// Stops emitting. Existing particles live to their end.
    void Stop();

    void OnCreated() override;

    std::vector<Ref<engine::ParticleSystem>> Particles;  // by default all systems on its object and its descendants

    FIELDS(Particles)
};

/// Reports a particle renderer without a material, and gives it a replacement.
class ReportNullMaterialForParticleSystem final : public engine::Component {
public:
    void OnCreated() override;

    FIELDS(_backupMaterial)

private:
    Ref<engine::Material> _backupMaterial;
};

}  // namespace Diza
