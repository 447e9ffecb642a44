#include "ui/tooltips/TooltipUtilities.h"
#include "engine/drawing/Camera.h"
#include "engine/input/UICamera.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIWidget.h"
#include "ui/tooltips/KeepOnScreen.h"

namespace Diza {

namespace {

/// The size of a layout depends on texts that it doesn't have yet, so this is the minimum that is assumed.
constexpr Vec2 UsualTooltipSize = {320, 160};

engine::Corners ExpectedCornersOf(const engine::UIWidget& widget) {
    const auto* box = widget.Get<engine::LayoutBox>();
    if (!box) return widget.WorldCorners();
    const float width = std::max(static_cast<float>(widget.Width()), UsualTooltipSize.x);
    const float height = std::max(static_cast<float>(widget.Height()), UsualTooltipSize.y);
    const Vec2 pivot = engine::PlaceOf(box->at.value_or(widget.Pivot()));
    const Vec3 low = widget.Transform().Position() + Vec3(box->offset) - Vec3(width * pivot.x, height * pivot.y, 0);
    return {low, low + Vec3(0, height, 0), low + Vec3(width, height, 0), low + Vec3(width, 0, 0)};
}

/// The root of a tooltip that stands above or below its point is only that point.
const engine::UIWidget& BodyOf(const engine::SceneObject& source) {
    const auto* beside = source.GetInChildren<KeepOnScreen>();
    return *(beside ? beside->Object() : source).GetInChildren<engine::UIWidget>();
}

}  // namespace

float TooltipUtilities::DistanceFromViewport(const engine::SceneObject& source, const engine::Transform& parent,
                                             const Vec3& offset) {
    const engine::Camera& camera = engine::UICamera::ShownCameras().at(0)->Camera();
    const Vec3 place = parent.PointToLocal(offset);
    float distance = 0;
    for (const Vec3& corner : ExpectedCornersOf(BodyOf(source))) {
        const Vec3 seen = camera.WorldToViewport(parent.PointToWorld(corner + place));
        distance = std::max({distance, -seen.x, seen.x - 1, -seen.y, seen.y - 1});
    }
    return distance;
}

}  // namespace Diza
