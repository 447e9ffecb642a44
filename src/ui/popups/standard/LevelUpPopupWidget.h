#pragma once
#include "engine/ui/UILabel.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

/// Says that a regiment has reached a level.
class LevelUpPopupWidget final : public UIWidget<LevelUpPopupWidget> {
public:
    Ref<engine::UILabel> StackSizeLabel, UnitLevelLabel;
    Ref<engine::SceneObject> PortraitPivot;

    void Show(int stackSize, std::string levelText) {
        UnitLevelLabel->SetText(std::move(levelText));
        StackSizeLabel->SetText(std::to_string(stackSize));
        Enable();
    }
    void Close() { Hide(); }
    void OnClose() { Close(); }

    FIELDS_OF(DizaUIWidget, StackSizeLabel, UnitLevelLabel, PortraitPivot)
    ACTIONS(OnClose)
};

}  // namespace Diza
