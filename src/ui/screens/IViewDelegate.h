#pragma once
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/Trigger.h"
#include "ui/statemachine/StateMachine.h"

namespace Diza {

using ScreenMachine = Rudavud::StateMachine<State, Trigger>;

/// Hands a trigger's arguments to a handler; false when the handler doesn't take them.
using TypedEntry = std::function<bool(IUIStateBaseHandler& handler)>;

/// Shows what the screen state machine does.
class IViewDelegate {
public:
    virtual ~IViewDelegate() = default;

    virtual void OnStateEntry(State state, const TypedEntry& withArguments = {}) = 0;
    virtual void OnStateExit(State state, bool isReentry) = 0;
    virtual void OnTransition(const ScreenMachine::Transition& transition) = 0;
    virtual bool CloseRequest(State state) = 0;
};

}  // namespace Diza
