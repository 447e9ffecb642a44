#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "foundation/enumerations.h"
#include "frame/Callback.h"
#include "ui/widgets/UIHandler.h"

namespace Diza {

/// Everything that is shown about a unit, as texts and sprite names.
struct UnitInfoPopupContent {
    std::string unitName, unitSize, classIcon, abilities, attackIcon, decimateTargets, terrainType, terrainDetails,
        attackRange, moveRange, attackRating, damage, critMultiplier, critHitChance, hitpoints, armor, resistance;
};

/// Shows a unit's values beside captions that stand in its layout.
class UnitInfoPopupHandler final : public UIHandler {
public:
    Ref<engine::UILabel> Unitname, Unitsize, AbilityTitle, AbilityValue, DecimateTitle, DecimateValue, TerrainTitle,
        TerrainValue, TerrainDescription, AttackRangeTitle, AttackRangeValue, MoveRangeTitle, MoveRangeValue,
        AttackRatingTitle, AttackRatingValue, CritRatingTitle, CritRatingValue, CritMultiplierTitle,
        CritMultiplierValue, DamageTitle, DamageValue, HitpointsTitle, HitpointValue, DefenseTitle, DefenseValue,
        ResistanceTitle, ResistanceValue;
    Ref<engine::UISprite> ClassIcon, AttackTypeIcon;
    Ref<engine::UIButton> ButtonClose;
    std::function<void(UnitInfoPopupHandler&)> OnCancelButtonClick;

    void SetUnitInfo(const UnitInfoPopupContent& content);
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }
    void HandleOnCancelClick() { CallIfSet(OnCancelButtonClick, *this); }

    FIELDS_OF(UIHandler, Unitname, Unitsize, AbilityTitle, AbilityValue, DecimateTitle, DecimateValue, TerrainTitle,
              TerrainValue, TerrainDescription, AttackRangeTitle, AttackRangeValue, MoveRangeTitle, MoveRangeValue,
              AttackRatingTitle, AttackRatingValue, CritRatingTitle, CritRatingValue, CritMultiplierTitle,
              CritMultiplierValue, DamageTitle, DamageValue, HitpointsTitle, HitpointValue, DefenseTitle, DefenseValue,
              ResistanceTitle, ResistanceValue, ClassIcon, AttackTypeIcon, ButtonClose)
    ACTIONS(HandleOnCancelClick)
};

/// Names the item slot that its object stands for.
class UnitInformationItemSlotHandler final : public UIHandler {
public:
    ItemSlot Slot() const { return _slot; }

    FIELDS_OF(UIHandler, _slot)

private:
    ItemSlot _slot = ItemSlot::Weapon;
};

}  // namespace Diza
