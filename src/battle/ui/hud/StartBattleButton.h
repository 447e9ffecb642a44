#pragma once
#include "engine/ui/UIButton.h"

namespace Diza {

/// The button that starts the battle. It is grey until enough units are placed.
class StartBattleButton final : public engine::Component {
public:
    Ref<engine::UIButton> button;

    void ShowStart(bool showStart) {
        button->SetClickable(showStart);
        button->SetNormalSprite(showStart ? "button_hud_green" : "button_hud_grey");
    }
    void ShowFull(bool showFull) { ShowStart(showFull); }

    void OnEnabled() override { ShowStart(false); }

    FIELDS(button)
};

}  // namespace Diza
