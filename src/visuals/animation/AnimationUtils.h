#pragma once
#include "engine/scene/Component.h"

namespace Diza {

class IAnimator;

/// Rotates objects over time, measured by the game's clock. The routines end early if their object is destroyed.
struct AnimationUtils {
    static Quat GetLookRotation(const Vec3& currentPosition, Vec3 lookAt, bool ignoreLookAtY);
    static bool HasToRotate(const engine::Transform& transform, const Vec3& lookAt, bool ignoreLookAtY);
    static engine::Routine RotateTransformOverTime(Ref<engine::SceneObject> object, Vec3 lookAt, float duration,
                                                   bool ignoreLookAtY);
    static engine::Routine RotateTransformOverTime(Ref<engine::SceneObject> object, Quat target, float duration);

    /// Keeps neighbouring units from moving in step.
    static void PlayCurrentAnimationAtRandomTime(IAnimator& animator);
};

}  // namespace Diza
