#pragma once
#include "engine/drawing/Renderer.h"

namespace engine {

class Mesh;

/// Holds the mesh for the MeshRenderer on the same object.
class MeshFilter : public Component {
public:
    /// Returns the mesh itself, not a copy, so callers may compare addresses.
    Mesh* SharedMesh() const { return mesh.Get(); }
    void SetSharedMesh(Ref<Mesh> shared) { mesh = std::move(shared), _own = nullptr; }
    /// Shows a mesh that was made at run time, and keeps it alive.
    void SetMesh(Ptr<Mesh> own);

    void OnCreated() override;

    FIELDS(mesh)

private:
    Ref<Mesh> mesh;
    std::shared_ptr<void> _own;
};
DESCRIBED_ONCE(MeshFilter)

/// Draws the mesh of the MeshFilter on the same object.
class MeshRenderer : public Renderer {
public:
    base::Bounds Bounds() const override;
    void Draw(DrawList& list, const Camera& camera) override;
    void OnEnabled() override;

    FIELDS_OF(Renderer)

private:
    Ref<MeshFilter> _filter;
};
DESCRIBED_ONCE(MeshRenderer)

/// Draws its own mesh. There is no animation by bones.
class SkinnedMeshRenderer : public Renderer {
public:
    Mesh* SharedMesh() const { return mesh.Get(); }
    void SetSharedMesh(Ref<Mesh> shared) { mesh = std::move(shared); }

    base::Bounds Bounds() const override;
    void Draw(DrawList& list, const Camera& camera) override;

    FIELDS_OF(Renderer, mesh)

private:
    Ref<Mesh> mesh;
};
DESCRIBED_ONCE(SkinnedMeshRenderer)

}  // namespace engine
