#pragma once
#include "battle/ui/states/IUnit.h"

namespace BattleLogic {
class BaseDizaPlayer;
class IAbility;
class ITile;
}  // namespace BattleLogic

namespace Diza {

/// The part of the HUD that the input states of a battle use.
class IBattleHud {
public:
    virtual ~IBattleHud() = default;

    virtual void SelectUnitPortrait(const Ptr<IUnit>& unit) = 0;
    virtual void DeselectUnitPortrait(const Ptr<IUnit>& unit) = 0;
    virtual void DeselectAllUnitPortraits() = 0;
    virtual void DeselectUnitPortraitsOfPlayer(BattleLogic::BaseDizaPlayer& player) = 0;
    virtual void SelecteUnitsSetupPortrait(const Ptr<IUnit>& unit) = 0;
    virtual void ShowUnitPlacementHud() = 0;
    virtual void HideUnitPlacementHud() = 0;
    virtual void ShowAbilityBar(const Ptr<IUnit>& unit, bool showPassives) = 0;
    virtual void HideAbilityBar(BattleLogic::BaseDizaPlayer& player) = 0;
    virtual void SetActiveAbilityOfBar(BattleLogic::IAbility& ability, BattleLogic::BaseDizaPlayer& player) = 0;
    virtual void ShowTerrainTooltip(BattleLogic::ITile& tile) = 0;
    virtual void ShowEnvironmentUnitToolTip(const Ptr<IUnit>& unit) = 0;
    virtual void RefreshInfoPopups() = 0;
    virtual void HideInfoPopups() = 0;
    virtual void HideInfoPopup(BattleLogic::BaseDizaPlayer& owner) = 0;
    virtual void ShowVictoryConditionsResult() = 0;
    virtual void HideTurnIndicator() = 0;
    virtual bool IsInfoPopupActive(BattleLogic::BaseDizaPlayer& player) = 0;
    virtual void ShowInfoPopup(const Ptr<IUnit>& unit) = 0;
};

}  // namespace Diza
