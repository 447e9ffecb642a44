#pragma once
#include "battle/ui/states/IBattleUIState.h"
#include "battle/ui/states/IUIExecutor.h"
#include "rules/abilities/IAbility.h"

namespace Diza {

class RootState;

/// The base class of the input states. An input that a state doesn't override is passed to its parent.
class BaseBattleUIState : public IBattleUIState {
public:
    BaseBattleUIState(IBattleUIStateMachine& stateMachine, Battle::IUIExecutor& executor, IBattleUIState* parent)
        : _stateMachine(stateMachine), _executor(executor), _parent(parent) {}

    IBattleUIState* Parent() const override { return _parent; }

    bool TappedOwnUnit(const Ptr<IUnit>& unit) override { return _parent && _parent->TappedOwnUnit(unit); }
    bool TappedEnemyUnit(const Ptr<IUnit>& unit) override { return _parent && _parent->TappedEnemyUnit(unit); }
    bool TappedEmptyTile(BattleLogic::ITile& tile) override { return _parent && _parent->TappedEmptyTile(tile); }
    bool TappedEnvironmentUnit(const Ptr<IUnit>& unit) override {
        return _parent && _parent->TappedEnvironmentUnit(unit);
    }
    bool TappedOutsideBattlefield() override { return _parent && _parent->TappedOutsideBattlefield(); }
    bool TappedAbility(BattleLogic::IAbility& ability) override { return _parent && _parent->TappedAbility(ability); }
    bool TappedPortrait(const Ptr<IUnit>& unit) override { return _parent && _parent->TappedPortrait(unit); }
    bool HandleSelectedPlacementPortrait(const Ptr<IUnit>& unit) override {
        return _parent && _parent->HandleSelectedPlacementPortrait(unit);
    }
    bool TurnChanged(BattleLogic::BaseDizaPlayer& player) override { return _parent && _parent->TurnChanged(player); }

    void OnEntry(bool) override {}
    void OnExit() override {}

protected:
    /// Returns the root of the state tree.
    RootState& Root() const;

    static bool IsPlayerHuman(Link<BattleLogic::BaseDizaPlayer> player);
    /// Returns true if the unit belongs to a human player whose turn it is.
    bool IsControllable(const IUnit& unit) const;
    /// Returns false if either is null.
    static bool IsSameUnit(const Ptr<IUnit>& a, const Ptr<IUnit>& b) { return a && b && &a->Base() == &b->Base(); }
    static Link<BattleLogic::ITile> TileOf(const IUnit& unit);
    static BattleLogic::BaseDizaPlayer& OwnerOf(const IUnit& unit);

    /// Returns true if the unit can still move, or has an enemy in reach.
    bool UnitCanDoAction(const IUnit& unit) const;
    void UnitActionsFinished();
    void GoToControlFirstAliveUnitWithAction();
    void GoToTurnOf(Link<BattleLogic::BaseDizaPlayer> player);
    /// Makes the unit's basic attack its current ability and aims it. Does nothing for a unit without a basic attack.
    void AimBasicAttack(Ptr<IUnit> unit);
    /// Runs `select` for a tapped portrait. An open info popup switches to the new unit, or closes if the unit is the
    /// same.
    void SelectByPortrait(const Ptr<IUnit>& unit, const Ptr<IUnit>& selectedBefore,
                          const std::function<void()>& select);

    IBattleUIStateMachine& _stateMachine;
    Battle::IUIExecutor& _executor;

private:
    IBattleUIState* _parent;
};

}  // namespace Diza
