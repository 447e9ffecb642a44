#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "frame/Callback.h"
#include "ui/cards/stats/EquipmentStatViewData.h"

namespace Diza {

/// A material in the frame of its rarity, with a number.
class ForgeMaterialCell final : public engine::Component {
public:
    Callback OnSelected;

    void Show(const std::string& materialId, int amount, bool isSelected = false);
    void OnClicked() { CallIfSet(OnSelected); }

    FIELDS(_icon, _frame, _glow, _amount)
    ACTIONS(OnClicked)

private:
    Ref<engine::UISprite> _icon, _frame, _glow;
    Ref<engine::UILabel> _amount;
};

/// A statistic of a piece of equipment, with the gain of the next level.
class ForgeStatRow final : public engine::Component {
public:
    void Show(const EquipmentStatViewData& stat);

    FIELDS(_icon, _name, _value, _change)

private:
    Ref<engine::UISprite> _icon;
    Ref<engine::UILabel> _name, _value, _change;
};

}  // namespace Diza
