#include "battle/ui/input/TutorialArrowHandler.h"
#include "battle/ui/MathUtils.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"

namespace Diza {

void TutorialArrowHandler::FollowTarget(const engine::SceneObject& target, const Vec3& offset3D, Vec2 offset2D) {
    constexpr float GlideSeconds = 2;
    const Ref<engine::Camera> gameCamera = engine::Camera::ForLayer(target.Layer());
    const Ref<engine::Camera> uiCamera = engine::Camera::ForLayer(Object().Layer());
    const Vec3 goal = MathUtils::PlaceInUI(target.Transform().Position() + offset3D, offset2D, *gameCamera, *uiCamera);
    StartRoutine(InterpolateAnim(Transform().Position(), goal, GlideSeconds));
}

engine::Routine TutorialArrowHandler::InterpolateAnim(Vec3 valueFrom, Vec3 valueTo, float duration) {
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += static_cast<float>(engine::Player::Clock().DeltaTime());
        Transform().SetPosition(Lerp(valueFrom, valueTo, SmoothStep(0.f, 1.f, elapsed / duration)));
        Transform().SetLocalPosition(Vec3(Transform().LocalPosition().XY()));
        co_yield engine::EndOfFrame{};
    }
}

}  // namespace Diza
