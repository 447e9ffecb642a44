#pragma once
#include "battle/ui/states/IUnit.h"
#include "rules/logic/board/Tile.h"

namespace BattleLogic {
class BaseDizaPlayer;
class IAbility;
class IActiveAbility;
}  // namespace BattleLogic

namespace Diza {

enum class OutlineType;
enum class TileViewOverlay;

namespace Battle {

/// Everything that the input states of a battle can do.
class IUIExecutor {
public:
    virtual ~IUIExecutor() = default;

    // Placement
    virtual void ShowUnitPlacementHud() = 0;
    virtual void HideUnitPlacementHud() = 0;
    virtual void ShowUnitPlacementTiles() = 0;
    virtual void HideUnitPlacementTiles() = 0;
    virtual void MarkUnitPlaced(BattleLogic::SimpleRanged& unit) = 0;
    virtual void UnmarkUnitPlaced(BattleLogic::SimpleRanged& unit) = 0;
    virtual void SelectPlacementUnitPortrait(BattleLogic::SimpleRanged& unit) = 0;

    // Above the units. Decimate icons show how effective the attacker's class is against each enemy.
    virtual void ShowDamagePredictions(BattleLogic::BaseUnit& unit, BattleLogic::ITile& casterTile,
                                       Link<BattleLogic::ITile> targetTile, BattleLogic::IActiveAbility& ability) = 0;
    virtual void HideDamagePredictions() = 0;
    virtual void ShowDecimates(BattleLogic::SimpleRanged& attacker) = 0;
    virtual void HideDecimates() = 0;

    // On the board
    virtual void ShowAreaOfAbility(BattleLogic::ITile& castingPoint, BattleLogic::IAbility& ability) = 0;
    virtual void HideAreaOfAbility() = 0;
    /// Keeps the current outline if there are no tiles.
    virtual void ShowOutline(const BattleLogic::Tiles& tiles, OutlineType outlineType) = 0;
    virtual void HideOutline(OutlineType outlineType) = 0;
    virtual void HideAllOutlines() = 0;
    virtual void ShowOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) = 0;
    virtual void HideOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) = 0;
    virtual void HideAllOverlaysOfType(TileViewOverlay overlayType) = 0;
    virtual void HideAllOverlays() = 0;
    virtual void ShowUnitBattlefieldSelection(const Ptr<IUnit>& unit) = 0;
    virtual void HideUnitBattlefieldSelection(const Ptr<IUnit>& unit) = 0;
    /// Hides every overlay and outline.
    virtual void DeselectBattlefieldUnit() = 0;

    // On the HUD
    virtual void SelectUnitPortrait(const Ptr<IUnit>& unit) = 0;
    virtual void DeselectUnitPortrait(const Ptr<IUnit>& inspectedUnit) = 0;
    virtual void DeselectAllUnitPortraits() = 0;
    virtual void DeselectUnitPortraitsOfPlayer(BattleLogic::BaseDizaPlayer& player) = 0;
    virtual void SelectUnitsSetupPortrait(const Ptr<IUnit>& unit) = 0;
    virtual void ShowAbilityBar(const Ptr<IUnit>& selectedUnit, bool showPassives) = 0;
    virtual void HideAbilityBar(BattleLogic::BaseDizaPlayer& player) = 0;
    virtual void HideAllAbilityBars() = 0;
    virtual void SetActiveAbilityOfBar(BattleLogic::IAbility& ability, BattleLogic::BaseDizaPlayer& player) = 0;
    virtual void HideInfoPopups() = 0;
    virtual void HideInfoPopup(BattleLogic::BaseDizaPlayer& owner) = 0;
    virtual void RefreshInfoPopups() = 0;
    virtual bool IsInfoPopupActive(BattleLogic::BaseDizaPlayer& player) = 0;
    virtual void ShowInfoPopup(const Ptr<IUnit>& unit) = 0;
    virtual void ShowTerrainTooltip(Link<BattleLogic::ITile> tile) = 0;
    virtual void ShowEnvironmentUnitToolTip(const Ptr<IUnit>& unit) = 0;
    virtual void HideTurnIndicator() = 0;

    // The battle. Each action has been executed when the function returns, and may have ended the battle.
    virtual Link<BattleLogic::BaseDizaPlayer> GetCurrentPlayer() = 0;
    virtual Ptr<IUnit> GetUnit(BattleLogic::BaseUnit& baseUnit) = 0;
    virtual void AttackTarget(const Ptr<IUnit>& attacker, BattleLogic::ITile& currentTile) = 0;
    virtual void Move(const Ptr<IUnit>& selectedUnit, BattleLogic::ITile& pendingMovementTile) = 0;
    virtual void MoveAttack(const Ptr<IUnit>& selectedUnit, BattleLogic::ITile& pendingMovementTile,
                            BattleLogic::ITile& currentTile) = 0;
    /// Returns true if the next unit that can act is selected automatically after an action.
    virtual bool AutoSelectNextUnit() const = 0;
};

}  // namespace Battle

}  // namespace Diza
