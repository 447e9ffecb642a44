#include "ui/widgets/small/sceneParts.h"
#include "base/Random.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

void ClearSpawnPoint(const engine::SceneObject& point) {
    for (engine::SceneObject* child : std::vector(point.Children())) child->Destroy();
}

}  // namespace

void POIControllerStateWait::OnEnter(engine::Animator& animator, const engine::AnimatorStateInfo&, int) {
    _savedSpeed = animator.Float(SpeedFactorParamName);
    animator.SetFloat(SpeedFactorParamName, Random::Range(MinSpeedFactor, 1.0f));
}

void POIControllerStateWait::OnLeave(engine::Animator& animator, const engine::AnimatorStateInfo&, int) {
    animator.SetFloat(SpeedFactorParamName, _savedSpeed);
}

void RegimentCornerController::ClearBanners() { ClearSpawnPoint(*_bannerSpawn); }

void RegimentCornerController::ClearRelic() { ClearSpawnPoint(*_relicSpawn); }

void RegimentCornerController::ClearGenericRegiments() {
    for (const Ref<engine::SceneObject>& point : _genericRegimentSpawn) ClearSpawnPoint(*point);
}

void RegimentCornerController::SetRelicChestState(bool isOpened) {
    SetActiveOf(relicChestOpened, isOpened);
    SetActiveOf(relicChestClosed, !isOpened);
}

}  // namespace Diza
