#include "battle/ui/states/turnStates.h"
#include "battle/runner/IUnitVisualInfo.h"
#include "battle/runner/scene/IBattleRunnerView.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "visuals/lines/ILineRenderer.h"

namespace Diza {

// InspectUnitState

void InspectUnitState::SelectInspectedUnit(const Ptr<IUnit>& unit) {
    if (!unit || IsSameUnit(unit, _inspectedUnit)) return;
    DeselectInspectedUnit();
    _inspectedUnit = unit;
    _executor.ShowAbilityBar(unit, true);
    _executor.ShowUnitBattlefieldSelection(unit);
    _executor.SelectUnitPortrait(unit);
}

bool InspectUnitState::DeselectInspectedUnit() {
    if (!_inspectedUnit) return false;
    HideUnitZoneOfTerror();
    const Ptr<IUnit> unit = std::exchange(_inspectedUnit, {});
    _executor.HideAbilityBar(OwnerOf(*unit));
    _executor.HideUnitBattlefieldSelection(unit);
    _executor.DeselectUnitPortrait(unit);
    return true;
}

void InspectUnitState::ShowUnitZoneOfTerror() {
    if (!_inspectedUnit) return;
    const Ptr<IUnitVisualInfo> info = _inspectedUnit->VisualInfo();
    _executor.HideOverlays(std::exchange(_zoneOfTerror, info->ZoneOfTerror()), TileViewOverlay::Terror);
    _executor.ShowOverlays(_zoneOfTerror, TileViewOverlay::Terror);
    _executor.ShowOutline(info->BattlefieldControlTiles(), OutlineType::AreaOfEffect);
}

void InspectUnitState::HideUnitZoneOfTerror() {
    _executor.HideOverlays(std::exchange(_zoneOfTerror, {}), TileViewOverlay::Terror);
    _executor.HideOutline(OutlineType::AreaOfEffect);
}

bool InspectUnitState::TappedOwnUnit(const Ptr<IUnit>& unit) {
    SelectInspectedUnit(unit);
    ShowUnitZoneOfTerror();
    return true;
}

bool InspectUnitState::TappedPortrait(const Ptr<IUnit>& unit) {
    SelectByPortrait(unit, _inspectedUnit, [&] { TappedOwnUnit(unit); });
    return true;
}

// RootState

RootState::RootState(IBattleUIStateMachine& stateMachine, Battle::IUIExecutor& executor, IBattleRunnerView& runnerView,
                     const BattleLogic::IBattleDefinition& battleDefinition)
    : BaseBattleUIState(stateMachine, executor, nullptr) {
    for (const BattleLogic::IPlayerDefinition& player : battleDefinition.Players) {
        _inspectUnitsStates.Add(runnerView.Views().GetPlayer(player),
                                Make<InspectUnitState>(stateMachine, executor, nullptr));
        if (player.Placement != BattleLogic::PlacementTypes::NoSetup) _isPlacementEnabled = true;
    }
}

void RootState::OnEntry(bool) {
    if (_isPlacementEnabled)
        _stateMachine.GoToUnitPlacement();
    else
        GoToTurnOf(_executor.GetCurrentPlayer());
}

bool RootState::DeselectInspectedUnits() {
    bool hadAny = false;
    for (const auto& [player, inspection] : _inspectUnitsStates) hadAny |= inspection->DeselectInspectedUnit();
    return hadAny;
}

bool RootState::TappedEnemyUnit(const Ptr<IUnit>& unit) {
    _executor.ShowTerrainTooltip(TileOf(*unit));
    const Ptr<InspectUnitState> inspection = _inspectUnitsStates.Get(unit->Base().Owner());
    return inspection && inspection->TappedEnemyUnit(unit);
}

bool RootState::TappedEnvironmentUnit(const Ptr<IUnit>& unit) {
    _executor.ShowEnvironmentUnitToolTip(unit);
    return true;
}

bool RootState::TappedEmptyTile(BattleLogic::ITile& tile) {
    _executor.ShowTerrainTooltip(tile);
    return DeselectInspectedUnits();
}

bool RootState::TappedOutsideBattlefield() {
    const bool hadAny = DeselectInspectedUnits();
    _executor.HideAllAbilityBars();
    _executor.DeselectAllUnitPortraits();
    return hadAny;
}

bool RootState::TappedPortrait(const Ptr<IUnit>& unit) {
    return _inspectUnitsStates.At(OwnerOf(*unit))->TappedPortrait(unit);
}

bool RootState::TurnChanged(BattleLogic::BaseDizaPlayer& player) {
    GoToTurnOf(player);
    DeselectInspectedUnits();
    return true;
}

// UnitPlacementState

void UnitPlacementState::OnEntry(bool isReentry) {
    if (isReentry) return;
    _executor.ShowUnitPlacementHud();
    _executor.ShowUnitPlacementTiles();
}

void UnitPlacementState::OnExit() {
    _executor.HideUnitPlacementHud();
    _executor.HideUnitPlacementTiles();
    _executor.HideDecimates();
    Root().DeselectInspectedUnits();
}

bool UnitPlacementState::TappedOwnUnit(const Ptr<IUnit>& unit) {
    _executor.ShowTerrainTooltip(TileOf(*unit));
    DeselectUnit(*unit);
    _executor.ShowDecimates(unit->Base());
    return true;
}

bool UnitPlacementState::TappedEmptyTile(BattleLogic::ITile& tile) {
    ShowDecimatesOfUnitToPlace();
    return BaseBattleUIState::TappedEmptyTile(tile);
}

bool UnitPlacementState::TappedOutsideBattlefield() {
    const bool wasHandled = BaseBattleUIState::TappedOutsideBattlefield();
    ShowDecimatesOfUnitToPlace();
    return wasHandled;
}

bool UnitPlacementState::TappedPortrait(const Ptr<IUnit>& unit) {
    if (IsPlayerHuman(unit->Base().Owner())) _executor.ShowDecimates(unit->Base());
    return BaseBattleUIState::TappedPortrait(unit);
}

bool UnitPlacementState::HandleSelectedPlacementPortrait(const Ptr<IUnit>& unit) {
    if (!unit || unit->Base().BaseStats()->StackSize() <= 0) return false;
    _selectedPlacementPortrait = unit;
    _executor.ShowDecimates(unit->Base());
    DeselectUnit(*unit);
    return true;
}

bool UnitPlacementState::TurnChanged(BattleLogic::BaseDizaPlayer& player) {
    GoToTurnOf(player);
    return true;
}

void UnitPlacementState::DeselectUnit(const IUnit& unit) {
    _executor.HideAbilityBar(OwnerOf(unit));
    _executor.DeselectUnitPortraitsOfPlayer(OwnerOf(unit));
    Root().DeselectInspectedUnitOf(OwnerOf(unit));
}

void UnitPlacementState::ShowDecimatesOfUnitToPlace() {
    _executor.HideDecimates();
    if (_selectedPlacementPortrait && !_selectedPlacementPortrait->View())
        _executor.ShowDecimates(_selectedPlacementPortrait->Base());
}

// NoUnitSelectedState

void NoUnitSelectedState::OnEntry(bool) {
    Root().DeselectInspectedUnits();
    _executor.DeselectBattlefieldUnit();
    _executor.DeselectAllUnitPortraits();
    _executor.HideAllAbilityBars();
    _executor.HideDecimates();
}

bool NoUnitSelectedState::TappedOwnUnit(const Ptr<IUnit>& unit) {
    _executor.ShowTerrainTooltip(TileOf(*unit));
    _stateMachine.GoToControlSelectedUnitState(unit);
    _executor.HideTurnIndicator();
    return true;
}

bool NoUnitSelectedState::TappedPortrait(const Ptr<IUnit>& unit) {
    return IsControllable(*unit) ? TappedOwnUnit(unit) : BaseBattleUIState::TappedPortrait(unit);
}

// ControlSelectedUnitState

void ControlSelectedUnitState::OnEntry(bool isReentry) {
    const Ptr<IUnit> unit = _selectedUnit;
    const Ptr<IUnitVisualInfo> info = unit ? unit->VisualInfo() : nullptr;
    // A unit that has died keeps its portrait until its death has been shown.
    if (!info || !unit->View() || unit->Base().DamageSystem().IsDead()) {
        DeselectPreviouslySelectedUnit();
        return _stateMachine.GoToNoUnitSelectedState();
    }

    Root().DeselectInspectedUnitOf(OwnerOf(*unit));
    if (isReentry) DeselectPreviouslySelectedUnit();
    _executor.SelectUnitPortrait(unit);
    _executor.ShowUnitBattlefieldSelection(unit);
    _executor.ShowDecimates(unit->Base());
    _executor.ShowOutline(info->BattlefieldControlTiles(), OutlineType::AreaOfEffect);
    if (unit->View()->HasAction()) AimBasicAttack(unit);
}

void ControlSelectedUnitState::OnExit() {
    Setup(nullptr);
    DeselectPreviouslySelectedUnit();
}

void ControlSelectedUnitState::DeselectPreviouslySelectedUnit() {
    if (!_prevSelected || IsSameUnit(_prevSelected, _selectedUnit)) return;
    const Ptr<IUnit> unit = std::exchange(_prevSelected, {});
    _executor.DeselectBattlefieldUnit();
    _executor.DeselectUnitPortrait(unit);
    _executor.HideAbilityBar(OwnerOf(*unit));
    _executor.HideUnitBattlefieldSelection(unit);
    _executor.HideDecimates();
    _executor.HideOutline(OutlineType::AreaOfEffect);
    if (UnitView* view = unit->View()) view->SetPendingMovementTile(nullptr);
}

bool ControlSelectedUnitState::TappedOwnUnit(const Ptr<IUnit>& unit) {
    if (!IsSameUnit(unit, _selectedUnit)) {
        _executor.ShowTerrainTooltip(TileOf(*unit));
        _stateMachine.GoToControlSelectedUnitState(unit);
    }
    _executor.HideTurnIndicator();
    return true;
}

bool ControlSelectedUnitState::TappedEmptyTile(BattleLogic::ITile& tile) {
    BaseBattleUIState::TappedEmptyTile(tile);
    _stateMachine.GoToNoUnitSelectedState();
    return true;
}

bool ControlSelectedUnitState::TappedOutsideBattlefield() {
    _stateMachine.GoToNoUnitSelectedState();
    return BaseBattleUIState::TappedOutsideBattlefield();
}

bool ControlSelectedUnitState::TappedAbility(BattleLogic::IAbility& ability) {
    UnitView* view = _selectedUnit->View();
    if (!view) return false;
    view->SetCurrentAbility(ability);
    _executor.SetActiveAbilityOfBar(ability, *_executor.GetCurrentPlayer());
    if (dynamic_cast<BattleLogic::IUnitTargetAbility*>(&ability))
        _stateMachine.GoToAbilityWithUnitTargetState(_selectedUnit);
    else if (dynamic_cast<BattleLogic::IInstantCastAbility*>(&ability))
        _stateMachine.GoToInstantCastSelectedState(_selectedUnit);
    else if (dynamic_cast<BattleLogic::IMultiTileAbility*>(&ability))
        _stateMachine.GoToAbilityWithTileTargetState(_selectedUnit);
    else
        _executor.HideAllOverlaysOfType(TileViewOverlay::InteractableConfirm);
    return true;
}

bool ControlSelectedUnitState::TappedPortrait(const Ptr<IUnit>& unit) {
    if (!IsControllable(*unit)) return BaseBattleUIState::TappedPortrait(unit);
    SelectByPortrait(unit, _selectedUnit, [&] { TappedOwnUnit(unit); });
    return true;
}

// AITurnState

bool AITurnState::TappedOutsideBattlefield() {
    _executor.HideDecimates();
    return BaseBattleUIState::TappedOutsideBattlefield();
}

bool AITurnState::TappedPortrait(const Ptr<IUnit>& unit) {
    _executor.HideDecimates();
    if (!IsPlayerHuman(unit->Base().Owner())) {
        _executor.DeselectAllUnitPortraits();
        return false;
    }
    _executor.ShowDecimates(unit->Base());
    return BaseBattleUIState::TappedPortrait(unit);
}

}  // namespace Diza
