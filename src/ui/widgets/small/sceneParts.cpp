#include "ui/widgets/small/sceneParts.h"
#include "base/Random.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

void POIControllerStateWait::OnEnter(engine::Animator& animator, const engine::AnimatorStateInfo&, int) {
    _savedSpeed = animator.Float(SpeedFactorParamName);
    animator.SetFloat(SpeedFactorParamName, Random::Range(MinSpeedFactor, 1.0f));
}

void POIControllerStateWait::OnLeave(engine::Animator& animator, const engine::AnimatorStateInfo&, int) {
    animator.SetFloat(SpeedFactorParamName, _savedSpeed);
}

void RegimentCornerController::ClearBanners() { DestroyChildren(*_bannerSpawn); }

void RegimentCornerController::ClearRelic() { DestroyChildren(*_relicSpawn); }

void RegimentCornerController::ClearGenericRegiments() {
    for (const Ref<engine::SceneObject>& point : _genericRegimentSpawn) DestroyChildren(*point);
}

void RegimentCornerController::SetRelicChestState(bool isOpened) {
    SetActiveOf(relicChestOpened, isOpened);
    SetActiveOf(relicChestClosed, !isOpened);
}

}  // namespace Diza
