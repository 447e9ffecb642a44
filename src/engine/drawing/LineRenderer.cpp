#include "engine/drawing/LineRenderer.h"
#include "base/numbers.h"
#include "engine/Player.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Material.h"

namespace engine {

DESCRIBE(LineRenderer)
DESCRIBE(TrailRenderer)

namespace {

const Material& PlainLine() {
    static const Material& plain = *new Material(Shader::Line, "Line");
    return plain;
}

/// Draws a band of quads through points, facing the eye. `at(i)` returns the i-th point.
struct Band {
    struct Point {
        Vec3 place;
        float width;
        Color color;
        float share;  // of the whole length, from 0 to 1, for the texture
    };

    template <class At>
    static void Draw(DrawList& list, const Renderer& renderer, const Material& material, size_t count, const At& at,
                     const Vec3& eye) {
        Vec3 side;
        for (size_t i = 0; i + 1 < count; ++i) {
            const Point a = at(i), b = at(i + 1);
            const auto sideOf = [&](const Vec3& along, const Vec3& place) {
                return Cross(along, eye - place).Normalized();
            };
            if (i == 0) side = sideOf(b.place - a.place, a.place);
            // The next quad starts with the same corners, so the side is an average of both directions.
            const Vec3 ahead = i + 2 < count ? at(i + 2).place - a.place : b.place - a.place;
            const Vec3 next = sideOf(ahead, b.place);
            const Vec3 aSide = side * (a.width * 0.5f), bSide = next * (b.width * 0.5f);
            const auto corner = [](const Vec3& place, float u, float v, const Color& color) {
                return QuadVertex{place.x, place.y, place.z, u, v, color.Bytes()};
            };
            list.AddQuad(renderer, material, nullptr,
                         {corner(a.place - aSide, a.share, 0, a.color), corner(a.place + aSide, a.share, 1, a.color),
                          corner(b.place + bSide, b.share, 1, b.color), corner(b.place - bSide, b.share, 0, b.color)});
            side = next;
        }
    }
};

Bounds BoundsAround(const Vec3& first, float width) { return {first, Vec3(width, width, width)}; }

}  // namespace

void LineRenderer::SetPoints(std::vector<Vec3> all) { points = std::move(all); }

void LineRenderer::SetPoint(int index, const Vec3& point) { At(points, index) = point; }

void LineRenderer::Add(const Vec3& point) { points.push_back(point); }

void LineRenderer::Clear() { points.clear(); }

Bounds LineRenderer::Bounds() const {
    const auto world = [this](const Vec3& point) { return inWorld ? point : Transform().PointToWorld(point); };
    const float width = std::max(startWidth, endWidth);
    if (points.empty()) return BoundsAround(Transform().Position(), 0);
    base::Bounds bounds = BoundsAround(world(points[0]), width);
    for (const Vec3& point : points) bounds.Include(BoundsAround(world(point), width));
    return bounds;
}

void LineRenderer::Draw(DrawList& list, const Camera&) {
    if (points.size() < 2 || !list.Sees(Bounds())) return;
    const float steps = static_cast<float>(points.size() - 1);
    Band::Draw(
        list, *this, SharedMaterial() ? MaterialAt(0) : PlainLine(), points.size(),
        [&](size_t i) {
            const float share = static_cast<float>(i) / steps;
            return Band::Point{inWorld ? points[i] : Transform().PointToWorld(points[i]),
                               Lerp(startWidth, endWidth, share), Lerp(startColor, endColor, share), share};
        },
        list.Eye());
}

Bounds TrailRenderer::Bounds() const {
    base::Bounds bounds = BoundsAround(Transform().Position(), startWidth);
    for (const Point& point : _points) bounds.Include(BoundsAround(point.place, startWidth));
    return bounds;
}

void TrailRenderer::Draw(DrawList& list, const Camera&) {
    if (_points.size() < 2 || !list.Sees(Bounds())) return;
    const double now = Player::Clock().Time();
    Band::Draw(
        list, *this, SharedMaterial() ? MaterialAt(0) : PlainLine(), _points.size(),
        [&](size_t i) {
            const Point& point = _points[_points.size() - 1 - i];
            const float age = static_cast<float>((now - point.time) / std::max(duration, 0.001f));
            return Band::Point{point.place, Lerp(startWidth, endWidth, age), Lerp(startColor, endColor, age), age};
        },
        list.Eye());
}

void TrailRenderer::OnEnabled() {
    Renderer::OnEnabled();
    _points.clear();
}

void TrailRenderer::OnLateFrame() {
    const double now = Player::Clock().Time();
    std::erase_if(_points, [&](const Point& point) { return now - point.time > duration; });
    const Vec3 place = Transform().Position();
    if (_points.empty() || Distance(_points.back().place, place) > std::max(startWidth, 0.01f) * 0.25f)
        _points.push_back({place, now});
}

}  // namespace engine
