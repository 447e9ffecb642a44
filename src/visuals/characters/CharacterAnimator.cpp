/*
 * Loads the animation controller that suits the model's purpose and puts it, with the avatar, on
 * the model's animator. Other purposes call back at once and leave the model as it is.
 */
#include "visuals/characters/CharacterAnimator.h"
#include "engine/animation/AnimatorController.h"
#include "visuals/EffectServices.h"
#include "visuals/LoadOrNone.h"

namespace Diza {

void CharacterAnimator::ApplyAnimatorController(CoreGame::UnitType type, std::function<void()> onLoaded) {
    if (type != CoreGame::UnitType::Battle && type != CoreGame::UnitType::Barracks) return onLoaded();
    LoadOrNone<engine::AnimatorController>(
        EffectServices::Resources(), type == CoreGame::UnitType::Battle ? BattleController : BarracksController,
        [self = Ref(this), onLoaded = std::move(onLoaded)](Ref<engine::AnimatorController> controller) {
            // The component may be gone when the load ends. The callback still has to run, because
            // the creation of the model waits for it.
            if (self) {
                auto* animator = self->Get<engine::Animator>();
                if (!animator) animator = &self->Object().AddComponent<engine::Animator>();
                animator->SetAvatar(self->Avatar);
                animator->SetController(controller);
            }
            onLoaded();
        });
}

}  // namespace Diza
