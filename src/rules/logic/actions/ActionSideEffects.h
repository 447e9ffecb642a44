#pragma once
#include "base/Ptr.h"
#include <deque>

namespace BattleLogic {

class PlayerAction;

/// A queue of actions that are applied after the current one has finished.
class ActionSideEffects {
public:
    /// Throws if the action is null.
    void PushAction(Ptr<PlayerAction> action);
    /// Returns null if the queue is empty.
    Ptr<PlayerAction> PopAction();
    bool HasActions() const { return !_actions.empty(); }

private:
    std::deque<Ptr<PlayerAction>> _actions;
};

}  // namespace BattleLogic
