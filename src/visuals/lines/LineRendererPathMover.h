#pragma once
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"

namespace Diza {

/// Moves an object along points in its parent's space. The caller must start the routine.
struct LineRendererPathMover {
    /// With n points, each segment takes totalTime / (n - 2). With two points the object doesn't move, and both
    /// callbacks are called at once. With fewer points nothing happens. Either callback may be empty.
    static engine::Routine MoveOverPath(Ref<engine::SceneObject> animated, std::vector<Vec3> pointsToTraverse,
                                        float totalTime, std::function<void()> onAnimationStart,
                                        std::function<void()> onFinishAnimation);
};

}  // namespace Diza
