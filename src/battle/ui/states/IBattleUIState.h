#pragma once
#include "battle/ui/states/IUnit.h"
#include <string_view>

namespace BattleLogic {
class BaseDizaPlayer;
class IAbility;
class ITile;
}  // namespace BattleLogic

namespace Diza {

/// One state of the battle's input. Each input handler returns whether the input was handled.
class IBattleUIState {
public:
    virtual ~IBattleUIState() = default;

    /// Returns the name for the log.
    virtual std::string_view Name() const = 0;
    /// Returns null for the root.
    virtual IBattleUIState* Parent() const = 0;

    virtual bool TappedOwnUnit(const Ptr<IUnit>& unit) = 0;
    virtual bool TappedEnemyUnit(const Ptr<IUnit>& unit) = 0;
    virtual bool TappedEmptyTile(BattleLogic::ITile& tile) = 0;
    virtual bool TappedEnvironmentUnit(const Ptr<IUnit>& unit) = 0;
    virtual bool TappedOutsideBattlefield() = 0;
    virtual bool TappedAbility(BattleLogic::IAbility& ability) = 0;
    virtual bool TappedPortrait(const Ptr<IUnit>& unit) = 0;
    /// The unit may be null.
    virtual bool HandleSelectedPlacementPortrait(const Ptr<IUnit>& unit) = 0;
    virtual bool TurnChanged(BattleLogic::BaseDizaPlayer& player) = 0;

    /// `isReentry` is true for a switch to the current state or to one of its ancestors.
    virtual void OnEntry(bool isReentry) = 0;
    virtual void OnExit() = 0;
};

/// The state switches that states may request. Each takes place at once.
class IBattleUIStateMachine {
public:
    virtual ~IBattleUIStateMachine() = default;

    virtual void GoToControlSelectedUnitState(Ptr<IUnit> unit) = 0;
    virtual void GoToNoUnitSelectedState() = 0;
    virtual void GoToAbilityWithUnitTargetState(Ptr<IUnit> unit) = 0;
    virtual void GoToUnitPlacement() = 0;
    virtual void GoToHumanTurn() = 0;
    virtual void GoToAITurn() = 0;
    virtual void GoToPendingMovementState(Ptr<IUnit> unit) = 0;
    virtual void GoToAbilityWithTileTargetState(Ptr<IUnit> selectedUnit) = 0;
    virtual void GoToInstantCastSelectedState(Ptr<IUnit> selectedUnit) = 0;
    /// Ignores all later switches.
    virtual void GoToGameEnded() = 0;
};

}  // namespace Diza
