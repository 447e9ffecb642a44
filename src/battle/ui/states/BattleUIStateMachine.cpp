#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/ui/states/targetingStates.h"
#include "battle/ui/states/turnStates.h"
#include "foundation/logging/DebugLog.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/units/SimpleRanged.h"

namespace Diza {

namespace {

void NoteInput(const std::string& input, const std::string& argument) {
    DebugLog::AddBreadcrumb("BattleUI:" + input + ": " + argument);
}

void NoteInput(const std::string& input, const Ptr<IUnit>& unit) {
    NoteInput(input, unit ? unit->Base().ToString() : "");
}

}  // namespace

struct BattleUIStateMachine::States {
    IBattleUIStateMachine& machine;
    Battle::IUIExecutor& executor;
    BattleLogic::Board& board;

    RootState root;
    UnitPlacementState unitPlacement{machine, executor, &root};
    AITurnState aiTurn{machine, executor, &root};
    HumanTurnState humanTurn{machine, executor, &root};
    NoUnitSelectedState noUnitSelected{machine, executor, &humanTurn};
    ControlSelectedUnitState controlSelectedUnit{machine, executor, &humanTurn};
    InstantCastSelectedState instantCastSelected{machine, executor, &controlSelectedUnit, board};
    AbilityWithTileTargetState abilityWithTileTarget{machine, executor, &controlSelectedUnit, board};
    AbilityWithUnitTargetState abilityWithUnitTarget{machine, executor, &controlSelectedUnit, board};
    PendingMovementState pendingMovement{machine, executor, &controlSelectedUnit, board};

    GameEndedState gameEnded{machine, executor, nullptr};
    EmptyState empty{machine, executor, nullptr};
};

BattleUIStateMachine::BattleUIStateMachine(Battle::IUIExecutor& actionExecutor, IBattleRunnerView& runnerView,
                                           BattleLogic::Board& board,
                                           const BattleLogic::IBattleDefinition& battleDefinition)
    : _states(new States{*this, actionExecutor, board, RootState(*this, actionExecutor, runnerView, battleDefinition)}),
      _currentState(&_states->empty) {}

BattleUIStateMachine::~BattleUIStateMachine() = default;

void BattleUIStateMachine::Start() {
    if (_currentState == &_states->gameEnded) return;
    _currentState = &_states->root;
    DebugLog::Info("BattleUI:OnEntry: {0}|false", std::string(_currentState->Name()));
    _currentState->OnEntry(false);
}

bool BattleUIStateMachine::TappedOwnUnit(const Ptr<IUnit>& unit) {
    NoteInput("TappedOwnUnit", unit);
    return _currentState->TappedOwnUnit(unit);
}

bool BattleUIStateMachine::TappedEnemyUnit(const Ptr<IUnit>& unit) {
    NoteInput("TappedEnemyUnit", unit);
    return _currentState->TappedEnemyUnit(unit);
}

bool BattleUIStateMachine::TappedEmptyTile(BattleLogic::ITile& tile) {
    NoteInput("TappedEmptyTile", tile.ToString());
    return _currentState->TappedEmptyTile(tile);
}

bool BattleUIStateMachine::TappedEnvironmentUnit(const Ptr<IUnit>& unit) {
    NoteInput("TappedEnvironmentUnit", unit);
    return _currentState->TappedEnvironmentUnit(unit);
}

bool BattleUIStateMachine::TappedOutsideBattlefield() {
    DebugLog::AddBreadcrumb("BattleUI:TappedOutsideBattlefield");
    return _currentState->TappedOutsideBattlefield();
}

bool BattleUIStateMachine::TappedAbility(BattleLogic::IAbility& ability) {
    NoteInput("TappedAbility", ReadableName(typeid(ability).name()));
    return _currentState->TappedAbility(ability);
}

bool BattleUIStateMachine::TappedPortrait(const Ptr<IUnit>& unit) {
    NoteInput("TappedPortrait", unit);
    return _currentState->TappedPortrait(unit);
}

bool BattleUIStateMachine::HandleSelectedPlacementPortrait(const Ptr<IUnit>& unit) {
    NoteInput("HandleSelectedPlacementPortrait", unit);
    return _currentState->HandleSelectedPlacementPortrait(unit);
}

bool BattleUIStateMachine::TurnChanged(BattleLogic::BaseDizaPlayer& player) {
    NoteInput("TurnChanged", ReadableName(typeid(player).name()));
    return _currentState->TurnChanged(player);
}

template <class State>
void BattleUIStateMachine::SwitchStateTo(State& nextState, Ptr<IUnit> unit) {
    if (_currentState == &_states->gameEnded) return;
    nextState.Setup(std::move(unit));
    SwitchStateTo(nextState);
}

void BattleUIStateMachine::GoToControlSelectedUnitState(Ptr<IUnit> unit) {
    SwitchStateTo(_states->controlSelectedUnit, unit);
}
void BattleUIStateMachine::GoToAbilityWithUnitTargetState(Ptr<IUnit> unit) {
    SwitchStateTo(_states->abilityWithUnitTarget, unit);
}
void BattleUIStateMachine::GoToAbilityWithTileTargetState(Ptr<IUnit> selectedUnit) {
    SwitchStateTo(_states->abilityWithTileTarget, selectedUnit);
}
void BattleUIStateMachine::GoToInstantCastSelectedState(Ptr<IUnit> selectedUnit) {
    SwitchStateTo(_states->instantCastSelected, selectedUnit);
}
void BattleUIStateMachine::GoToPendingMovementState(Ptr<IUnit> unit) { SwitchStateTo(_states->pendingMovement, unit); }
void BattleUIStateMachine::GoToNoUnitSelectedState() { SwitchStateTo(_states->noUnitSelected); }
void BattleUIStateMachine::GoToUnitPlacement() { SwitchStateTo(_states->unitPlacement); }
void BattleUIStateMachine::GoToHumanTurn() { SwitchStateTo(_states->humanTurn); }
void BattleUIStateMachine::GoToAITurn() { SwitchStateTo(_states->aiTurn); }
void BattleUIStateMachine::GoToGameEnded() { SwitchStateTo(_states->gameEnded); }

void BattleUIStateMachine::SwitchStateTo(IBattleUIState& nextState) {
    // The winning blow ends the game while a state is still executing it. That state then asks for a next state, which
    // must be ignored.
    if (_currentState == &_states->gameEnded) return;
    NoteInput("SwitchingStateTo", std::string(nextState.Name()));

    std::vector<IBattleUIState*> chain;  // the next state, followed by its ancestors
    for (IBattleUIState* state = &nextState; state; state = state->Parent()) chain.push_back(state);

    IBattleUIState* ancestor = _currentState;
    for (; ancestor && std::ranges::find(chain, ancestor) == chain.end(); ancestor = ancestor->Parent()) {
        ancestor->OnExit();
        DebugLog::Info("BattleUI:OnExit: {0}", std::string(ancestor->Name()));
    }

    _currentState = &nextState;
    const bool isReentry = ancestor == &nextState;
    chain.erase(isReentry ? chain.begin() + 1 : std::ranges::find(chain, ancestor), chain.end());
    // OnEntry may switch to another state. The rest of the chain must then not be entered.
    for (auto state = chain.rbegin(); state != chain.rend() && _currentState == &nextState; ++state) {
        DebugLog::Info("BattleUI:OnEntry: {0}|{1}", std::string((*state)->Name()), isReentry);
        (*state)->OnEntry(isReentry);
    }
}

}  // namespace Diza
