/*
 * Carries out the scene changes that go with a tutorial step, and takes some of them back on
 * Revert. Apply does the work, except in the diamond grant, which acts in Revert. Lookups by name
 * go through FindOrFail, which records the outcome in _failed for HasFailed to return. The two
 * toggles keep the object that Apply found, so Revert has an effect only after a successful Apply.
 */
#include "tutorial/steps/preconditions.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIScrollView.h"
#include "foundation/logging/DebugLog.h"
#include "meta/economy/ISupplyController.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/units/BaseUnit.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/UIScrollViewExtensions.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

engine::SceneObject* ATutorialPrecondition::FindOrFail(const std::string& name) {
    engine::SceneObject* object = engine::SceneObject::Find(name);
    // Written on success too, so a repeated Apply that finds the object clears an earlier failure.
    _failed = !object;
    if (!object) DebugLog::Warning("Tutorial precondition element was not found : {0}", name);
    return object;
}

void FocusWorldMapOnPositionPrecondition::Apply() {
    // Out takes the maximum and In the minimum zoom value; Keep passes the current one, so only
    // the position changes.
    const float zoom = _zoom == TutorialZoom::Out  ? _camera.MaxZoom()
                       : _zoom == TutorialZoom::In ? _camera.MinZoom()
                                                   : _camera.ZoomPosition();
    _camera.StartCenterCameraTo(_focusPoint, {0.5f, 0.5f, 0}, zoom, true, 0.5f);
}

void FocusWorldMapOnObjectPrecondition::Apply() {
    const engine::SceneObject* object = FindOrFail(_name);
    if (!object) return;
    // The position is read here and not at construction, so the camera goes to where the object is
    // now.
    _focusPoint = object->Transform().Position();
    FocusWorldMapOnPositionPrecondition::Apply();
}

void CloseWindowsPrecondition::Apply() { _screens.ResetToInit(); }

void OpenRegimentUpdatePrecondition::Apply() { _screens.OpenBarracksWithRegiment(_presenter.GetRegiment(_regimentId)); }

void SelectRegimentInDrillSgtPrecondition::Apply() {
    _screens.OpenDrillSergeantWithUnit(_presenter.GetRegiment(_regimentId));
}

void ScrollToElementPrecondition::Apply() {
    const engine::SceneObject* element = FindOrFail(_elementName);
    auto* list = element ? element->GetInParents<engine::UIScrollView>() : nullptr;
    // Replaces the result of FindOrFail: a missing element and an element outside a scroll view
    // both leave the list null and count as failed.
    _failed = !list;
    if (list) UIScrollViewExtensions::ScrollToCenter(*list, element->Transform().Position(), true);
}

void SelectRegimentInBattlePrecondition::Apply() {
    BattleRunnerView* battle = TutorialLookups::FindBattle();
    if (!battle) return;
    const BattleLogic::IPlayerDefinition& player = battle->BattleDefinition().Players.at(_playerIndex);
    // With three units, indices 0 to 2 pass; -1 or 3 ends here without a tap.
    if (_unitIndex < 0 || _unitIndex >= std::ssize(player.Units)) return;

    BattleLogic::BaseUnit& unit = *battle->BattleRunner().GetUnit(player, _unitIndex);
    if (unit.Owner() == battle->CurrentPlayer())
        battle->BattleUIStateMachine().TappedOwnUnit(battle->Views().GetUnit(unit));
    else
        battle->BattleUIStateMachine().TappedEnemyUnit(battle->Views().GetUnit(unit));
}

void SelectTilePrecondition::Apply() {
    const BattleRunnerView* battle = TutorialLookups::FindBattle();
    _failed = !battle;
    if (battle) battle->BattleUIStateMachine().TappedEmptyTile(*battle->BattleRunner().GetTile(_x, _y));
}

void ToggleButtonEnablePrecondition::Apply() {
    // The map is shared by all instances and is asked first, because a search by name misses a
    // button that has been hidden since.
    _object = _remembered.Get(_name);
    if (!_object) _object = FindOrFail(_name);
    if (!_object) return;
    _remembered.Set(_name, _object);
    if (auto* button = _object->Get<engine::UIButton>()) button->SetClickable(_initialEnable);
}

void ToggleButtonEnablePrecondition::Revert() {
    // Sets the opposite of _initialEnable, not the state found before: with false, Apply disables
    // the button and Revert enables it.
    if (!_object || !_revert) return;
    if (auto* button = _object->Get<engine::UIButton>()) button->SetClickable(!_initialEnable);
}

void ToogleVisibilityPrecondition::Apply() {
    _object = FindOrFail(_name);
    if (_object) _object->SetActive(_initialVisibility);
}

void ToogleVisibilityPrecondition::Revert() {
    // Needs the object kept by Apply, since one that Apply hid can't be found by name again.
    if (_object && _revert) _object->SetActive(!_initialVisibility);
}

void GrantDiamondsPostcondition::Revert() { _supplies.IncreaseSupply("hardCurrency", _amount); }

}  // namespace Diza
