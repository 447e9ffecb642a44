#include "engine/input/Collider.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Stage.h"
#include "engine/input/Physics.h"

namespace engine {

DESCRIBE(BoxCollider)
DESCRIBE(MeshCollider)

namespace {

/// The box around a turned box.
Bounds ToWorld(const Bounds& local, const Matrix& place) {
    const Vec3& e = local.extents;
    const auto reach = [&](int row) {
        return std::abs(place(row, 0)) * e.x + std::abs(place(row, 1)) * e.y + std::abs(place(row, 2)) * e.z;
    };
    return {place.Point(local.center), Vec3(reach(0), reach(1), reach(2)) * 2};
}

/// How far along the line a triangle is met, from either side; behind the origin it is less than 0.
std::optional<float> Meet(const Vec3& origin, const Vec3& direction, const Vec3& a, const Vec3& b, const Vec3& c) {
    const Vec3 ab = b - a, ac = c - a;
    const Vec3 p = Cross(direction, ac);
    const float share = Dot(ab, p);
    if (std::abs(share) < 1e-12f)
        return std::nullopt;
    const Vec3 from = (origin - a) / share;
    const float u = Dot(from, p);
    const Vec3 q = Cross(from, ab);
    const float v = Dot(direction, q);
    if (u < 0 || v < 0 || u + v > 1)
        return std::nullopt;
    return Dot(ac, q);
}

} // namespace

void Collider::OnEnabled() {
    Stage::Enter(Stage::Current().colliders, this);
}

void Collider::OnDisabled() {
    Stage::Leave(Stage::Current().colliders, this);
}

Bounds BoxCollider::Bounds() const {
    return ToWorld({center, size}, Transform().LocalToWorld());
}

std::optional<RaycastHit> BoxCollider::Raycast(const Ray& ray, float distance) const {
    // In the box's own space, where its sides lie along the axes; lengths there are shares of the world's.
    const Matrix toLocal = Transform().WorldToLocal();
    const Vec3 origin = toLocal.Point(ray.origin) - center, direction = toLocal.Direction(ray.direction);
    const Vec3 half(std::abs(size.x) / 2, std::abs(size.y) / 2, std::abs(size.z) / 2);
    if (std::abs(origin.x) <= half.x && std::abs(origin.y) <= half.y && std::abs(origin.z) <= half.z)
        return std::nullopt; // it starts inside
    float first = 0, last = distance;
    const auto cut = [&](float from, float along, float reach) {
        if (std::abs(along) < 1e-12f)
            return std::abs(from) <= reach;
        const float a = (-reach - from) / along, b = (reach - from) / along;
        first = std::max(first, std::min(a, b));
        last = std::min(last, std::max(a, b));
        return first <= last;
    };
    if (!cut(origin.x, direction.x, half.x) || !cut(origin.y, direction.y, half.y) || !cut(origin.z, direction.z, half.z))
        return std::nullopt;
    return RaycastHit{const_cast<BoxCollider*>(this), ray.At(first), first, -1};
}

Mesh* MeshCollider::SharedMesh() const {
    if (mesh)
        return mesh.Get();
    const auto* filter = Get<MeshFilter>();
    return filter ? filter->SharedMesh() : nullptr;
}

Bounds MeshCollider::Bounds() const {
    const Mesh* shape = SharedMesh();
    return shape ? ToWorld(shape->Bounds(), Transform().LocalToWorld()) : base::Bounds(Transform().Position(), Vec3::Zero);
}

std::optional<RaycastHit> MeshCollider::Raycast(const Ray& ray, float distance) const {
    const Mesh* shape = SharedMesh();
    if (!shape)
        return std::nullopt;
    const Matrix toLocal = Transform().WorldToLocal();
    const Vec3 origin = toLocal.Point(ray.origin), direction = toLocal.Direction(ray.direction);
    struct Crossing {
        float distance = Infinite;
        int triangle = -1;
        bool isOut = false; // through the triangle's back
    } ahead, behind;
    for (size_t i = 0; i + 2 < shape->triangles.size(); i += 3) {
        const int* corners = &shape->triangles[i];
        const Vec3 &a = shape->vertices[corners[0]], &b = shape->vertices[corners[1]], &c = shape->vertices[corners[2]];
        const auto at = Meet(origin, direction, a, b, c);
        if (!at)
            continue;
        Crossing& nearest = *at >= 0 ? ahead : behind;
        if (std::abs(*at) < nearest.distance)
            nearest = {std::abs(*at), static_cast<int>(i / 3), Dot(direction, Cross(b - a, c - a)) > 0};
    }
    const bool startsInside = ahead.isOut && behind.triangle >= 0 && !behind.isOut;
    if (ahead.triangle < 0 || ahead.distance > distance || startsInside)
        return std::nullopt;
    return RaycastHit{const_cast<MeshCollider*>(this), ray.At(ahead.distance), ahead.distance, ahead.triangle};
}

std::vector<RaycastHit> Physics::RaycastAll(const Ray& ray, float distance, uint32_t mask) {
    std::vector<RaycastHit> hits;
    for (const Collider* collider : Stage::Current().colliders)
        if (mask & Layers::MaskOf(collider->Object().Layer()))
            if (auto hit = collider->Raycast(ray, distance))
                hits.push_back(std::move(*hit));
    std::ranges::stable_sort(hits, {}, &RaycastHit::distance);
    return hits;
}

std::optional<RaycastHit> Physics::Raycast(const Ray& ray, float distance, uint32_t mask) {
    std::optional<RaycastHit> nearest;
    for (const Collider* collider : Stage::Current().colliders)
        if (mask & Layers::MaskOf(collider->Object().Layer()))
            if (auto hit = collider->Raycast(ray, nearest ? nearest->distance : distance); hit && (!nearest || hit->distance < nearest->distance))
                nearest = std::move(hit);
    return nearest;
}

} // namespace engine
