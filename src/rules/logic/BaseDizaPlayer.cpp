#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/PlayerAction.h"
#include <algorithm>

namespace BattleLogic {

void BaseDizaPlayer::AddUnit(TileObject& unit) {
    if (std::find(_units.begin(), _units.end(), &unit) != _units.end())
        throw DizaGameModelException("Player can only have one copy of a particular Unit");
    _units.push_back(&unit);
    OnUnitAdded.Raise(unit);
}

void BaseDizaPlayer::RemoveUnit(TileObject& unit) {
    const auto found = std::find(_units.begin(), _units.end(), &unit);
    if (found == _units.end()) return;
    _units.erase(found);
    OnUnitRemoved.Raise(unit);
}

std::vector<Link<TileObject>> BaseDizaPlayer::UnusedUnits() const {
    std::vector<Link<TileObject>> unused;
    for (const Link<TileObject> unit : _units)
        if (!unit->IsTurnOver()) unused.push_back(unit);
    return unused;
}

Generator<Ptr<TileObjectAction>> BaseDizaPlayer::Actions(Board& board) {
    for (const Link<TileObject> unit : UnusedUnits())
        for (const Ptr<TileObjectAction>& action : unit->Actions(board)) co_yield action;
}

void BaseDizaPlayer::TurnOver() {
    const auto units = _units;
    for (const Link<TileObject> unit : units) unit->TurnOver();
}

void BaseDizaPlayer::NewTurn() {
    const auto units = _units;
    for (const Link<TileObject> unit : units) unit->NewTurn();
}

Generator<Ptr<PlayerAction>> BaseDizaPlayer::PlayStep(DizaBattleState& battle) { co_yield Play(battle); }

Ptr<PlayerAction> BaseDizaPlayer::Play(DizaBattleState& battle) {
    Ptr<PlayerAction> last;
    bool any = false;
    for (const Ptr<PlayerAction>& action : PlayStep(battle)) {
        last = action;
        any = true;
    }
    if (!any) throw DizaGameModelException("The side has nothing to decide");
    return last;
}

Ptr<PlayerAction> BaseDizaPlayer::Surrender() { return Make<SurrenderAction>(*this); }

Ptr<PlayerAction> StupidAIExample::Play(DizaBattleState& battle) {
    auto actions = Actions(battle.Board());
    const Ptr<TileObjectAction>* first = actions.Next();
    if (!first) throw DizaGameModelException("The side has nothing to decide");
    return *first;
}

}  // namespace BattleLogic
