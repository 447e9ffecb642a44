#pragma once
#include "battle/ui/states/IUnit.h"
#include <string_view>

namespace BattleLogic {
class BaseDizaPlayer;
class IAbility;
class ITile;
}  // namespace BattleLogic

namespace Diza {

/// One state of the battle's input. Each input answers whether it was handled.
class IBattleUIState {
public:
    virtual ~IBattleUIState() = default;

    /// For the log.
    virtual std::string_view Name() const = 0;
    /// Null at the top.
    virtual IBattleUIState* Parent() const = 0;

    virtual bool TappedOwnUnit(const Ptr<IUnit>& unit) = 0;
    virtual bool TappedEnemyUnit(const Ptr<IUnit>& unit) = 0;
    virtual bool TappedEmptyTile(BattleLogic::ITile& tile) = 0;
    virtual bool TappedEnvironmentUnit(const Ptr<IUnit>& unit) = 0;
    virtual bool TappedOutsideBattlefield() = 0;
    virtual bool TappedAbility(BattleLogic::IAbility& ability) = 0;
    virtual bool TappedPortrait(const Ptr<IUnit>& unit) = 0;
    /// The unit may be none.
    virtual bool HandleSelectedPlacementPortrait(const Ptr<IUnit>& unit) = 0;
    virtual bool TurnChanged(BattleLogic::BaseDizaPlayer& player) = 0;

    /// A re-entry is a switch to the current state or to one of its ancestors.
    virtual void OnEntry(bool isReentry) = 0;
    virtual void OnExit() = 0;
};

/// The switches that states may ask for. Each is carried out at once.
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
    /// Every later switch is ignored.
    virtual void GoToGameEnded() = 0;
};

}  // namespace Diza
