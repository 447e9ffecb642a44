#include "visuals/animation/AnimationUtils.h"
#include "base/Random.h"
#include "foundation/time/DizaTime.h"
#include "visuals/animator/IAnimator.h"

namespace Diza {

Quat AnimationUtils::GetLookRotation(const Vec3& currentPosition, Vec3 lookAt, bool ignoreLookAtY) {
    if (ignoreLookAtY) lookAt.y = currentPosition.y;
    return Quat::LookRotation(lookAt - currentPosition);
}

bool AnimationUtils::HasToRotate(const engine::Transform& transform, const Vec3& lookAt, bool ignoreLookAtY) {
    return transform.Rotation() != GetLookRotation(transform.Position(), lookAt, ignoreLookAtY);
}

engine::Routine AnimationUtils::RotateTransformOverTime(Ref<engine::SceneObject> object, Vec3 lookAt, float duration,
                                                        bool ignoreLookAtY) {
    return RotateTransformOverTime(object, GetLookRotation(object->Transform().Position(), lookAt, ignoreLookAtY),
                                   duration);
}

engine::Routine AnimationUtils::RotateTransformOverTime(Ref<engine::SceneObject> object, Quat target, float duration) {
    if (!object) co_return;
    const Quat initial = object->Transform().Rotation();
    const DateTime start = DizaTime::UtcNow();
    while (object && object->Transform().Rotation() != target) {
        const double share = (DizaTime::UtcNow() - start).TotalSeconds() / duration;
        if (!(share >= 0 && share <= 1)) {  // also for a duration of 0, and if the server has set the clock back
            object->Transform().SetRotation(target);
            break;
        }
        object->Transform().SetRotation(Lerp(initial, target, static_cast<float>(share)));
        co_yield engine::NextFrame{};
    }
}

void AnimationUtils::PlayCurrentAnimationAtRandomTime(IAnimator& animator) {
    if (animator.IsValid()) animator.Play(animator.GetCurrentAnimatorStateInfo(0).nameHash, 0, Random::Range(0, 0.9f));
}

}  // namespace Diza
