#include "battle/ui/states/BaseBattleUIState.h"
#include "battle/runner/IUnitVisualInfo.h"
#include "battle/runner/players.h"
#include "battle/ui/states/turnStates.h"
#include "battle/view/units/UnitView.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include <ranges>

namespace Diza {

RootState& BaseBattleUIState::Root() const {
    for (IBattleUIState* state = _parent; state; state = state->Parent())
        if (auto* root = dynamic_cast<RootState*>(state)) return *root;
    throw GameError(std::string(Name()) + " stands outside the tree of states");
}

bool BaseBattleUIState::IsPlayerHuman(Link<BattleLogic::BaseDizaPlayer> player) {
    return player && player->IsHumanPlayer();
}

bool BaseBattleUIState::IsControllable(const IUnit& unit) const {
    return IsPlayerHuman(unit.Base().Owner()) && unit.Base().Owner() == _executor.GetCurrentPlayer();
}

Link<BattleLogic::ITile> BaseBattleUIState::TileOf(const IUnit& unit) { return unit.Base().CurrentTile(); }

BattleLogic::BaseDizaPlayer& BaseBattleUIState::OwnerOf(const IUnit& unit) { return *unit.Base().Owner(); }

bool BaseBattleUIState::UnitCanDoAction(const IUnit& unit) const {
    const UnitView* view = unit.View();
    if (unit.Base().DamageSystem().IsDead() || !view || !view->HasAction()) return false;
    if (!view->HasMoved()) return true;

    const Ptr<IUnitVisualInfo> info = unit.VisualInfo();
    for (const auto& ability : info->ActiveAbilities())
        for (const auto& [target, prediction] : info->GetDamagePredictionTargets(ability, TileOf(unit), nullptr))
            if (target->Owner() != _executor.GetCurrentPlayer()) return true;
    return false;
}

void BaseBattleUIState::UnitActionsFinished() {
    if (_executor.AutoSelectNextUnit())
        GoToControlFirstAliveUnitWithAction();
    else
        _stateMachine.GoToNoUnitSelectedState();
}

void BaseBattleUIState::GoToControlFirstAliveUnitWithAction() {
    if (const auto player = _executor.GetCurrentPlayer(); IsPlayerHuman(player)) {
        for (const auto& object : player->GetUnits() | std::views::reverse) {
            const Ptr<IUnit> unit = _executor.GetUnit(*object->AsUnit());
            if (UnitCanDoAction(*unit)) return _stateMachine.GoToControlSelectedUnitState(unit);
        }
    }
    _stateMachine.GoToNoUnitSelectedState();
}

void BaseBattleUIState::GoToTurnOf(Link<BattleLogic::BaseDizaPlayer> player) {
    if (IsPlayerHuman(player))
        _stateMachine.GoToHumanTurn();
    else
        _stateMachine.GoToAITurn();
}

void BaseBattleUIState::AimBasicAttack(Ptr<IUnit> unit) {
    const auto attack = unit->Base().FindAbility<BattleLogic::AttackAbility>();
    unit->View()->SetCurrentAbility(attack);
    if (!attack) return;
    _executor.ShowAbilityBar(unit, true);
    _stateMachine.GoToAbilityWithUnitTargetState(unit);
}

void BaseBattleUIState::SelectByPortrait(const Ptr<IUnit>& unit, const Ptr<IUnit>& selectedBefore,
                                         const std::function<void()>& select) {
    const bool popupFollows = _executor.IsInfoPopupActive(OwnerOf(*unit)) && !IsSameUnit(unit, selectedBefore);
    select();
    if (popupFollows)
        _executor.ShowInfoPopup(unit);
    else
        _executor.HideInfoPopup(OwnerOf(*unit));
}

}  // namespace Diza
