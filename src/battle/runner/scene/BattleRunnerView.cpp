#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/players.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/input/UserInput.h"
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/ui/states/IUnit.h"
#include "battle/ui/states/UIExecutor.h"
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/board/TapTarget.h"
#include "engine/drawing/Camera.h"
#include "engine/input/UICamera.h"
#include "engine/ui/BackKeyTarget.h"
#include "engine/ui/UIButton.h"
#include "foundation/logging/DebugLog.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/tutorial/ITutorialService.h"
#include "rules/logic/board/TileHelpers.h"
#include "services/audio/SoundsCollection.h"
#include "ui/tutorial/TutorialPopup.h"
#include "ui/tutorial/backKey.h"

DESCRIBE(Diza::BattleRunnerView)

namespace Diza {

namespace {

/// The tile that the finger points at, whatever stands in front of it.
std::optional<BattleLogic::AxialCoord> GroundUnderFinger() {
    const engine::Touch* touch = engine::UICamera::CurrentTouch();
    if (!touch) return std::nullopt;
    const auto tiles = TapTarget::TilesAt(*engine::Camera::Main(), touch->position);
    return tiles.empty() ? std::nullopt : std::optional(tiles.back());
}

}  // namespace

// Taps

std::optional<BattleLogic::AxialCoord> BattleRunnerView::TileAt(const engine::Camera& camera, Vec2 screen) const {
    const auto tiles = TapTarget::TilesAt(camera, screen);
    if (tiles.empty()) return std::nullopt;
    // The selected regiment goes to a free place, even if the head of another one stands in front of that.
    const auto isFree = [&](const auto& tile) { return _placement->HasRoomAt(*_runner->GetTile(tile.X, tile.Y)); };
    const auto free = IsPlacing() ? std::ranges::find_if(tiles, isFree) : tiles.end();
    return free == tiles.end() ? tiles.front() : *free;
}

bool BattleRunnerView::SelectObject(int x, int y) {
    if (!HasBattle()) return false;
    const bool isPlacing = IsPlacing();
    // The second half of a double click would undo the first: it puts the next regiment in the place of the one that
    // has just come, or one that was taken back on the board again. A quick tap on the next tile means that one.
    const auto ground = GroundUnderFinger();
    const bool isSameTile = std::exchange(_lastGround, ground) == ground;
    if (isPlacing && isSameTile && engine::UICamera::IsDoubleClick()) return true;
    const bool isTaken = TapTile(x, y);
    if (!isPlacing) return isTaken;
    Tell(&IGameInteractionEventListener::EmptyTileSelected, x, y);
    const bool isPlaced = _placement->TrySpawn(*_runner->GetTile(x, y));
    _visualizer->UpdateAllBuffs();  // regiments protect those beside them
    return isPlaced || isTaken;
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
        if (!(*_battleUiStateMachine.*input)(_views->GetUnit(*unit))) return false;
        Tell(news);
        return true;
    };
    if (unit->Owner() == &_runner->CurrentState().EnvironmentPlayer())
        return tap("TappedEnvironmentUnit", &Machine::TappedEnvironmentUnit, &Listener::EnvironmentUnitSelected);
    if (CurrentPlayer() && unit->Owner() == CurrentPlayer())
        return tap("TappedOwnUnit", &Machine::TappedOwnUnit, &Listener::PlayerUnitSelected);
    return tap("TappedEnemyUnit", &Machine::TappedEnemyUnit, &Listener::EnemyUnitSelected);
}

void BattleRunnerView::SelectOutside() {
    if (!HasBattle()) return;
    if (Stage() != BattleStage::Active) Tell(&IGameInteractionEventListener::OutsideSelected);
    _battleUiStateMachine->TappedOutsideBattlefield();
}

void BattleRunnerView::HandleOnScreenTouched() {
    if (HasBattle()) _executor->HideTurnIndicator();
}

void BattleRunnerView::SelectedPortraitInArmySetup(BattleLogic::BaseUnit& selectedUnit) {
    if (!HasBattle() || _isStarting) return;
    _battleUiStateMachine->HandleSelectedPlacementPortrait(_views->GetUnit(selectedUnit));
    if (_views->UnitViews().HasUnit(selectedUnit))
        _views->RemoveUnit(selectedUnit, _views->GetPlayerIndex(selectedUnit.Owner()));
    _views->UnitViews().ShowDecimates(selectedUnit);
    _visualizer->UpdateAllBuffs();
}

void BattleRunnerView::HandleOnUnitPortraitClicked(UnitView& selectedUnit) {
    const Ptr<IUnit> unit = HasBattle() ? _views->GetUnit(selectedUnit) : nullptr;
    if (!unit) return;
    const bool isOwn = unit->Base().Owner()->IsHumanPlayer();
    _battleUiStateMachine->TappedPortrait(unit);  // selects it: a lesson asks who is selected once it hears of it
    Tell(isOwn ? &IGameInteractionEventListener::PlayerUnitSelected
               : &IGameInteractionEventListener::EnemyUnitSelected);
}

void BattleRunnerView::SelectedAbility(BattleLogic::IAbility& ability) {
    if (!HasBattle()) return;
    _battleUiStateMachine->TappedAbility(ability);
    Tell(&IGameInteractionEventListener::AbilitySelected, ability);
}

void BattleRunnerView::HandleUnitInfoButtonPressed() { Tell(&IGameInteractionEventListener::UnitInfoButtonPressed); }

// Commands

void BattleRunnerView::ApplyMove(IUnit& unit, BattleLogic::ITile& tile) {
    if (UnitView* view = unit.View()) view->MarkMoved();
    const auto action = Make<BattleLogic::MoveAction>(unit.Base(), tile, BattleLogic::MoveFlags::Normal);
    _turns->Record(action, true);
    action->Apply(_runner->CurrentState());
}

void BattleRunnerView::MoveUnit(IUnit& selectedUnit, BattleLogic::ITile& pendingMovementTile) {
    if (!_turns->IsHumansTurn()) return;
    ApplyMove(selectedUnit, pendingMovementTile);
    _turns->CheckAutoEndOfTurn();
}

void BattleRunnerView::MoveAttack(IUnit& selectedUnit, BattleLogic::ITile& pendingMovementTile,
                                  BattleLogic::ITile& attackTile) {
    if (!_turns->IsHumansTurn()) return;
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
    if (!_turns->IsHumansTurn()) return DebugLog::Warning("Player tried to attack a unit during the AI's turn.");
    UnitView* view = attacker ? _views->GetUnitView(*attacker) : nullptr;
    const auto ability = view ? view->GetCurrentAbility().As<BattleLogic::IActiveAbility>() : nullptr;
    if (const auto action =
            ability && targetTile ? _runner->GetAbilityActions(*attacker, *targetTile, *ability) : nullptr) {
        view->MarkUsed();
        if (!_runner->GetVisualInfoForUnit(*attacker)->IsSpawnedFromAbility()) _battleHud->MarkUnitAsUsed(*view);
        CurrentPlayer().As<Human>()->AssignAction(action);
        _turns->Record(action);
        _runner->ExecutePlayerAction();
        _turns->NextStep();
    }
    _turns->CheckAutoEndOfTurn();
}

void BattleRunnerView::EndPlayerTurn() { _turns->EndPlayerTurn(); }

void BattleRunnerView::NextStep() { _turns->NextStep(); }

// The ways out

void BattleRunnerView::BackMenu() {
    if (!HasBattle()) return;
    OnBattleEnd();
    _endBehaviour->Back();
}

void BattleRunnerView::Surrender() {
    if (!HasBattle()) return;
    // The popup may also be open in the enemy's turn, after a pause.
    const auto surrenders = [this](Link<BattleLogic::BaseDizaPlayer> side) { return _runner->SurrenderPlayer(side); };
    if (std::ranges::any_of(_runner->GetPlayers(), surrenders))
        _turns->FinishIfOver();
    else
        _battleHud->OnCancelSurrenderClicked();  // the battle is decided, and its last blows are still being shown
}

void BattleRunnerView::OnPaused(bool paused) {
    if (paused && Stage() == BattleStage::Active && !_tutorialService->IsRunningTutorial())
        _battleHud->OnSurrenderButtonClicked();
}

void BattleRunnerView::OnLateFrame() {
    if (!HasBattle() || !TakeBackKey()) return;
    if (auto* popup = engine::FindComponent<TutorialPopup>()) return popup->HandleOnConfirmClicked();
    DebugLog::Info("Android Back Button pressed");
    BattleHud& hud = *_battleHud;
    if (hud.RetreatPopup->IsActive())
        hud.OnCancelSurrenderClicked();
    else if (engine::BackKeyTarget::Press())
        return;  // it has closed the values of a unit
    else if (hud.SurrenderButton->Object().IsActiveInHierarchy())
        hud.OnSurrenderButtonClicked();
    if (hud.BackMenuButton->Object().IsActiveInHierarchy()) hud.BackMenu();
}

}  // namespace Diza
