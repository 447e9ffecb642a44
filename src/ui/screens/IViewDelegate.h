#pragma once
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/StateMachine.h"
#include "ui/screens/Trigger.h"

namespace Diza {

using ScreenMachine = Rudavud::StateMachine<State, Trigger>;

/// Receives the entries and exits of the screen state machine.
class IViewDelegate {
public:
    virtual ~IViewDelegate() = default;

    virtual void OnStateEntry(State state, const TypedEntry& withArguments = {}) = 0;
    virtual void OnStateExit(State state, bool isReentry) = 0;
    virtual void OnTransition(const ScreenMachine::Transition& transition) = 0;
    virtual bool CloseRequest(State state) = 0;
};

}  // namespace Diza
