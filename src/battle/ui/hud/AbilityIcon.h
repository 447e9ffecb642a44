#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/UISprite.h"

namespace BattleLogic {
class IAbility;
}  // namespace BattleLogic

namespace Diza {

/// The icon of one ability in the ability bar.
class AbilityIcon final : public engine::Component {
public:
    Ref<engine::UISprite> Icon, Border, Checkmark, Glow, Disabled, Passive;
    Ref<engine::SceneObject> LightningFX;  // may be null
    Ref<engine::Tween> TweenSelected;
    Event<BattleLogic::IAbility&> OnAbilitySelected;

    void Show(BattleLogic::IAbility& ability, bool isPassive);
    Link<BattleLogic::IAbility> Ability() const { return _ability; }
    void ShowBorder(bool value);
    /// Shows or hides the mark for an ability that a second tap will cast.
    void ShowCheckmark(bool value);
    void HandleOnClicked() { OnAbilitySelected.Raise(*_ability); }

    FIELDS(Icon, Border, Checkmark, Glow, Disabled, Passive, LightningFX, TweenSelected)
    ACTIONS(HandleOnClicked)

private:
    Link<BattleLogic::IAbility> _ability;
};

}  // namespace Diza
