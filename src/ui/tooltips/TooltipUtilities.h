#pragma once
#include "engine/scene/SceneObject.h"

namespace Diza {

/// Measures a tooltip's template against the screen.
struct TooltipUtilities {
    /// How far the tooltip would extend beyond the screen at a point of the world, in screen widths or heights; 0 when
    /// it fits.
    static float DistanceFromViewport(const engine::SceneObject& source, const engine::Transform& parent,
                                      const Vec3& offset);
    static float DistanceFromViewport(const engine::SceneObject& source, const engine::Transform& parent,
                                      const engine::Transform& offset) {
        return DistanceFromViewport(source, parent, offset.Position());
    }
    static bool IsNotInViewport(const engine::SceneObject& source, const engine::Transform& position) {
        return DistanceFromViewport(source, position, position) > 0;
    }
};

}  // namespace Diza
