#include "ui/tooltips/TooltipUtilities.h"
#include "engine/drawing/Camera.h"
#include "engine/input/UICamera.h"
#include "engine/ui/UIWidget.h"

namespace Diza {

float TooltipUtilities::DistanceFromViewport(const engine::SceneObject& source, const engine::Transform& parent,
                                             const Vec3& offset) {
    const Ref<engine::UIWidget> widget = source.GetInChildren<engine::UIWidget>();
    const engine::Camera& camera = engine::UICamera::ShownCameras().at(0)->Camera();
    const Vec3 place = parent.PointToLocal(offset);
    float distance = 0;
    for (const Vec3& corner : widget->WorldCorners()) {
        const Vec3 seen = camera.WorldToViewport(parent.PointToWorld(corner + place));
        distance = std::max({distance, -seen.x, seen.x - 1, -seen.y, seen.y - 1});
    }
    return distance;
}

}  // namespace Diza
