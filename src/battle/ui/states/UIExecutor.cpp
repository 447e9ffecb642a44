#include "battle/ui/states/UIExecutor.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/IBattleRunnerView.h"
#include "battle/ui/board/Battle3DUI.h"
#include "battle/ui/hud/IBattleHud.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/units/UnitView.h"
#include "battle/view/units/UnitViewsController.h"
#include "frame/tutorial/ITutorialService.h"
#include "visuals/lines/ILineRenderer.h"

namespace Diza {

void UIExecutor::ShowUnitPlacementHud() { _battleHud.ShowUnitPlacementHud(); }
void UIExecutor::HideUnitPlacementHud() { _battleHud.HideUnitPlacementHud(); }

// Above the units

void UIExecutor::ShowDamagePredictions(BattleLogic::BaseUnit& unit, BattleLogic::ITile& casterTile,
                                       Link<BattleLogic::ITile> targetTile, BattleLogic::IActiveAbility& ability) {
    _unitViews.ShowDamagePredictions(unit, casterTile, targetTile, ability);
}
void UIExecutor::HideDamagePredictions() { _unitViews.HideDamageEstimates(); }
void UIExecutor::ShowDecimates(BattleLogic::SimpleRanged& attacker) { _unitViews.ShowDecimates(attacker); }
void UIExecutor::HideDecimates() { _unitViews.HideDecimates(); }

// On the board

void UIExecutor::ShowAreaOfAbility(BattleLogic::ITile& castingPoint, BattleLogic::IAbility& ability) {
    BattleLogic::Tiles tiles;
    if (dynamic_cast<BattleLogic::IInstantCastAbility*>(&ability))
        tiles = dynamic_cast<BattleLogic::IActiveAbility&>(ability).ZoneOfTerror(castingPoint, _runner.GetBoard());
    else if (auto* aimed = dynamic_cast<BattleLogic::ITileTargeatable*>(&ability))
        tiles = aimed->TargetsFrom(castingPoint, _runner.GetBoard());
    _battle3dUi.DisplayOutline(OutlineType::AreaOfEffect, tiles);
}

void UIExecutor::ShowOutline(const BattleLogic::Tiles& tiles, OutlineType outlineType) {
    if (!tiles.empty()) _battle3dUi.DisplayOutline(outlineType, tiles);
}

void UIExecutor::HideAreaOfAbility() { _battle3dUi.HideOutline(OutlineType::AreaOfEffect); }
void UIExecutor::HideOutline(OutlineType outlineType) { _battle3dUi.HideOutline(outlineType); }
void UIExecutor::HideAllOutlines() { _battle3dUi.HideAllOutlines(); }
void UIExecutor::ShowOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) {
    _battle3dUi.ShowOverlays(tiles, overlayType);
}
void UIExecutor::HideOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) {
    _battle3dUi.HideOverlays(tiles, overlayType);
}
void UIExecutor::HideAllOverlaysOfType(TileViewOverlay overlayType) {
    _battle3dUi.DisableAllOverlaysOfType(overlayType);
}
void UIExecutor::HideAllOverlays() { _battle3dUi.HideAllOverlays(); }
void UIExecutor::DeselectBattlefieldUnit() { _battle3dUi.UnselectUnit(); }

void UIExecutor::ShowUnitBattlefieldSelection(const Ptr<IUnit>& unit) {
    if (_tutorialService) _tutorialService->SetSelectedUnit(unit);
    if (UnitView* view = unit->View()) view->Select();
}

void UIExecutor::HideUnitBattlefieldSelection(const Ptr<IUnit>& unit) {
    if (_tutorialService) _tutorialService->SetSelectedUnit(nullptr);
    if (UnitView* view = unit->View()) view->Deselect();
}

// On the HUD

void UIExecutor::SelectUnitPortrait(const Ptr<IUnit>& unit) { _battleHud.SelectUnitPortrait(unit); }
void UIExecutor::DeselectUnitPortrait(const Ptr<IUnit>& inspectedUnit) {
    _battleHud.DeselectUnitPortrait(inspectedUnit);
}
void UIExecutor::DeselectAllUnitPortraits() { _battleHud.DeselectAllUnitPortraits(); }
void UIExecutor::DeselectUnitPortraitsOfPlayer(BattleLogic::BaseDizaPlayer& player) {
    _battleHud.DeselectUnitPortraitsOfPlayer(player);
}
void UIExecutor::SelectUnitsSetupPortrait(const Ptr<IUnit>& unit) { _battleHud.SelecteUnitsSetupPortrait(unit); }
void UIExecutor::ShowAbilityBar(const Ptr<IUnit>& selectedUnit, bool showPassives) {
    _battleHud.ShowAbilityBar(selectedUnit, showPassives);
}
void UIExecutor::HideAbilityBar(BattleLogic::BaseDizaPlayer& player) { _battleHud.HideAbilityBar(player); }
void UIExecutor::SetActiveAbilityOfBar(BattleLogic::IAbility& ability, BattleLogic::BaseDizaPlayer& player) {
    _battleHud.SetActiveAbilityOfBar(ability, player);
}
void UIExecutor::HideInfoPopups() { _battleHud.HideInfoPopups(); }
void UIExecutor::HideInfoPopup(BattleLogic::BaseDizaPlayer& owner) { _battleHud.HideInfoPopup(owner); }
void UIExecutor::RefreshInfoPopups() { _battleHud.RefreshInfoPopups(); }
bool UIExecutor::IsInfoPopupActive(BattleLogic::BaseDizaPlayer& player) { return _battleHud.IsInfoPopupActive(player); }
void UIExecutor::ShowInfoPopup(const Ptr<IUnit>& unit) { _battleHud.ShowInfoPopup(unit); }
void UIExecutor::HideTurnIndicator() { _battleHud.HideTurnIndicator(); }

void UIExecutor::HideAllAbilityBars() {
    for (const auto& player : _runner.GetPlayers()) _battleHud.HideAbilityBar(*player);
}

void UIExecutor::ShowTerrainTooltip(Link<BattleLogic::ITile> tile) {
    if (tile) _battleHud.ShowTerrainTooltip(*tile);
}

void UIExecutor::ShowEnvironmentUnitToolTip(const Ptr<IUnit>& unit) {
    if (unit) _battleHud.ShowEnvironmentUnitToolTip(unit);
}

// The battle

Link<BattleLogic::BaseDizaPlayer> UIExecutor::GetCurrentPlayer() { return _runnerView.CurrentPlayer(); }
Ptr<IUnit> UIExecutor::GetUnit(BattleLogic::BaseUnit& baseUnit) { return _runnerView.Views().GetUnit(baseUnit); }
void UIExecutor::AttackTarget(const Ptr<IUnit>& attacker, BattleLogic::ITile& currentTile) {
    _runnerView.AttackTarget(attacker->Base(), currentTile);
}
void UIExecutor::Move(const Ptr<IUnit>& selectedUnit, BattleLogic::ITile& pendingMovementTile) {
    _runnerView.MoveUnit(*selectedUnit, pendingMovementTile);
}
void UIExecutor::MoveAttack(const Ptr<IUnit>& selectedUnit, BattleLogic::ITile& pendingMovementTile,
                            BattleLogic::ITile& currentTile) {
    _runnerView.MoveAttack(*selectedUnit, pendingMovementTile, currentTile);
}

}  // namespace Diza
