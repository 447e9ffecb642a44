#include "services/developer/automation/automationHooks.h"

namespace Diza {

int RendererExtensionMethods::GetNumberVisibleVertices(engine::UIWidget& widget, const engine::Camera& camera) {
    return static_cast<int>(std::ranges::count_if(widget.WorldCorners(), [&](const Vec3& corner) {
        const Vec3 point = camera.WorldToViewport(corner);
        return point.x >= 0 && point.x < 1 && point.y >= 0 && point.y < 1;
    }));
}

bool RendererExtensionMethods::IsVisible(engine::UIWidget& widget, const engine::Camera& camera, bool partial) {
    return GetNumberVisibleVertices(widget, camera) >= (partial ? 2 : 4);
}

bool RendererExtensionMethods::IsVisible(const engine::SceneObject& object, const engine::Camera& camera,
                                         engine::Renderer* renderer) {
    if (!renderer) renderer = object.Get<engine::Renderer>();
    if (!renderer) return false;

    // The box is invisible if all its corners are outside the same side of the camera's view.
    const Bounds box = renderer->Bounds();
    const Vec3 low = box.Min(), high = box.Max();
    unsigned sidesBeyond = ~0u;
    for (int corner = 0; corner < 8; ++corner) {
        const Vec3 point = camera.WorldToViewport(
            {corner & 1 ? high.x : low.x, corner & 2 ? high.y : low.y, corner & 4 ? high.z : low.z});
        const bool isBehind = point.z < camera.Near();  // in this case x and y are meaningless
        const bool beyond[] = {isBehind,
                               point.z > camera.Far(),
                               !isBehind && point.x < 0,
                               !isBehind && point.x > 1,
                               !isBehind && point.y < 0,
                               !isBehind && point.y > 1};
        for (size_t side = 0; side < std::size(beyond); ++side)
            if (!beyond[side]) sidesBeyond &= ~(1u << side);
    }
    return (sidesBeyond & 0b111111) == 0;
}

}  // namespace Diza
