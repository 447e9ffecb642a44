#pragma once
#include "base/Object.h"
#include "battle/ui/states/IBattleUIState.h"

namespace BattleLogic {
class Board;
struct IBattleDefinition;
}  // namespace BattleLogic

namespace Diza {

class IBattleRunnerView;
namespace Battle {
class IUIExecutor;
}

/// Passes each input of a battle to the current state, and then up its chain of parents until one handles it.
class BattleUIStateMachine final : public base::Object, public IBattleUIState, public IBattleUIStateMachine {
public:
    BattleUIStateMachine(Battle::IUIExecutor& actionExecutor, IBattleRunnerView& runnerView, BattleLogic::Board& board,
                         const BattleLogic::IBattleDefinition& battleDefinition);
    ~BattleUIStateMachine() override;

    /// Begins to handle inputs. Before this call all inputs are ignored.
    void Start();
    IBattleUIState& CurrentState() const { return *_currentState; }

    std::string_view Name() const override { return "BattleUIStateMachine"; }
    IBattleUIState* Parent() const override { return nullptr; }
    bool TappedOwnUnit(const Ptr<IUnit>& unit) override;
    bool TappedEnemyUnit(const Ptr<IUnit>& unit) override;
    bool TappedEmptyTile(BattleLogic::ITile& tile) override;
    bool TappedEnvironmentUnit(const Ptr<IUnit>& unit) override;
    bool TappedOutsideBattlefield() override;
    bool TappedAbility(BattleLogic::IAbility& ability) override;
    bool TappedPortrait(const Ptr<IUnit>& unit) override;
    bool HandleSelectedPlacementPortrait(const Ptr<IUnit>& unit) override;
    bool TurnChanged(BattleLogic::BaseDizaPlayer& player) override;
    void OnEntry(bool) override {}
    void OnExit() override {}

    void GoToControlSelectedUnitState(Ptr<IUnit> unit) override;
    void GoToNoUnitSelectedState() override;
    void GoToAbilityWithUnitTargetState(Ptr<IUnit> unit) override;
    void GoToUnitPlacement() override;
    void GoToHumanTurn() override;
    void GoToAITurn() override;
    void GoToPendingMovementState(Ptr<IUnit> unit) override;
    void GoToAbilityWithTileTargetState(Ptr<IUnit> selectedUnit) override;
    void GoToInstantCastSelectedState(Ptr<IUnit> selectedUnit) override;
    void GoToGameEnded() override;

private:
    struct States;

    void SwitchStateTo(IBattleUIState& nextState);
    template <class State>
    void SwitchStateTo(State& nextState, Ptr<IUnit> unit);

    std::unique_ptr<States> _states;
    IBattleUIState* _currentState;
};

}  // namespace Diza
