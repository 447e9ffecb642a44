#pragma once
#include "base/Event.h"
#include "base/OrderedMap.h"
#include "engine/container/lifecycle.h"

namespace Diza {

/// A state machine whose states have entry and exit actions. Triggers start the transitions between them:
///
///     machine.AddState(Closed).OnEntryAction([this] { Hide(); }).AddTransition(Open, Opened, {});
///     machine.AnyState().AddTransition(Closed, Reloaded, {});
///     machine.Finalize(Closed);
///     machine.ExecuteTrigger(Opened);
///
/// An action may execute another trigger, which completes before the outer transition continues.
template <class TState, class TTrigger>
class FiniteStateMachine final : public engine::IDisposable {
public:
    using Action = std::function<void()>;

    /// Transitions that apply in every state and take precedence over the state's own.
    class IAnyStateData {
    public:
        virtual ~IAnyStateData() = default;
        /// Throws when the trigger already has a transition.
        virtual IAnyStateData& AddTransition(TState state, TTrigger trigger, Action action) = 0;
    };

    class IStateData {
    public:
        virtual ~IStateData() = default;
        virtual TState State() const = 0;
        virtual IStateData& OnEntryAction(Action action) = 0;
        virtual IStateData& OnExitAction(Action action) = 0;
        virtual IStateData& AddTransition(TState state, TTrigger trigger, Action action) = 0;
    };

    // Before Finalize

    IStateData& AddState(TState state) {
        CheckFinalized(false);
        return *_states.Add(state, Make<StateData>(state));
    }
    IAnyStateData& AnyState() {
        CheckFinalized(false);
        return _anyState;
    }
    /// Enters the initial state. Throws when it hasn't been added; more states can then still be added.
    void Finalize(TState initialState) {
        CheckFinalized(false);
        if (!_states.Has(initialState)) throw GameError("InitialState is not registered");
        _isFinalized = true;
        ChangeState({initialState, {}});
    }

    // After Finalize

    void ExecuteTrigger(TTrigger trigger) {
        CheckFinalized(true);
        const Transition* transition = _anyState.transitions.Find(trigger);
        if (!transition) transition = _current->transitions.Find(trigger);
        if (transition)
            ChangeState(*transition);
        else
            OnStateTransitionNotPossible.Raise(_current->state, trigger);
    }
    TState CurrentState() const {
        CheckFinalized(true);
        return _current->state;
    }

    bool IsFinalized() const { return _isFinalized; }
    /// Raised with the current state and a trigger that has no transition there.
    Event<TState, TTrigger> OnStateTransitionNotPossible;

    /// Forgets the states, so that others can be added. The transitions of AnyState stay.
    void Dispose() override {
        _states.Clear();
        _isFinalized = false;
        _current = nullptr;
    }

private:
    struct Transition {
        TState target;
        Action action;
    };

    struct StateData final : IStateData {
        explicit StateData(TState own) : state(own) {}

        TState State() const override { return state; }
        IStateData& OnEntryAction(Action action) override {
            entryAction = std::move(action);
            return *this;
        }
        IStateData& OnExitAction(Action action) override {
            exitAction = std::move(action);
            return *this;
        }
        IStateData& AddTransition(TState target, TTrigger trigger, Action action) override {
            transitions.Add(trigger, {target, std::move(action)});
            return *this;
        }

        TState state;
        OrderedMap<TTrigger, Transition> transitions;
        Action entryAction;
        Action exitAction;
    };

    struct AnyStateData final : IAnyStateData {
        IAnyStateData& AddTransition(TState target, TTrigger trigger, Action action) override {
            transitions.Add(trigger, {target, std::move(action)});
            return *this;
        }
        OrderedMap<TTrigger, Transition> transitions;
    };

    void CheckFinalized(bool isWanted) const {
        if (_isFinalized == isWanted) return;
        throw GameError(isWanted ? "State machine is not finalized." : "State machine was already finalized.");
    }
    static void Call(const Ptr<StateData>& state, Action StateData::*which) {
        if (!state) return;
        if (const Action action = (*state).*which) action();  // a copy: it may replace itself
    }
    void ChangeState(Transition transition) {  // by value: an action may end the machine
        Call(_current, &StateData::exitAction);
        if (transition.action) transition.action();
        _current = _states.At(transition.target);
        Call(_current, &StateData::entryAction);
    }

    OrderedMap<TState, Ptr<StateData>> _states;
    AnyStateData _anyState;
    Ptr<StateData> _current;
    bool _isFinalized = false;
};

}  // namespace Diza
