#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/forge/equipment/EquipmentViewData.h"
#include "frame/Callback.h"
#include "ui/kit/BaseView.h"

namespace Diza {

/// One piece of equipment in the frame of its rarity. Its object is also its button.
class EquipmentView final : public BaseViewOf<EquipmentViewData> {
public:
    Ref<engine::UIButton> Button;
    Callback OnSelected;

    void OnClicked();

    FIELDS_OF(BaseView, Button, _icon, _frame, _level, _levelBadge, _improvementMark)
    ACTIONS(OnClicked)

private:
    void OnDataContextUpdate(const EquipmentViewData& data) override;

    Ref<engine::UISprite> _icon, _frame, _improvementMark;
    Ref<engine::UILabel> _level;
    Ref<engine::SceneObject> _levelBadge;
};

}  // namespace Diza
