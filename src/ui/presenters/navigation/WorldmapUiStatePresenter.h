#pragma once
#include "base/Observers.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

/// Passes the screen state on to the navigation bar.
class WorldmapUiStatePresenter final : public base::Object, public IFsmStateChangeObserver {
public:
    explicit WorldmapUiStatePresenter(IUIExecutor& uiStateMachine) {
        uiStateMachine.RegisterStateChangedObserver(*this);
    }

    /// The last state that was reported.
    State CurrentState() const { return _currentState; }
    void RegisterOnStateChange(IFsmStateChangeObserver& stateObserver) { _observers.Add(stateObserver); }
    void UnregisterOnStateChange(IFsmStateChangeObserver& stateObserver) { _observers.Remove(stateObserver); }

    void OnStateChanged(State newState) override {
        _currentState = newState;
        _observers.Notify(&IFsmStateChangeObserver::OnStateChanged, newState);
    }

private:
    Observers<IFsmStateChangeObserver> _observers;
    State _currentState = State::Init;
};

}  // namespace Diza
