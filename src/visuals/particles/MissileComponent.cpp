#include "visuals/particles/MissileComponent.h"
#include "visuals/motion.h"

namespace Diza {

void MissileComponent::OnCreated() {
    if (metersPerSecond <= 0) metersPerSecond = 1;
}

void MissileComponent::Shoot(Ref<engine::SceneObject> target, std::function<void()> onHit) {
    SetActiveIfSet(BasicTrail, true);
    if (target) Transform().LookAt(PositionOf(target));
    StartRoutine(Fly(target, std::move(onHit)));
}

engine::Routine MissileComponent::Fly(Ref<engine::SceneObject> target, std::function<void()> onHit) {
    const Vec3 origin = Transform().Position();
    Vec3 aim = target ? PositionOf(target) : origin;
    const float duration = Distance(origin, aim) / metersPerSecond;
    for (const GameStopwatch watch; watch.Elapsed() < duration;) {
        const float share = watch.Elapsed() / duration;
        if (Fade) Fade->ChangeAlpha(share);
        Transform().SetPosition(Lerp(origin, aim, share));
        co_yield engine::NextFrame{};
        if (target) aim = PositionOf(target);
    }
    Transform().SetPosition(aim);
    if (onHit) onHit();
}

}  // namespace Diza
