#include "engine/drawing/ShadowMap.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include <epoxy/gl.h>

namespace engine {
namespace {

constexpr float RoomToMove = 0.5f;

/// Returns the corners of the convex space between two heights that a camera sees.
std::vector<Vec3> SeenBetween(const Matrix& viewProjection, float lowest, float highest) {
    const Matrix toWorld = viewProjection.Inverse();
    std::array<Vec3, 8> corners;
    for (size_t i = 0; i < corners.size(); ++i)
        corners[i] = toWorld.Project({i & 1 ? 1.0f : -1.0f, i & 2 ? 1.0f : -1.0f, i & 4 ? 1.0f : -1.0f});
    std::vector<Vec3> seen;
    for (size_t i = 0; i < corners.size(); ++i)
        for (const size_t axis : {1u, 2u, 4u}) {
            if (i & axis) continue;
            const Vec3 &from = corners[i], &to = corners[i | axis];
            const auto at = [&](float height) { return (height - from.y) / (to.y - from.y); };
            float begin = 0, end = 1;
            if (from.y != to.y) {
                const auto [first, last] = std::minmax(at(lowest), at(highest));
                begin = std::max(begin, first), end = std::min(end, last);
            } else if (from.y < lowest || from.y > highest) {
                continue;
            }
            if (begin > end) continue;
            seen.push_back(Lerp(from, to, begin));
            seen.push_back(Lerp(from, to, end));
        }
    return seen;
}

bool Contains(const Bounds& outer, const Bounds& inner) {
    return outer.Contains(inner.Min()) && outer.Contains(inner.Max());
}

}  // namespace

const Vec3 ShadowMap::Sun = Vec3(-0.45f, 0.78f, -0.43f).Normalized();

bool ShadowMap::IsCastBy(const Material& material) {
    switch (material.Shader()) {
    case Shader::Lit:
    case Shader::MapGround:
        return true;
    case Shader::Dissolve:
        return material.Float("_DisolveAmount") < 0.5f;
    default:
        return false;
    }
}

bool ShadowMap::Cover(const Matrix& viewProjection, const Bounds& exact) {
    _ground = exact.Min().y;
    const Bounds casters(exact.center, exact.Size() + Vec3::One * RoomToMove * 2);
    const Bounds largest(exact.center, exact.Size() + Vec3::One * RoomToMove * 4);
    if (_casters && Contains(*_casters, exact) && Contains(largest, *_casters) &&
        std::ranges::equal(viewProjection.m, _viewProjection.m))
        return true;
    const std::vector<Vec3> seen = SeenBetween(viewProjection, casters.Min().y, casters.Max().y);
    if (seen.empty()) return false;
    const Matrix toSun = Matrix::TRS(Vec3::Zero, Quat::LookRotation(-Sun), Vec3::One).Inverse();
    Bounds lit(toSun.Point(seen.front()), Vec3::Zero);
    for (const Vec3& corner : seen) lit.Include(toSun.Point(corner));
    const Bounds shading = ToWorld(casters, toSun);
    const float left = std::max(lit.Min().x, shading.Min().x), right = std::min(lit.Max().x, shading.Max().x);
    const float bottom = std::max(lit.Min().y, shading.Min().y), top = std::min(lit.Max().y, shading.Max().y);
    if (left >= right || bottom >= top) return false;

    // The size grows in steps and the position moves by whole pixels. Otherwise the edges of shadows would flicker
    // while the camera moves.
    const float width = std::exp2(std::ceil(std::log2(std::max(right - left, top - bottom)) * 4) / 4);
    const Bounds needed = Bounds::FromMinMax({left, bottom, shading.Min().z}, {right, top, shading.Max().z});
    _viewProjection = viewProjection;
    _casters = casters;
    if (width == _pixelSize * Size && Contains(_shown, needed)) return true;
    _pixelSize = width / Size;
    const auto whole = [this](float place) { return std::floor(place / _pixelSize) * _pixelSize; };
    const Vec3 min(whole((left + right) / 2) - width / 2, whole((bottom + top) / 2) - width / 2, needed.Min().z - 1);
    const Vec3 max(min.x + width, min.y + width, needed.Max().z + 1);
    _shown = Bounds::FromMinMax(min, max);
    _toMap = Matrix::Orthographic(min.x, max.x, min.y, max.y, min.z, max.z) * toSun;
    return true;
}

std::array<Vec3, 16> ShadowMap::PointsAround(const Bounds& caster) const {
    std::array<Vec3, 16> points;
    const auto corners = CornersOf(caster);
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vec3 softEdge = (corners[i] - caster.center).Normalized() * (_pixelSize * 5);
        points[i] = corners[i] + softEdge;
        points[i + 8] = points[i] - Sun * ((points[i].y - _ground) / Sun.y);
    }
    return points;
}

void ShadowMap::AddTo(ViewValues& view) const {
    constexpr Matrix half = {{0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0.5f, 0.5f, 0.5f, 1}};
    view.toShadows = half * _toMap;
    view.shadowPixel = _pixelSize;
}

void ShadowMap::Draw(std::vector<Caster> casters) {
    _changes.Begin(Size, Size);
    Fingerprint map;
    map.Add(_toMap);
    for (Caster& caster : casters) {
        Fingerprint look = map;
        look.Add(caster.mesh, caster.mesh->Version(), caster.part, caster.place);
        caster.box = _changes.BoxAround(_toMap, CornersOf(caster.bounds));
        caster.seen = _changes.See(look, caster.box);
    }
    _changes.Compare();
    if (!_changes.IsEmpty()) {
        for (Caster& caster : casters) caster.needed = _changes.PartOf(caster.box, caster.seen);
        std::erase_if(casters, [](const Caster& caster) { return caster.needed.IsEmpty(); });
        const auto meshOf = [](const Caster& caster) { return std::pair(caster.mesh, caster.part); };
        std::ranges::sort(casters, {}, meshOf);
        _instances.Clear();
        for (const Caster& caster : casters) _instances.Add(caster.place, caster.box, caster.needed);
        _instances.Upload();
        Begin();
        Gpu::SetView({.viewProjection = _toMap});
        Gpu::UseDepthOnly();
        for (size_t next = 0; next < casters.size();) {
            const auto [mesh, part] = meshOf(casters[next]);
            const size_t first = next;
            while (next < casters.size() && meshOf(casters[next]) == std::pair(mesh, part)) ++next;
            _instances.Draw(*mesh, part, first, next - first);
        }
    }
    Gpu::BindShadows(_texture.Id());
}

void ShadowMap::Begin() {
    const InDriver driver;
    if (!_texture) {
        _texture = GpuThing(GpuThing::Kind::Texture);
        _frame = GpuThing(GpuThing::Kind::Frame);
        Gpu::BindShadows(_texture.Id());
        glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, Size, Size, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT,
                     nullptr);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glBindFramebuffer(GL_FRAMEBUFFER, _frame.Id());
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _texture.Id(), 0);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, _frame.Id());
    glViewport(0, 0, Size, Size);
    Gpu::SetDepth(true, true);
    Gpu::Clear(GL_DEPTH_BUFFER_BIT, _changes);
}

}  // namespace engine
