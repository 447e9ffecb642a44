#pragma once
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"

namespace Diza {

/// Pulls the live particles of an emitter towards itself.
class ParticleAttractor : public engine::Component {
public:
    void OnLateFrame() override;

    Ref<engine::ParticleSystem> ParticleSysObject;
    float attraction = 2;  // units a second
    bool worldSpaceParticles = false;

    FIELDS(ParticleSysObject, attraction, worldSpaceParticles)
};

class ParticleRandomMesh final : public ParticleAttractor {};

/// Emitters that are copied, played and stopped together.
class FxParticles final : public engine::Component {
public:
    /// A copy of its own object, which may be a template.
    FxParticles& Spawn(const Vec3& position, engine::SceneObject* parent) const;
    void Play();
    /// What lives runs out.
    void Stop();

    void OnCreated() override;

    std::vector<Ref<engine::ParticleSystem>> Particles;  // none: all on its object and below

    FIELDS(Particles)
};

/// Reports a particle renderer without a material, and gives it a spare one.
class ReportNullMaterialForParticleSystem final : public engine::Component {
public:
    void OnCreated() override;

    FIELDS(_backupMaterial)

private:
    Ref<engine::Material> _backupMaterial;
};

}  // namespace Diza
