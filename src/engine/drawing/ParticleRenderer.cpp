#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/ui/UIAtlas.h"

namespace engine {

DESCRIBE(ParticleRenderer)

namespace {

/// The look of particles without a material: a soft spark.
struct Spark {
    UISpriteData picture = Pictures::Sprite("glow");
    Ptr<Material> material = Make<Material>(Shader::Particle, "Spark");
};

}  // namespace

void ParticleRenderer::OnEnabled() {
    Renderer::OnEnabled();
    _system = Get<ParticleSystem>();
}

Bounds ParticleRenderer::Bounds() const {
    base::Bounds bounds(Transform().Position(), Vec3::Zero);
    if (_system)
        for (const Particle& particle : _system->Particles())
            bounds.Include(_system->IsInWorld() ? particle.position : Transform().PointToWorld(particle.position));
    return bounds;
}

void ParticleRenderer::Draw(DrawList& list, const Camera& camera) {
    if (!_system && !(_system = Get<ParticleSystem>())) return;
    const std::vector<Particle>& particles = _system->Particles();
    if (particles.empty()) return;
    const engine::Material* material = SharedMaterial();
    const Texture* texture = nullptr;
    Vec2 low(0, 0), high(1, 1);
    if (!material || !material->Texture()) {
        Spark& spark = Player::Current().Part<Spark>();
        material = material ? material : spark.material.Get();
        texture = spark.picture.page.Get();
        if (!texture) return;
        const float unit = 1.0f / static_cast<float>(texture->Width());
        low = Vec2(static_cast<float>(spark.picture.x), static_cast<float>(spark.picture.y)) * unit;
        high = low + Vec2(static_cast<float>(spark.picture.width), static_cast<float>(spark.picture.height)) * unit;
    }
    const Vec3 right = camera.Transform().Right(), up = camera.Transform().Up();
    const bool isInWorld = _system->IsInWorld();
    const Matrix& place = Transform().LocalToWorld();
    const float scale = isInWorld ? 1 : Transform().WorldScale().x;
    for (const Particle& particle : particles) {
        const Vec3 center = isInWorld ? particle.position : place.Point(particle.position);
        const float angle = particle.rotation * static_cast<float>(DegreesToRadians);
        const float half = _system->SizeOf(particle) * scale * 0.5f;
        const float c = std::cos(angle) * half, s = std::sin(angle) * half;
        const Vec3 x = right * c + up * s, y = up * c - right * s;
        const auto color = _system->ColorOf(particle).Bytes();
        const auto corner = [&](const Vec3& at, float u, float v) { return QuadVertex{at.x, at.y, at.z, u, v, color}; };
        list.AddQuad(*this, *material, texture,
                     {corner(center - x - y, low.x, low.y), corner(center - x + y, low.x, high.y),
                      corner(center + x + y, high.x, high.y), corner(center + x - y, high.x, low.y)});
    }
}

}  // namespace engine
