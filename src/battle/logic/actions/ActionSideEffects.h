#pragma once
#include "base/Ptr.h"
#include <deque>

namespace BattleLogic {

class PlayerAction;

/// Actions that a rule wants applied after the current one has finished; the first one in is the first one out.
class ActionSideEffects {
public:
    /// A missing action is an error.
    void PushAction(Ptr<PlayerAction> action);
    /// None when there is nothing left.
    Ptr<PlayerAction> PopAction();
    bool HasActions() const { return !_actions.empty(); }

private:
    std::deque<Ptr<PlayerAction>> _actions;
};

}  // namespace BattleLogic
