#include "rules/logic/actions/PlayerAction.h"
#include "base/format.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/actions/Forecast.h"
#include <algorithm>

namespace BattleLogic {

void TileObjectAction::FinishTurn() {
    if (Source) Source->FinishTurn();
}

std::string YieldAction::ToString() const { return Format("[YieldAction: Source={0}]", {TextOf(Source)}); }

Link<TileObject> YieldAction::ContentFrom(DizaBattleState& state, ITile& tile) {
    return tile.GetContent(state.Board());
}

Link<TileObject> YieldAction::SourceFrom(DizaBattleState& state) const {
    return ContentFrom(state, *Source->CurrentTile());
}

void MoveAction::Apply(DizaBattleState&) { Source->Move(*To, _moveFlags); }

void MoveAction::Foresee(Forecast& forecast) {
    if (const Link<BaseUnit> unit = Source->AsUnit()) forecast.Move(*unit, *To);
}

std::string MoveAction::ToString() const {
    return Format("[MoveAction: Source={0}, To={1}]", {TextOf(Source), TextOf(To)});
}

void ConditionalMoveAction::Apply(DizaBattleState& state) {
    if (Source->ExistsOnBoard()) MoveAction::Apply(state);
}

std::string ConditionalMoveAction::ToString() const {
    return Format("[ConditionalMoveAction: Source={0}, To={1}]", {TextOf(Source), TextOf(To)});
}

void SwapAction::Apply(DizaBattleState& state) { Source->Swap(*With, state.Board()); }

void SwapAction::Foresee(Forecast& forecast) { forecast.Swap(*Source->AsUnit(), *With->AsUnit()); }

std::string SwapAction::ToString() const {
    return Format("[SwapAction: Exchange={0}, With={1}]", {TextOf(Source), TextOf(With)});
}

SequenceAction::SequenceAction(List actions) : TileObjectAction(At(actions, 0)->Source), Actions(std::move(actions)) {}

SequenceAction::SequenceAction(List actions, Link<TileObject> source)
    : TileObjectAction(source), Actions(std::move(actions)) {}

Ptr<SequenceAction> SequenceAction::MoveAndAttack(Ptr<TileObjectAction> move, Ptr<TileObjectAction> attack) {
    return Make<SequenceAction>(List{std::move(move), std::move(attack)});
}

Ptr<SequenceAction> SequenceAction::MoveAndAbility(Ptr<TileObjectAction> move, Ptr<TileObjectAction> ability) {
    return Make<SequenceAction>(List{std::move(move), std::move(ability)});
}

void SequenceAction::Apply(DizaBattleState& state) {
    for (const Ptr<TileObjectAction>& action : Actions) action->Apply(state);
}

void SequenceAction::Foresee(Forecast& forecast) {
    for (const Ptr<TileObjectAction>& action : Actions) action->Foresee(forecast);
}

std::string SequenceAction::ToString() const {
    std::string texts;
    for (const Ptr<TileObjectAction>& action : Actions) texts += (texts.empty() ? "" : ", ") + action->ToString();
    return Format("[SequenceAction: Actions={0}]", {Actions.empty() ? "Empty Sequence" : texts});
}

void GenericUnitAction::Apply(DizaBattleState&) { _action(); }

void GenericUnitAction::Foresee(Forecast& forecast) {
    if (_foresight) _foresight(forecast);
}

void GenericAction::Apply(DizaBattleState&) { _action(); }

void SurrenderAction::Apply(DizaBattleState& state) { state.Surrender(*_player); }

bool ActionExtensions::IsOffensive(const PlayerAction* action) {
    return dynamic_cast<const AttackAction*>(action) || dynamic_cast<const AbilityAction*>(action) ||
           dynamic_cast<const SequenceAction*>(action);
}

bool ActionExtensions::IsDefaultAttack(const PlayerAction* action) {
    if (const auto* sequence = dynamic_cast<const SequenceAction*>(action))
        return sequence->Actions.size() == 2 && sequence->Actions[0].As<MoveAction>() &&
               sequence->Actions[1].As<AttackAction>();
    return dynamic_cast<const AttackAction*>(action) != nullptr;
}

bool ActionExtensions::IsAbilityAction(const PlayerAction* action) {
    return IsOffensive(action) && !IsDefaultAttack(action);
}

bool ActionExtensions::IsMoveToItem(const PlayerAction* action) {
    const auto* sequence = dynamic_cast<const SequenceAction*>(action);
    return sequence && std::all_of(sequence->Actions.begin(), sequence->Actions.end(), [](const auto& member) {
               const Ptr<MoveAction> move = member.template As<MoveAction>();
               return !move || move->To->Item();
           });
}

}  // namespace BattleLogic
