#pragma once
#include "battle/ui/hud/AUnitInfoPopup.h"
#include "battle/ui/hud/AbilityIcon.h"
#include "battle/ui/hud/BattleTooltip.h"
#include "battle/ui/states/IUnit.h"
#include "engine/ui/UITable.h"

namespace BattleLogic {
class IMetaGameUnitCollection;
}  // namespace BattleLogic

namespace Diza {

/// Shows the abilities of one side's selected unit, their tooltip and the popup of the unit's statistics.
class AbilityBar final : public engine::Component, public IWidgetClickObserver<AUnitInfoPopup> {
public:
    Ref<engine::SceneObject> UnitInfoPopupPosition, UnitInfoPopupSelectedState;
    Ref<AbilityIcon> AbilityIconTemplate;
    Ref<BattleTooltip> AbilityTooltip;
    Ref<engine::UITable> Table;
    Event<BattleLogic::IAbility&> OnAbilitySelected;
    Event<> OnUnitInfoButtonPressed;

    void Init(const BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection, bool isHuman);
    /// Loads the most common sprites now, so that the first selection doesn't wait for them. The bar stays hidden.
    void Preload();
    void Show(const Ptr<IUnit>& unit, bool showPassives);
    void Hide();

    /// Explains the ability, and marks it unless it is passive.
    void ClickAbility(BattleLogic::IAbility& ability);
    void ShowAbilityTooltip(const BattleLogic::IAbility& ability);
    void ShowDisabledTooltip(const BattleLogic::IAbility& ability);

    void ShowUnitInfoPopup(const Ptr<IUnit>& unit);
    void HideUnitInfoPopup();
    void RefreshInfoPopup();
    bool IsUnitInfoPopupActive() const { return _infoPopupWidget && _infoPopupWidget->Object().IsActiveInHierarchy(); }
    void HandleOnUnitInfoPopupButtonClicked();
    void HandleOnClicked(AUnitInfoPopup&) override { HideUnitInfoPopup(); }

    FIELDS(UnitInfoPopupPosition, UnitInfoPopupSelectedState, AbilityIconTemplate, AbilityTooltip, Table)
    ACTIONS(HandleOnUnitInfoPopupButtonClicked)

private:
    AbilityIcon& AddIcon();
    void UnloadIcons();
    /// Makes many icons smaller, since both sides' bars may stand beside each other.
    void FitIcons();
    void OnlySelectAbility(BattleLogic::IAbility& ability);
    void ShowTooltip(const BattleLogic::IAbility& ability, std::string description);
    void HandleOnAbilityClicked(BattleLogic::IAbility& ability) { OnAbilitySelected.Raise(ability); }

    Link<const BattleLogic::IMetaGameUnitCollection> _metaGameUnitCollection;
    Ref<AUnitInfoPopup> _infoPopupWidget;  // created at first use
    std::vector<Ref<AbilityIcon>> _currentIcons;
    Ptr<IUnit> _currentUnit;
    bool _isHuman = false;
};

}  // namespace Diza
