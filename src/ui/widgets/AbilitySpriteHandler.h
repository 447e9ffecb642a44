#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UISprite.h"
#include "ui/widgets/UIHandler.h"

namespace Diza {

/// A button with the icon of an ability.
class AbilitySpriteHandler final : public UIHandler {
public:
    void DisplayAbility(const std::string& abilityID, int abilityNumber);
    void HideAbility() { AbilitySprite->Object().SetActive(false); }
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    Ref<engine::UIButton> Button;
    Ref<engine::UISprite> AbilitySprite;

    FIELDS_OF(UIHandler, Button, AbilitySprite)
};

}  // namespace Diza
