#include "battle/ui/hud/AbilityIcon.h"
#include "frame/naming/Assets.h"
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "ui/utils/UIElementsHelper.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void AbilityIcon::Show(BattleLogic::IAbility& ability, bool isPassive) {
    namespace Assets = NamingConventions::Assets;
    _ability = ability;
    const auto singleUse = _ability.As<BattleLogic::SingleUseAbility>();
    // The bar sorts its elements by the name of this object, and tutorials find the icon by the second name.
    Object().SetName("ZBarElement_" + std::to_string(isPassive ? 2 : singleUse ? 1 : 0));
    Icon->Object().SetName("AbilityIcon_" + std::string(NameOf(ability.Type())));

    Icon->SetSpriteName(Assets::AbilityIcon(Assets::AbilityNumber(ability)));
    if (singleUse) Disabled->SetSpriteName(Assets::GetGrey(Icon->SpriteName()));
    SetActiveOf(Disabled, singleUse && singleUse->Used());
    SetActiveOf(Passive, isPassive);
    SetActiveOf(LightningFX, static_cast<bool>(_ability.As<BattleLogic::LightningAttackAbility>()));
    ShowBorder(false);
    ShowCheckmark(false);
}

void AbilityIcon::ShowBorder(bool value) {
    SetActiveOf(Border, value);
    if (value) return TweenSelected->PlayForward();
    UITweenerExtensions::ResetToForwardBeginning(*TweenSelected);
    TweenSelected->SetEnabled(false);
}

void AbilityIcon::ShowCheckmark(bool value) {
    SetActiveOf(Checkmark, value);
    SetActiveOf(Glow, value);
}

}  // namespace Diza
