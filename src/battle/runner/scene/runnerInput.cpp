// BattleRunnerView: taps, placement, commands, and the ways out of a battle.
#include "battle/logic/board/TileHelpers.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/players.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/input/UserInput.h"
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/ui/states/IUnit.h"
#include "battle/ui/states/UIExecutor.h"
#include "battle/view/board/BoardView.h"
#include "battle/view/units/UnitViewsController.h"
#include "engine/ui/UIButton.h"
#include "foundation/logging/DebugLog.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/tutorial/ITutorialService.h"
#include "services/audio/SoundsCollection.h"
#include "ui/tutorial/TutorialPopup.h"
#include "ui/tutorial/backKey.h"

namespace Diza {

bool BattleRunnerView::SelectObject(int x, int y) {
    if (!HasBattle()) return false;
    const bool isPlacing = _battleStage == BattleStage::Setup && !_isStarting;
    const bool isTaken = TapTile(x, y);
    if (!isPlacing) return isTaken;
    Tell(&IGameInteractionEventListener::EmptyTileSelected, x, y);
    return TrySpawn(*_runner->GetTile(x, y)) || isTaken;
}

bool BattleRunnerView::TapTile(int x, int y) {
    const Link<BattleLogic::BaseUnit> unit = _runner->GetUnit(x, y);
    if (!unit) {
        if (auto* sounds = Get<SoundsCollection>()) sounds->PlaySound("TileTap");
        if (!_battleUiStateMachine->TappedEmptyTile(*_runner->GetTile(x, y))) return false;
        Tell(&IGameInteractionEventListener::EmptyTileSelected, x, y);
        return true;
    }
    if (!_runner->GetVisualInfoQuery(*unit)) return false;  // already spawned in the rules, but not yet visible

    using Machine = Diza::BattleUIStateMachine;
    using Listener = IGameInteractionEventListener;
    const auto tap = [&](const char* name, bool (Machine::*input)(const Ptr<IUnit>&), void (Listener::*news)()) {
        DebugLog::Info(name);
        if (!(*_battleUiStateMachine.*input)(GetUnit(*unit))) return false;
        Tell(news);
        return true;
    };
    if (unit->Owner() == &_runner->CurrentState().EnvironmentPlayer())
        return tap("TappedEnvironmentUnit", &Machine::TappedEnvironmentUnit, &Listener::EnvironmentUnitSelected);
    if (_currentPlayer && unit->Owner() == _currentPlayer)
        return tap("TappedOwnUnit", &Machine::TappedOwnUnit, &Listener::PlayerUnitSelected);
    return tap("TappedEnemyUnit", &Machine::TappedEnemyUnit, &Listener::EnemyUnitSelected);
}

void BattleRunnerView::SelectOutside() {
    if (!HasBattle()) return;
    if (_battleStage != BattleStage::Active) Tell(&IGameInteractionEventListener::OutsideSelected);
    _battleUiStateMachine->TappedOutsideBattlefield();
}

void BattleRunnerView::HandleOnScreenTouched() {
    if (HasBattle()) _executor->HideTurnIndicator();
}

bool BattleRunnerView::TrySpawn(BattleLogic::ITile& tile) {
    if (_viewsBeingBuilt > 0 || !_boardView->isSpawnPoint(tile)) return false;
    const int playerIndex = _boardView->GetOwnerIndexOfSpawnPoint(tile);
    if (PlacementTypeOfPlayer(playerIndex) != BattleLogic::PlacementTypes::Manual) return false;

    const Link<BattleLogic::BaseUnit> content = _runner->GetContent(tile).As<BattleLogic::BaseUnit>();
    const Link<BattleLogic::BaseUnit> selected = _battleHud->GetSelectedUnitForPlayer(playerIndex);
    if (content && content->Owner() != GetPlayer(playerIndex)) return false;
    if (content) RemoveUnit(*content, playerIndex);
    if (!selected || selected == content) return true;

    if (selected->ExistsOnBoard()) {
        _runner->MoveUnit(*selected, tile);
        UnitView* view = GetUnitView(*selected);
        if (view) view->SetPosition(GetTileView(tile)->Position());
        _battleHud->UpdateSetup(playerIndex, *selected);
        _battleHud->UpdateBuffs(view, _runner->GetVisualInfoQuery(*selected)->Buffs());
    } else if (AmountOfPlacedUnits(playerIndex) < _maxPlayerRegiments && Diza::BattleRunner::CanBePlaced(*selected)) {
        _runner->AddUnitToPlayer(playerIndex, *selected, tile);
        Tell(&IGameInteractionEventListener::PlayerUnitPlaced);
    }
    return true;
}

void BattleRunnerView::SelectedPortraitInArmySetup(BattleLogic::BaseUnit& selectedUnit) {
    if (!HasBattle() || _isStarting) return;
    _battleUiStateMachine->HandleSelectedPlacementPortrait(GetUnit(selectedUnit));
    if (_unitViews->HasUnit(selectedUnit)) RemoveUnit(selectedUnit, GetPlayerIndex(selectedUnit.Owner()));
    _unitViews->ShowDecimates(selectedUnit);
}

void BattleRunnerView::HandleOnUnitPortraitClicked(UnitView& selectedUnit) {
    const Ptr<IUnit> unit = HasBattle() ? GetUnit(selectedUnit) : nullptr;
    if (!unit) return;
    Tell(unit->Base().Owner()->IsHumanPlayer() ? &IGameInteractionEventListener::PlayerUnitSelected
                                               : &IGameInteractionEventListener::EnemyUnitSelected);
    _battleUiStateMachine->TappedPortrait(unit);
}

void BattleRunnerView::SelectedAbility(BattleLogic::IAbility& ability) {
    if (!HasBattle()) return;
    _battleUiStateMachine->TappedAbility(ability);
    Tell(&IGameInteractionEventListener::AbilitySelected, ability);
}

void BattleRunnerView::HandleUnitInfoButtonPressed() { Tell(&IGameInteractionEventListener::UnitInfoButtonPressed); }

void BattleRunnerView::ApplyMove(IUnit& unit, BattleLogic::ITile& tile) {
    if (UnitView* view = unit.View()) view->MarkMoved();
    const auto action = Make<BattleLogic::MoveAction>(unit.Base(), tile, BattleLogic::MoveFlags::Normal);
    Record(action, true);
    action->Apply(_runner->CurrentState());
}

void BattleRunnerView::MoveUnit(IUnit& selectedUnit, BattleLogic::ITile& pendingMovementTile) {
    if (!IsHumansTurn()) return;
    ApplyMove(selectedUnit, pendingMovementTile);
    CheckAutoEndOfTurn();
}

void BattleRunnerView::MoveAttack(IUnit& selectedUnit, BattleLogic::ITile& pendingMovementTile,
                                  BattleLogic::ITile& attackTile) {
    if (!IsHumansTurn()) return;
    if (BattleLogic::TileHelpers::IsEmpty(pendingMovementTile, _runner->GetBoard()))
        ApplyMove(selectedUnit, pendingMovementTile);
    else
        BattleInstaller::Resolve<ICrashlyticsService>().RecordException(
            "BattleRunnerView",
            Format("Unit: {0} tried to move on {1} to attack {2} which is empty",
                   {selectedUnit.Base().Name(), pendingMovementTile.ToString(), attackTile.ToString()}));
    AttackTarget(selectedUnit.Base(), attackTile);
}

void BattleRunnerView::AttackTarget(Link<BattleLogic::BaseUnit> attacker, Link<BattleLogic::ITile> targetTile) {
    if (!IsHumansTurn()) return DebugLog::Warning("Player tried to attack a unit during the AI's turn.");
    UnitView* view = attacker ? GetUnitView(*attacker) : nullptr;
    const auto ability = view ? view->GetCurrentAbility().As<BattleLogic::IActiveAbility>() : nullptr;
    if (const auto action =
            ability && targetTile ? _runner->GetAbilityActions(*attacker, *targetTile, *ability) : nullptr) {
        view->MarkUsed();
        if (!_runner->GetVisualInfoForUnit(*attacker)->IsSpawnedFromAbility()) _battleHud->MarkUnitAsUsed(*view);
        _currentPlayer.As<Human>()->AssignAction(action);
        Record(action);
        _runner->ExecutePlayerAction();
        NextStep();
    }
    CheckAutoEndOfTurn();
}

void BattleRunnerView::BackMenu() {
    if (!HasBattle()) return;
    OnBattleEnd();
    _endBehaviour->Back();
}

void BattleRunnerView::Surrender() {
    if (!HasBattle()) return;
    _battleHud->OnCancelSurrenderClicked();
    // The popup may also be open in the enemy's turn, after a pause.
    const auto surrenders = [this](Link<BattleLogic::BaseDizaPlayer> side) { return _runner->SurrenderPlayer(side); };
    if (std::ranges::any_of(_runner->GetPlayers(), surrenders)) FinishIfOver();
}

void BattleRunnerView::StopInputs() { InputController->StopInputs(); }

void BattleRunnerView::OnPaused(bool paused) {
    if (paused && _battleStage == BattleStage::Active && !_tutorialService->IsRunningTutorial())
        _battleHud->OnSurrenderButtonClicked();
}

void BattleRunnerView::OnFrame() {
    if (!BackKeyWentDown() || !HasBattle()) return;
    if (auto* popup = engine::FindComponent<TutorialPopup>()) return popup->HandleOnConfirmClicked();
    DebugLog::Info("Android Back Button pressed");
    BattleHud& hud = *_battleHud;
    if (hud.RetreatPopup->IsActive())
        hud.OnCancelSurrenderClicked();
    else if (hud.SurrenderButton->Object().IsActiveInHierarchy())
        hud.OnSurrenderButtonClicked();
    if (hud.BackMenuButton->Object().IsActiveInHierarchy()) hud.BackMenu();
}

}  // namespace Diza
