#pragma once
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"

namespace Diza {

/// Walks an object along points in its parent's space. The caller starts the routine.
struct LineRendererPathMover {
    /// Of n points each segment takes totalTime / (n - 2), so two points never move: both actions run at once. With
    /// fewer, nothing happens. Either action may be empty.
    static engine::Routine MoveOverPath(Ref<engine::SceneObject> animated, std::vector<Vec3> pointsToTraverse,
                                        float totalTime, std::function<void()> onAnimationStart,
                                        std::function<void()> onFinishAnimation);
};

}  // namespace Diza
