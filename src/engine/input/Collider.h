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
    int triangleIndex = -1;  // of a mesh; -1 for boxes
};

/// A shape that rays and fingers meet. Its enabled flag is the component's.
class Collider : public Component {
public:
    /// In the world.
    virtual base::Bounds Bounds() const = 0;
    /// This collider alone, enabled or not. A ray does not meet a collider that it starts in.
    virtual std::optional<RaycastHit> Raycast(const Ray& ray, float distance = Infinite) const = 0;

    static constexpr float Infinite = std::numeric_limits<float>::infinity();

    void OnEnabled() override;
    void OnDisabled() override;
};

/// A box along the object's own axes.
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

/// Met exactly where the mesh is.
class MeshCollider : public Collider {
public:
    /// None: the mesh of the MeshFilter beside it.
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
