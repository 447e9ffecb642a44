#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/UISprite.h"

namespace BattleLogic {
class IAbility;
}  // namespace BattleLogic

namespace Diza {

/// One ability in the ability bar.
class AbilityIcon final : public engine::Component {
public:
    Ref<engine::UISprite> Icon, Border, Checkmark, Glow, Disabled, Passive;
    Ref<engine::SceneObject> LightningFX;  // may be absent
    Ref<engine::Tween> TweenSelected;
    Event<BattleLogic::IAbility&> OnAbilitySelected;

    void Show(BattleLogic::IAbility& ability, bool isPassive);
    Link<BattleLogic::IAbility> Ability() const { return _ability; }
    void ShowBorder(bool value);
    /// Tells that a second tap casts.
    void ShowCheckmark(bool value);
    void HandleOnClicked() { OnAbilitySelected.Raise(*_ability); }

    FIELDS(Icon, Border, Checkmark, Glow, Disabled, Passive, LightningFX, TweenSelected)
    ACTIONS(HandleOnClicked)

private:
    Link<BattleLogic::IAbility> _ability;
};

}  // namespace Diza
