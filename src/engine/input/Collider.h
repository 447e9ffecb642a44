#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class Collider;
class Mesh;

struct RaycastHit {
    Ref<engine::Collider> collider;
    Vec3 point;
    float distance = 0;
    int triangleIndex = -1;  // index of the triangle in a mesh; -1 for boxes
};

/// A shape that rays and touches can hit while the component is enabled.
class Collider : public Component {
public:
    /// In world space.
    virtual base::Bounds Bounds() const = 0;
    /// Tests only this collider, even if it is disabled. A ray doesn't hit a collider in which it starts.
    virtual std::optional<RaycastHit> Raycast(const Ray& ray, float distance = Infinite) const = 0;

    static constexpr float Infinite = std::numeric_limits<float>::infinity();

    void OnEnabled() override;
    void OnDisabled() override;
};

/// A box aligned with the object's own axes.
class BoxCollider : public Collider {
public:
    const Vec3& Center() const { return center; }
    void SetCenter(const Vec3& value) { center = value; }
    const Vec3& Size() const { return size; }
    void SetSize(const Vec3& value) { size = value; }

    base::Bounds Bounds() const override;
    std::optional<RaycastHit> Raycast(const Ray& ray, float distance = Infinite) const override;

    FIELDS(center, size)

private:
    Vec3 center;
    Vec3 size = Vec3::One;
};
DESCRIBED_ONCE(BoxCollider)

/// A collider with the exact shape of a mesh.
class MeshCollider : public Collider {
public:
    /// Returns its own mesh, or that of the MeshFilter on the same object if it has none.
    Mesh* SharedMesh() const;
    void SetSharedMesh(Ref<Mesh> shared) { mesh = std::move(shared); }

    base::Bounds Bounds() const override;
    std::optional<RaycastHit> Raycast(const Ray& ray, float distance = Infinite) const override;

    FIELDS(mesh)

private:
    Ref<Mesh> mesh;
};
DESCRIBED_ONCE(MeshCollider)

}  // namespace engine
