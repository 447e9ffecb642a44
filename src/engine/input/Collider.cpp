#include "engine/input/Collider.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Stage.h"
#include "engine/input/Physics.h"

namespace engine {

DESCRIBE(BoxCollider)
DESCRIBE(MeshCollider)

namespace {

struct Crossing {
    float in;
    float out;
};

/// Returns the distances at which a line enters and leaves a box around the origin, or nothing if it misses the box.
std::optional<Crossing> Cross(const Vec3& start, const Vec3& direction, const Vec3& half) {
    Crossing crossing{-Collider::Infinite, Collider::Infinite};
    const auto cut = [&](float from, float along, float reach) {
        if (std::abs(along) < 1e-12f) return std::abs(from) <= reach;
        const float a = (-reach - from) / along, b = (reach - from) / along;
        crossing.in = std::max(crossing.in, std::min(a, b));
        crossing.out = std::min(crossing.out, std::max(a, b));
        return crossing.in <= crossing.out;
    };
    const bool isMet =
        cut(start.x, direction.x, half.x) && cut(start.y, direction.y, half.y) && cut(start.z, direction.z, half.z);
    return isMet ? std::optional(crossing) : std::nullopt;
}

/// Returns the distance along the line to a triangle, seen from either side. It is negative behind the origin.
std::optional<float> Meet(const Vec3& origin, const Vec3& direction, const Vec3& a, const Vec3& b, const Vec3& c) {
    const Vec3 ab = b - a, ac = c - a;
    const Vec3 p = Cross(direction, ac);
    const float share = Dot(ab, p);
    if (std::abs(share) < 1e-12f) return std::nullopt;
    const Vec3 from = (origin - a) / share;
    const float u = Dot(from, p);
    const Vec3 q = Cross(from, ab);
    const float v = Dot(direction, q);
    if (u < 0 || v < 0 || u + v > 1) return std::nullopt;
    return Dot(ac, q);
}

}  // namespace

void Collider::OnEnabled() { Stage::Enter(Stage::Current().colliders, this); }

void Collider::OnDisabled() { Stage::Leave(Stage::Current().colliders, this); }

Bounds BoxCollider::Bounds() const { return ToWorld({center, size}, Transform().LocalToWorld()); }

std::optional<RaycastHit> BoxCollider::Raycast(const Ray& ray, float distance) const {
    // Calculates in the box's own space, where its sides are parallel to the axes. `direction` isn't normalised, so
    // distances are those of the world.
    const Matrix toLocal = Transform().WorldToLocal();
    const Vec3 origin = toLocal.Point(ray.origin) - center, direction = toLocal.Direction(ray.direction);
    const auto crossing = Cross(origin, direction, Vec3(std::abs(size.x), std::abs(size.y), std::abs(size.z)) / 2);
    if (!crossing || crossing->in <= 0 || crossing->in > distance) return std::nullopt;
    return RaycastHit{const_cast<BoxCollider*>(this), ray.At(crossing->in), crossing->in, -1};
}

Mesh* MeshCollider::SharedMesh() const {
    if (mesh) return mesh.Get();
    const auto* filter = Get<MeshFilter>();
    return filter ? filter->SharedMesh() : nullptr;
}

Bounds MeshCollider::Bounds() const {
    const Mesh* shape = SharedMesh();
    return shape ? ToWorld(shape->Bounds(), Transform().LocalToWorld())
                 : base::Bounds(Transform().Position(), Vec3::Zero);
}

std::optional<RaycastHit> MeshCollider::Raycast(const Ray& ray, float distance) const {
    const Mesh* shape = SharedMesh();
    if (!shape) return std::nullopt;
    const Matrix toLocal = Transform().WorldToLocal();
    const Vec3 origin = toLocal.Point(ray.origin), direction = toLocal.Direction(ray.direction);
    const auto around = Cross(origin - shape->Bounds().center, direction, shape->Bounds().extents);
    if (!around || around->out < 0 || around->in > distance) return std::nullopt;
    struct Surface {
        float distance = Infinite;
        int triangle = -1;
        bool isOut = false;  // the ray leaves the mesh here, through the back of the triangle
    } ahead, behind;
    for (size_t i = 0; i + 2 < shape->triangles.size(); i += 3) {
        const int* corners = &shape->triangles[i];
        const auto isMissing = [&](int corner) { return static_cast<size_t>(corner) >= shape->vertices.size(); };
        if (std::any_of(corners, corners + 3, isMissing))  // the mesh is being changed
            continue;
        const Vec3 &a = shape->vertices[corners[0]], &b = shape->vertices[corners[1]], &c = shape->vertices[corners[2]];
        const auto at = Meet(origin, direction, a, b, c);
        if (!at) continue;
        Surface& nearest = *at >= 0 ? ahead : behind;
        if (std::abs(*at) < nearest.distance)
            nearest = {std::abs(*at), static_cast<int>(i / 3), Dot(direction, Cross(b - a, c - a)) > 0};
    }
    const bool startsInside = ahead.isOut && behind.triangle >= 0 && !behind.isOut;
    if (ahead.triangle < 0 || ahead.distance > distance || startsInside) return std::nullopt;
    return RaycastHit{const_cast<MeshCollider*>(this), ray.At(ahead.distance), ahead.distance, ahead.triangle};
}

std::vector<RaycastHit> Physics::RaycastAll(const Ray& ray, float distance, uint32_t mask) {
    std::vector<RaycastHit> hits;
    for (const Collider* collider : Stage::Current().colliders)
        if (mask & Layers::MaskOf(collider->Object().Layer()))
            if (auto hit = collider->Raycast(ray, distance)) hits.push_back(std::move(*hit));
    std::ranges::stable_sort(hits, {}, &RaycastHit::distance);
    return hits;
}

std::optional<RaycastHit> Physics::SeenAt(Vec2 screen) {
    const Camera* main = Camera::Main();
    return main ? Raycast(main->ScreenRay(Vec3(screen)), Collider::Infinite, main->LayerMask()) : std::nullopt;
}

std::optional<RaycastHit> Physics::Raycast(const Ray& ray, float distance, uint32_t mask) {
    std::optional<RaycastHit> nearest;
    for (const Collider* collider : Stage::Current().colliders)
        if (mask & Layers::MaskOf(collider->Object().Layer()))
            if (auto hit = collider->Raycast(ray, nearest ? nearest->distance : distance);
                hit && (!nearest || hit->distance < nearest->distance))
                nearest = std::move(hit);
    return nearest;
}

}  // namespace engine
