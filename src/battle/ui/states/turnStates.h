#pragma once
#include "base/OrderedMap.h"
#include "battle/ui/states/BaseBattleUIState.h"

namespace BattleLogic {
struct IBattleDefinition;
}  // namespace BattleLogic

namespace Diza {

class IBattleRunnerView;

/// Shows one unit of a player without selecting it for control. It is never the current state: the root state uses it.
class InspectUnitState final : public BaseBattleUIState {
public:
    using BaseBattleUIState::BaseBattleUIState;
    std::string_view Name() const override { return "InspectUnitState"; }

    void SelectInspectedUnit(const Ptr<IUnit>& unit);
    /// Returns false if no unit was inspected.
    bool DeselectInspectedUnit();
    void ShowUnitZoneOfTerror();
    void HideUnitZoneOfTerror();

    bool TappedOwnUnit(const Ptr<IUnit>& unit) override;
    bool TappedEnemyUnit(const Ptr<IUnit>& unit) override { return TappedOwnUnit(unit); }
    bool TappedPortrait(const Ptr<IUnit>& unit) override;
    void OnEntry(bool) override { throw GameError("InspectUnitState can't be entered"); }

private:
    Ptr<IUnit> _inspectedUnit;
    BattleLogic::Tiles _zoneOfTerror;  // the tiles that are shown; the unit's real zone changes during the battle
};

/// The root of the state tree. It follows the turns, and inspects whatever the states below it don't handle.
class RootState final : public BaseBattleUIState {
public:
    RootState(IBattleUIStateMachine& stateMachine, Battle::IUIExecutor& executor, IBattleRunnerView& runnerView,
              const BattleLogic::IBattleDefinition& battleDefinition);
    std::string_view Name() const override { return "RootState"; }

    void DeselectInspectedUnitOf(BattleLogic::BaseDizaPlayer& player) {
        _inspectUnitsStates.At(player)->DeselectInspectedUnit();
    }
    /// Returns false if no unit was inspected.
    bool DeselectInspectedUnits();

    bool TappedOwnUnit(const Ptr<IUnit>& unit) override { return TappedEnemyUnit(unit); }
    bool TappedEnemyUnit(const Ptr<IUnit>& unit) override;
    bool TappedEnvironmentUnit(const Ptr<IUnit>& unit) override;
    bool TappedEmptyTile(BattleLogic::ITile& tile) override;
    bool TappedOutsideBattlefield() override;
    bool TappedPortrait(const Ptr<IUnit>& unit) override;
    bool TurnChanged(BattleLogic::BaseDizaPlayer& player) override;
    void OnEntry(bool isReentry) override;
    void OnExit() override { DeselectInspectedUnits(); }

private:
    bool _isPlacementEnabled = false;
    OrderedMap<Link<BattleLogic::BaseDizaPlayer>, Ptr<InspectUnitState>> _inspectUnitsStates;
};

/// The state before the battle. The runner view places the units; this state shows how effective the chosen regiment is
/// against the enemy.
class UnitPlacementState final : public BaseBattleUIState {
public:
    using BaseBattleUIState::BaseBattleUIState;
    std::string_view Name() const override { return "UnitPlacementState"; }

    bool TappedOwnUnit(const Ptr<IUnit>& unit) override;
    bool TappedEmptyTile(BattleLogic::ITile& tile) override;
    bool TappedOutsideBattlefield() override;
    bool TappedPortrait(const Ptr<IUnit>& unit) override;
    bool HandleSelectedPlacementPortrait(const Ptr<IUnit>& unit) override;
    bool TurnChanged(BattleLogic::BaseDizaPlayer& player) override;
    void OnEntry(bool isReentry) override;
    void OnExit() override;

private:
    void DeselectUnit(const IUnit& unit);
    void ShowDecimatesOfUnitToPlace();

    Ptr<IUnit> _selectedPlacementPortrait;
};

/// The start of a human player's turn. It switches to another state as soon as it is entered.
class HumanTurnState final : public BaseBattleUIState {
public:
    using BaseBattleUIState::BaseBattleUIState;
    std::string_view Name() const override { return "HumanTurnState"; }

    bool TappedPortrait(const Ptr<IUnit>& unit) override {
        return IsControllable(*unit) || BaseBattleUIState::TappedPortrait(unit);
    }
    void OnEntry(bool) override { UnitActionsFinished(); }
};

class NoUnitSelectedState final : public BaseBattleUIState {
public:
    using BaseBattleUIState::BaseBattleUIState;
    std::string_view Name() const override { return "NoUnitSelectedState"; }

    bool TappedOwnUnit(const Ptr<IUnit>& unit) override;
    bool TappedPortrait(const Ptr<IUnit>& unit) override;
    void OnEntry(bool isReentry) override;
};

/// A unit is selected. If it can still act, this state switches at once to aiming its basic attack.
class ControlSelectedUnitState final : public BaseBattleUIState {
public:
    using BaseBattleUIState::BaseBattleUIState;
    std::string_view Name() const override { return "ControlSelectedUnitState"; }

    void Setup(Ptr<IUnit> unit) { _prevSelected = std::exchange(_selectedUnit, std::move(unit)); }

    bool TappedOwnUnit(const Ptr<IUnit>& unit) override;
    bool TappedEmptyTile(BattleLogic::ITile& tile) override;
    bool TappedOutsideBattlefield() override;
    bool TappedAbility(BattleLogic::IAbility& ability) override;
    bool TappedPortrait(const Ptr<IUnit>& unit) override;
    void OnEntry(bool isReentry) override;
    void OnExit() override;

private:
    void DeselectPreviouslySelectedUnit();

    Ptr<IUnit> _selectedUnit;
    Ptr<IUnit> _prevSelected;  // must still be deselected
};

class AITurnState final : public BaseBattleUIState {
public:
    using BaseBattleUIState::BaseBattleUIState;
    std::string_view Name() const override { return "AITurnState"; }

    bool TappedOwnUnit(const Ptr<IUnit>&) override { return false; }
    bool TappedEnemyUnit(const Ptr<IUnit>&) override { return false; }
    bool TappedOutsideBattlefield() override;
    bool TappedPortrait(const Ptr<IUnit>& unit) override;
};

/// The final state, which stands outside the tree.
class GameEndedState final : public BaseBattleUIState {
public:
    using BaseBattleUIState::BaseBattleUIState;
    std::string_view Name() const override { return "GameEndedState"; }

    bool TurnChanged(BattleLogic::BaseDizaPlayer&) override { return true; }
};

/// The current state until the machine is started.
class EmptyState final : public BaseBattleUIState {
public:
    using BaseBattleUIState::BaseBattleUIState;
    std::string_view Name() const override { return "EmptyState"; }
};

}  // namespace Diza
