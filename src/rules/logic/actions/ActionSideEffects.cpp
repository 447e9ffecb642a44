/*
 * Keeps follow-up actions in the order in which they were pushed; since PushAction refuses null, a
 * null from PopAction can only mean an empty queue.
 */
#include "rules/logic/actions/ActionSideEffects.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/PlayerAction.h"

namespace BattleLogic {

void ActionSideEffects::PushAction(Ptr<PlayerAction> action) {
    if (!action) throw DizaGameModelException("A side effect without an action");
    _actions.push_back(std::move(action));
}

Ptr<PlayerAction> ActionSideEffects::PopAction() {
    if (_actions.empty()) return {};
    Ptr<PlayerAction> first = std::move(_actions.front());
    _actions.pop_front();
    return first;
}

}  // namespace BattleLogic
