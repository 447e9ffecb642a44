#include "battle/ui/states/targetingStates.h"
#include "battle/runner/IUnitVisualInfo.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "rules/abilities/IWastableAbility.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/passives/MovementPassives.h"
#include "rules/abilities/strikes/DeviousStrikeAbility.h"
#include "rules/abilities/strikes/WeaknessAbility.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TileHelpers.h"
#include "visuals/lines/ILineRenderer.h"

namespace Diza {

namespace {

constexpr const char* OutOfReachRule = "Battle_Feedback_MoveToReachEnemy";
constexpr const char* UnsuitableRule = "No_Targets_Eligible";

/// Neighbours can be out of reach, too: a tower is open on one side only.
const char* ReachRule(const BattleLogic::ITile& from, const BattleLogic::ITile& target) {
    const bool areParted = BattleLogic::HexMath::Distance(from, target) == 1 &&
                           !BattleLogic::TileHelpers::AreSymetricallyConnected(from, target);
    return areParted ? "Battle_Feedback_WrongSide" : OutOfReachRule;
}

void TellRule(const std::string& key, const IUnit& over) {
    UnitView* view = over.View();
    if (!view) return;
    Generators::AddRuleToQueue(key, view->BITQueue());
    view->StartQueue();
}

void TellRefusal(BattleLogic::InvalidActionType reason, const IUnit& over) {
    UnitView* view = over.View();
    if (!view) return;
    Generators::AddInvalidActionRuleToQueue(reason, view->BITQueue());
    view->StartQueue();
}

bool HasTile(const BattleLogic::Tiles& tiles, Link<BattleLogic::ITile> tile) {
    return std::ranges::find(tiles, tile) != tiles.end();
}

}  // namespace

// TargetingState

void TargetingState::Setup(Ptr<IUnit> unit) {
    _view = unit->View();
    _selectedUnit = std::move(unit);
}

template <class Kind>
Link<Kind> TargetingState::CurrentAbility() const {
    return _view->GetCurrentAbility().As<Kind>();
}

BattleLogic::Tiles TargetingState::TargetsFrom(const BattleLogic::ITile& from) const {
    BattleLogic::Tiles tiles;
    const Ptr<IUnitVisualInfo> info = _selectedUnit->VisualInfo();
    for (const IUnitVisualInfo::Attackable& entry : info->AttackableTargets()) {
        if (entry.Ability != CurrentAbility() || entry.From != &from) continue;
        for (const auto& target : entry.Targets) {
            const auto object = target.As<BattleLogic::TileObject>();
            if (const auto tile = object ? object->CurrentTile() : target.As<BattleLogic::ITile>())
                tiles.push_back(tile);
        }
        break;
    }
    return tiles;
}

bool TargetingState::IsTarget(const BattleLogic::ITile& from, Link<BattleLogic::ITile> target) const {
    return HasTile(TargetsFrom(from), target);
}

bool TargetingState::IsMovementTile(BattleLogic::ITile& tile) const {
    return !_view->HasMoved() && HasTile(_selectedUnit->VisualInfo()->MovementTiles(), tile);
}

std::optional<BattleLogic::InvalidActionType> TargetingState::RefusalOf(const BattleLogic::ITile& from,
                                                                        const BattleLogic::ITile& target) const {
    const Ptr<IUnitVisualInfo> info = _selectedUnit->VisualInfo();
    for (const IUnitVisualInfo::Invalid& entry : info->InvalidTargets()) {
        if (entry.Ability != CurrentAbility() || entry.From != &from) continue;
        for (const BattleLogic::InvalidAction& refused : entry.Targets)
            if (refused.Target == &target) return refused.Reason;
        break;
    }
    return std::nullopt;
}

void TargetingState::ShowCurrentAbilityTargets(const BattleLogic::ITile& from, TileViewOverlay overlay) {
    _executor.ShowOverlays(TargetsFrom(from), overlay);
}

void TargetingState::ShowPredictions(BattleLogic::ITile& from, Link<BattleLogic::ITile> target) {
    if (const auto ability = CurrentAbility<BattleLogic::IActiveAbility>())
        _executor.ShowDamagePredictions(_selectedUnit->Base(), from, target, *ability);
}

void TargetingState::ShowMovementTiles(Link<BattleLogic::ITile> except) {
    if (!_view->HasMoved())
        _executor.ShowOverlays(_selectedUnit->VisualInfo()->MovementTiles(), TileViewOverlay::Moveable);
    if (except) _executor.HideOverlays({except}, TileViewOverlay::Moveable);

    const auto rush = _selectedUnit->Base().FindAbility<BattleLogic::RushAbility>();
    if (!rush) return;
    const BattleLogic::Tiles extended = rush->ExtendedReachTiles();
    _executor.HideOverlays(extended, TileViewOverlay::Moveable);
    _executor.ShowOverlays(extended, TileViewOverlay::ExtendedMovement);
    if (except) _executor.HideOverlays({except}, TileViewOverlay::ExtendedMovement);
}

void TargetingState::HideMovementTiles() {
    _executor.HideAllOverlaysOfType(TileViewOverlay::Moveable);
    _executor.HideAllOverlaysOfType(TileViewOverlay::ExtendedMovement);
}

void TargetingState::ShowMovePreview() {
    _previewTile = _view->PendingMovementTile();
    ShowPredictions(*_previewTile);
    ShowCurrentAbilityTargets(*_previewTile, TileViewOverlay::InteractableConfirm);
    ShowMovementTiles(_previewTile);
    _executor.ShowOverlays({_previewTile}, TileViewOverlay::TileTarget);
}

void TargetingState::HideMovePreview() {
    if (!_previewTile) return;
    _executor.HideDamagePredictions();
    _executor.HideAllOverlaysOfType(TileViewOverlay::InteractableConfirm);
    _executor.HideOverlays({std::exchange(_previewTile, {})}, TileViewOverlay::TileTarget);
}

void TargetingState::HideAreaPreview() {
    _executor.HideDamagePredictions();
    if (!_previewTile) return;
    _executor.HideOutline(OutlineType::AreaOfEffect);
    _executor.HideOverlays({std::exchange(_previewTile, {})}, TileViewOverlay::TileTarget);
}

bool TargetingState::TellIfWasted(BattleLogic::ITile& from, BattleLogic::ITile& target) {
    const auto ability = CurrentAbility<BattleLogic::IWastableAbility>();
    if (!ability || !ability->IsWastedOn(from, target, _board)) return false;
    TellRule("Battle_Feedback_NoEffect", *_selectedUnit);
    return true;
}

void TargetingState::Attack(BattleLogic::ITile& target) {
    if (TellIfWasted(OwnTile(), target)) return;
    _executor.AttackTarget(_selectedUnit, target);
    UnitActionsFinished();
}

void TargetingState::MoveAndAttack(BattleLogic::ITile& target) {
    _executor.MoveAttack(_selectedUnit, *_view->PendingMovementTile(), target);
    UnitActionsFinished();
}

// AbilityWithUnitTargetState

void AbilityWithUnitTargetState::OnEntry(bool) {
    // Compute both before entering, which may switch to another state and change the ability.
    const bool hasNoTargets = !CurrentAbility<BattleLogic::AttackAbility>() && TargetsFrom(OwnTile()).empty();
    const bool isChoosy =
        CurrentAbility<BattleLogic::DeviousStrikeAbility>() || CurrentAbility<BattleLogic::WeaknessAbility>();

    HideAreaPreview();
    _executor.HideAllOverlays();
    if (CurrentAbility<BattleLogic::IMultiUnitTargetAbility>())
        OnEntryMultiUnitTarget(hasNoTargets);
    else if (CurrentAbility<BattleLogic::IActiveAbility>())
        OnEntrySingleUnitTarget();
    if (hasNoTargets) TellRule(isChoosy ? UnsuitableRule : "No_Targets_In_Range", *_selectedUnit);
}

void AbilityWithUnitTargetState::OnEntrySingleUnitTarget() {
    ShowPredictions(OwnTile());
    ShowCurrentAbilityTargets(OwnTile(), TileViewOverlay::InteractableConfirm);
    ShowMovementTiles();
    if (_view->PendingMovementTile() && !_view->HasMoved()) _stateMachine.GoToPendingMovementState(_selectedUnit);
}

void AbilityWithUnitTargetState::OnEntryMultiUnitTarget(bool hasNoTargets) {
    _view->SetPendingMovementTile(nullptr);  // the ability is cast from the unit's current tile
    if (!CurrentAbility<BattleLogic::IActiveAbility>()) return;
    ShowCurrentAbilityTargets(OwnTile(), TileViewOverlay::InteractableConfirm);
    ShowCurrentAbilityTargets(OwnTile(), TileViewOverlay::Control);
    if (hasNoTargets) AimBasicAttack(_selectedUnit);
}

void AbilityWithUnitTargetState::OnExit() {
    HideAreaPreview();
    _executor.HideAllOverlaysOfType(TileViewOverlay::InteractableConfirm);
    _executor.HideAllOverlaysOfType(TileViewOverlay::Control);
    HideMovementTiles();
}

bool AbilityWithUnitTargetState::TappedOwnUnit(const Ptr<IUnit>& unit) {
    return IsTarget(OwnTile(), TileOf(*unit)) ? TappedEnemyUnit(unit) : TargetingState::TappedOwnUnit(unit);
}

bool AbilityWithUnitTargetState::TappedEnemyUnit(const Ptr<IUnit>& target) {
    const Link<BattleLogic::ITile> tile = TileOf(*target);
    _executor.ShowTerrainTooltip(tile);
    if (IsTarget(OwnTile(), tile)) {
        if (CurrentAbility<BattleLogic::IMultiUnitTargetAbility>() && tile != _previewTile)
            SelectTarget(*tile);
        else
            Attack(*tile);
        return true;
    }

    if (const auto reason = RefusalOf(OwnTile(), *tile))
        TellRefusal(*reason, *reason == BattleLogic::InvalidActionType::Locked ? *target : *_selectedUnit);
    else
        TellRule(ReachRule(OwnTile(), *tile), *target);
    return TargetingState::TappedEnemyUnit(target);
}

void AbilityWithUnitTargetState::SelectTarget(BattleLogic::ITile& target) {
    HideAreaPreview();
    _previewTile = target;
    BattleLogic::Tiles area;
    for (const auto& unit : CurrentAbility<BattleLogic::IMultiUnitTargetAbility>()->TargetsFrom(target, _board))
        area.push_back(unit->CurrentTile());
    _executor.ShowOutline(area, OutlineType::AreaOfEffect);
    ShowPredictions(OwnTile(), target);
}

bool AbilityWithUnitTargetState::TappedEmptyTile(BattleLogic::ITile& tile) {
    if (CurrentAbility<BattleLogic::IMultiUnitTargetAbility>()) {
        if (_previewTile)
            HideAreaPreview();
        else
            _stateMachine.GoToNoUnitSelectedState();
        return true;
    }
    if (!IsMovementTile(tile)) return TargetingState::TappedEmptyTile(tile);

    _executor.ShowTerrainTooltip(tile);
    _view->SetPendingMovementTile(tile);
    _stateMachine.GoToPendingMovementState(_selectedUnit);
    return true;
}

// AbilityWithTileTargetState

void AbilityWithTileTargetState::OnEntry(bool isReentry) {
    if (isReentry) HideAreaPreview();
    ShowPredictions(OwnTile());
    if (const auto ability = CurrentAbility<BattleLogic::IMultiTileAbility>())
        ShowCurrentAbilityTargets(OwnTile(), ability->HasHarmfulTarget() ? TileViewOverlay::Control
                                                                         : TileViewOverlay::CastFriendly);
    HideMovementTiles();
}

void AbilityWithTileTargetState::OnExit() {
    _executor.HideAllOverlaysOfType(TileViewOverlay::Control);
    _executor.HideAllOverlaysOfType(TileViewOverlay::CastFriendly);
    ShowMovementTiles();
    HideAreaPreview();
}

bool AbilityWithTileTargetState::TappedOwnUnit(const Ptr<IUnit>& unit) {
    return IsTarget(OwnTile(), TileOf(*unit)) ? TappedEmptyTile(*TileOf(*unit)) : TargetingState::TappedOwnUnit(unit);
}

bool AbilityWithTileTargetState::TappedEmptyTile(BattleLogic::ITile& tile) {
    _executor.ShowTerrainTooltip(tile);
    if (!IsTarget(OwnTile(), tile)) {
        int reach = 1;
        for (const auto& target : TargetsFrom(OwnTile()))
            reach = std::max(reach, BattleLogic::HexMath::Distance(OwnTile(), *target));
        const bool isInReach = BattleLogic::HexMath::Distance(OwnTile(), tile) <= reach;
        if (const auto reason = RefusalOf(OwnTile(), tile))
            TellRefusal(*reason, *_selectedUnit);
        else
            TellRule(isInReach ? UnsuitableRule : OutOfReachRule, *_selectedUnit);
        _stateMachine.GoToNoUnitSelectedState();
    } else if (_previewTile == &tile) {
        Attack(tile);
    } else {
        HideAreaPreview();
        _previewTile = tile;
        _executor.ShowOutline(CurrentAbility<BattleLogic::IMultiTileAbility>()->TargetsFrom(tile, _board),
                              OutlineType::AreaOfEffect);
        ShowPredictions(OwnTile(), tile);
        _executor.ShowOverlays({_previewTile}, TileViewOverlay::TileTarget);
    }
    return true;
}

// InstantCastSelectedState

void InstantCastSelectedState::OnEntry(bool isReentry) {
    if (isReentry) DeselectPreviousMovementTile();
    if (!_view->PendingMovementTile()) _view->SetPendingMovementTile(OwnTile());
    if (const auto ability = CurrentAbility<BattleLogic::IActiveAbility>()) {
        BattleLogic::ITile& from = *_view->PendingMovementTile();
        _executor.ShowOutline(ability->ZoneOfTerror(from, _board), OutlineType::AreaOfEffect);
        TellIfWasted(from, from);
    }
    ShowMovePreview();
}

void InstantCastSelectedState::OnExit() {
    DeselectPreviousMovementTile();
    HideMovementTiles();
    if (_view->PendingMovementTile() == TileOf(*_selectedUnit)) _view->SetPendingMovementTile(nullptr);
}

void InstantCastSelectedState::DeselectPreviousMovementTile() {
    if (_previewTile) _executor.HideOutline(OutlineType::AreaOfEffect);
    HideMovePreview();
}

bool InstantCastSelectedState::TappedAbility(BattleLogic::IAbility& ability) {
    if (CurrentAbility() != &ability || _view->PendingMovementTile() != &OwnTile())
        return TargetingState::TappedAbility(ability);
    Attack(OwnTile());
    return true;
}

bool InstantCastSelectedState::TappedEmptyTile(BattleLogic::ITile& tile) {
    _executor.ShowTerrainTooltip(tile);
    _executor.HideInfoPopups();
    if (_view->PendingMovementTile() == &tile) {
        MoveAndAttack(tile);
        return true;
    }
    if (!IsMovementTile(tile)) return TargetingState::TappedEmptyTile(tile);
    _view->SetPendingMovementTile(tile);
    _stateMachine.GoToInstantCastSelectedState(_selectedUnit);
    return true;
}

bool InstantCastSelectedState::TappedOwnUnit(const Ptr<IUnit>& unit) {
    if (!IsSameUnit(unit, _selectedUnit)) return TargetingState::TappedOwnUnit(unit);
    _view->SetPendingMovementTile(nullptr);
    _stateMachine.GoToInstantCastSelectedState(_selectedUnit);
    return true;
}

// PendingMovementState

void PendingMovementState::OnEntry(bool isReentry) {
    if (isReentry) OnExit();
    if (CurrentAbility<BattleLogic::IActiveAbility>())
        ShowMovePreview();
    else
        _executor.HideAllOverlaysOfType(TileViewOverlay::InteractableConfirm);
}

void PendingMovementState::OnExit() {
    HideMovePreview();
    HideMovementTiles();
}

bool PendingMovementState::TappedEmptyTile(BattleLogic::ITile& tile) {
    _executor.ShowTerrainTooltip(tile);
    _executor.HideInfoPopups();
    if (_view->PendingMovementTile() == &tile) {
        Move(tile);
        return true;
    }
    if (!IsMovementTile(tile)) return TargetingState::TappedEmptyTile(tile);
    _view->SetPendingMovementTile(tile);
    _stateMachine.GoToPendingMovementState(_selectedUnit);
    return true;
}

void PendingMovementState::Move(BattleLogic::ITile& tile) {
    const Ptr<IUnit> unit = _selectedUnit;
    _view->SetPendingMovementTile(nullptr);
    HideMovementTiles();
    _executor.HideOutline(OutlineType::AreaOfEffect);
    _executor.Move(unit, tile);
    if (!UnitCanDoAction(*unit)) return UnitActionsFinished();

    // Update the outline after the move, because the zone of control moves with the unit.
    _executor.ShowOutline(unit->VisualInfo()->BattlefieldControlTiles(), OutlineType::AreaOfEffect);
    _stateMachine.GoToAbilityWithUnitTargetState(unit);
}

bool PendingMovementState::TappedEnemyUnit(const Ptr<IUnit>& enemy) {
    const Link<BattleLogic::ITile> tile = TileOf(*enemy);
    _executor.ShowTerrainTooltip(tile);
    if (IsTarget(*_view->PendingMovementTile(), tile)) {
        if (!TellIfWasted(*_view->PendingMovementTile(), *tile)) MoveAndAttack(*tile);
        return true;
    }
    if (IsTarget(OwnTile(), tile)) {
        _view->SetPendingMovementTile(nullptr);
        _stateMachine.GoToAbilityWithUnitTargetState(_selectedUnit);
        return true;
    }

    const auto planned = RefusalOf(*_view->PendingMovementTile(), *tile);
    if (const auto reason = planned ? planned : RefusalOf(OwnTile(), *tile))
        TellRefusal(*reason, *_selectedUnit);
    else
        TellRule(ReachRule(*_view->PendingMovementTile(), *tile), *enemy);
    return TargetingState::TappedEnemyUnit(enemy);
}

bool PendingMovementState::TappedOwnUnit(const Ptr<IUnit>& unit) {
    _view->SetPendingMovementTile(nullptr);
    _stateMachine.GoToControlSelectedUnitState(unit);
    return true;
}

}  // namespace Diza
