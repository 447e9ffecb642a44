#include "tutorial/steps/criteria.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/states/IUnit.h"
#include "engine/IClock.h"
#include "engine/Player.h"
#include "engine/input/UICamera.h"
#include "foundation/logging/DebugLog.h"
#include "frame/routines/CoRoutineProvider.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/units/SimpleRanged.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/tutorial/tapViews.h"

namespace Diza {

void GameActionCriteria::Start() { _startedAt = engine::Player::Clock().Time(); }

void GameActionCriteria::EvaluateGameAction(TutorialGameAction action, const std::string& id) {
    // The tap that ended the previous step may be reported again, with what it has led to.
    const bool isNext = !_startedAt || engine::Player::Clock().Time() > *_startedAt;
    const bool matches = _action == TutorialGameAction::Any ? isNext : action == _action && (_id.empty() || id == _id);
    if (_negate ? action == _action && id != _id : matches) Signal();
}

void SceneObjectIsActiveCriteria::EvaluateGameAction(TutorialGameAction action, const std::string& id) {
    if (engine::SceneObject::Find(_objectName)) GameActionCriteria::EvaluateGameAction(action, id);
}

void UIStateCriteria::EvaluateGameAction(TutorialGameAction action, const std::string&) {
    if (action != TutorialGameAction::ChangedWorldMapState) return;
    const auto* screens = TutorialLookups::FindService<IUIExecutor>();
    const bool isThere = screens && (_allowSubstates ? screens->IsInState(_state) : screens->CurrentState() == _state);
    if (isThere != _negate) Signal();
}

void SelectedEmptyTileCriteria::EvaluateGameAction(TutorialGameAction action, const std::string& id) {
    const bool matches = action == TutorialGameAction::SelectTile && std::ranges::count(_names, id) > 0;
    if (_negate ? !matches && action != TutorialGameAction::Any : matches) Signal();
}

void UIButtonClickedCriteria::Start() {
    engine::SceneObject* button = engine::SceneObject::Find(_buttonName);
    _failed = !button;
    if (!button)
        return DebugLog::Warning("UIButtonClickedCriteria: There is no object of name \"{0}\" in the scene",
                                 _buttonName);
    ListenTo(*button);
    // A list that is filled anew has another button of this name.
    _clicks = engine::UICamera::OnAnyClick().Listen([this](engine::SceneObject* hit) {
        const bool isKnown = _forwarder && &_forwarder->Object() == hit;
        if (hit && !isKnown && hit == engine::SceneObject::Find(_buttonName)) ListenTo(*hit);
    });
}

void UIButtonClickedCriteria::ListenTo(engine::SceneObject& button) {
    if (_forwarder) _forwarder->Withdraw();
    _forwarder = button.AddComponent<UIButtonEventForwarder>();
    _forwarder->OnClicked = Guard(this, [this] { Signal(); });
}

void UIButtonClickedCriteria::Stop() {
    _clicks.End();
    if (_forwarder) _forwarder->Withdraw();
}

void UnitWithAbilitySelectedCriteria::EvaluateGameAction(TutorialGameAction action, const std::string&) {
    using enum BattleLogic::AbilityTypes;
    constexpr BattleLogic::AbilityTypes FirstOnes[] = {LanceDance,  PushBack,   LightningNova,
                                                       Retribution, RainOfFire, DualShot};
    if (action != TutorialGameAction::SelectUnit) return;
    const BattleRunnerView* battle = TutorialLookups::FindBattle();
    const Ptr<IUnit> unit = _tutorials->SelectedUnit();
    if (!battle || !unit) return;
    if (_playerIndex && battle->Views().GetPlayerIndex(unit->Base().Owner()) != *_playerIndex) return;
    if (TutorialLookups::HasAbility(unit->Base(), _abilityType, FirstOnes)) Signal();
}

void BattleOverCriteria::Start() {
    const BattleRunnerView* battle = TutorialLookups::FindBattle();
    if (battle && battle->BattleRunner().IsOver()) Signal();
}

void WaitTimeCriteria::Start() {
    CoRoutineProvider::Instance().CallAfter(_secondsToWait, Guard(this, [this] { Signal(); }));
}

void ConditionCriteria::Start() {
    constexpr float LookAgainAfter = 0.1f;  // in seconds
    if (_condition()) return Signal();
    CoRoutineProvider::Instance().CallAfter(LookAgainAfter, Guard(this, [this] { Start(); }));
}

}  // namespace Diza
