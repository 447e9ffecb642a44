#include "ui/cards/cardLooks.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "frame/naming/Assets.h"
#include "ui/utils/SceneScriptExtensions.h"
#include "ui/utils/UIElementsHelper.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

Color RarityColor(std::string_view rarity) {
    return Color::FromPacked(NamingConventions::Assets::RarityColorCode(rarity));
}

void ShowSelection(const Ref<engine::SceneObject>& selectedState, const Ref<engine::Tween>& tween, bool isSelected) {
    SetActiveOf(selectedState, isSelected);
    if (!tween) return;
    if (isSelected) return tween->PlayForward();
    UITweenerExtensions::ResetToForwardBeginning(*tween);
    tween->SetEnabled(false);
}

void PulseFlag(engine::Component& host, const Ref<engine::Animator>& animator, std::string flag) {
    if (!animator) return;
    animator->SetBool(flag, true);
    SceneScriptExtensions::InvokeAtEndOfFrame(host, [animator, flag] {
        if (animator) animator->SetBool(flag, false);
    });
}

}  // namespace Diza
