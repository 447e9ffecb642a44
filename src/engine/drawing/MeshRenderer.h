#pragma once
#include "engine/drawing/Renderer.h"

namespace engine {

class Mesh;

/// Which mesh a MeshRenderer beside it shows.
class MeshFilter : public Component {
public:
    /// Compared by identity.
    Mesh* SharedMesh() const { return mesh.Get(); }
    void SetSharedMesh(Ref<Mesh> shared) { mesh = std::move(shared), _own = nullptr; }
    /// Takes one that was made at run time and keeps it.
    void SetMesh(Ptr<Mesh> own);

    void OnCreated() override;

    FIELDS(mesh)

private:
    Ref<Mesh> mesh;
    std::shared_ptr<void> _own;
};
DESCRIBED_ONCE(MeshFilter)

/// Shows the mesh of the MeshFilter beside it.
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

/// Shows its own mesh; it has no bones.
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
