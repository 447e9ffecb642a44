#pragma once
#include "ui/widgets/UIHandler.h"

namespace Diza {

/// A UI pointer that glides to a place above an object of the 3D scene.
class TutorialArrowHandler final : public UIHandler {
public:
    /// The 2D offset is in pixels of a 1024 × 768 screen.
    void FollowTarget(const engine::SceneObject& target, const Vec3& offset3D, Vec2 offset2D);
    engine::Routine InterpolateAnim(Vec3 valueFrom, Vec3 valueTo, float duration);
};

}  // namespace Diza
