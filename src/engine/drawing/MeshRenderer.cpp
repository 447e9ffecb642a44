#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"

namespace engine {

DESCRIBE(MeshFilter)
DESCRIBE(MeshRenderer)
DESCRIBE(SkinnedMeshRenderer)

void MeshFilter::SetMesh(Ptr<Mesh> own) {
    mesh = own;
    _own = own ? own->KeepAlive() : nullptr;
}

/// Keeps a mesh that was made at run time alive, even if the filter that this one was copied from is destroyed.
void MeshFilter::OnCreated() {
    if (mesh && mesh->Guid().empty()) _own = mesh->KeepAlive();
}

void MeshRenderer::OnEnabled() {
    Renderer::OnEnabled();
    _filter = Get<MeshFilter>();
}

Bounds MeshRenderer::Bounds() const {
    const MeshFilter* filter = _filter ? _filter.Get() : Get<MeshFilter>();
    const Mesh* mesh = filter ? filter->SharedMesh() : nullptr;
    return mesh ? ToWorld(mesh->Bounds(), Transform().LocalToWorld())
                : base::Bounds(Transform().Position(), Vec3::Zero);
}

void MeshRenderer::Draw(DrawList& list, const Camera&) {
    if (!_filter && !(_filter = Get<MeshFilter>())) return;
    if (const Mesh* mesh = _filter->SharedMesh()) DrawMesh(list, *mesh);
}

Bounds SkinnedMeshRenderer::Bounds() const {
    return mesh ? ToWorld(mesh->Bounds(), Transform().LocalToWorld())
                : base::Bounds(Transform().Position(), Vec3::Zero);
}

void SkinnedMeshRenderer::Draw(DrawList& list, const Camera&) {
    if (mesh) DrawMesh(list, *mesh);
}

void Renderer::DrawMesh(DrawList& list, const Mesh& mesh) const {
    const Matrix& place = Transform().LocalToWorld();
    if (!list.Sees(ToWorld(mesh.Bounds(), place))) return;
    for (size_t part = 0; part <= mesh.parts.size(); ++part)
        list.Add(*this, mesh, static_cast<int>(part), MaterialAt(part), place);
}

}  // namespace engine
