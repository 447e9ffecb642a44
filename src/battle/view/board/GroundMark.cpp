#include "battle/view/board/GroundMark.h"

#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"

namespace Diza {

void GroundMark::OnEnabled() {
    engine::MeshFilter& filter = *Get<engine::MeshFilter>();
    if (filter.SharedMesh()) return;

    const auto mesh = Make<engine::Mesh>(Name());
    const auto addBand = [&](float inner, float outer, const Color& color) {
        const int first = static_cast<int>(mesh->vertices.size());
        for (int corner = 0; corner < corners; ++corner) {
            const Vec3 direction = Quat::Euler(0, 360.0f * corner / corners, 0) * Vec3::Right;
            for (const float distance : {inner, outer}) {
                mesh->vertices.push_back(direction * distance + Vec3::Up * lift);
                mesh->normals.push_back(Vec3::Up);
                mesh->colors.push_back(color);
            }
            const int a = first + 2 * corner, b = first + 2 * ((corner + 1) % corners);
            for (const int index : {a, a + 1, b, b, a + 1, b + 1}) mesh->triangles.push_back(index);
        }
    };
    addBand(0, radius - rim, fill);
    addBand(radius - rim, radius, edge);
    mesh->Upload();
    filter.SetMesh(mesh);
}

}  // namespace Diza
