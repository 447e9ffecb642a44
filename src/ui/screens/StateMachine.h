#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include "base/format.h"
#include <any>
#include <functional>
#include <map>
#include <optional>
#include <set>

namespace Diza::Rudavud {

enum class TransitionStrategyType { Default, Sync, Async };

using Arguments = std::vector<std::any>;
using ArgumentTypes = std::vector<const std::type_info*>;

/// The checks that don't depend on a machine's enumerations. Each throws when it fails.
struct ParameterConversion {
    static void Validate(const Arguments& args, const ArgumentTypes& expected);
};
struct Enforce {
    static void ArgumentNotNull(bool isGiven, std::string_view name);
};

template <class TState, class TTrigger>
class StateMachine;

/// Takes a machine through the three steps of a transition: ExitState, SetState and EnterState.
template <class TState, class TTrigger>
class BaseTransitionStrategy : public base::Object {
public:
    using Machine = Rudavud::StateMachine<TState, TTrigger>;

    explicit BaseTransitionStrategy(Machine& stateMachine) : _stateMachine(stateMachine) {}

    Machine& StateMachine() const { return _stateMachine; }
    virtual void Execute(TState source, TState destination, TTrigger trigger, const Arguments& args) = 0;

private:
    Machine& _stateMachine;
};

/// Runs all three steps before it returns.
template <class TState, class TTrigger>
class SyncTransitionStrategy final : public BaseTransitionStrategy<TState, TTrigger> {
public:
    using BaseTransitionStrategy<TState, TTrigger>::BaseTransitionStrategy;

    void Execute(TState source, TState destination, TTrigger trigger, const Arguments& args) override {
        auto& machine = this->StateMachine();
        machine.ExitState({source, destination, trigger});
        const TState stillEntered = machine.InnermostEnteredOf(source);  // the exit may have reset the machine
        machine.SetState(destination, {source, destination, trigger});
        machine.EnterState({stillEntered, destination, trigger}, args);
    }
};

/// A state machine whose states form a tree. States and triggers are named enumerations. A trigger is handled by the
/// current state or by its nearest superstate that has a rule for it. Exits run from the inside out, entries from the
/// outside in.
template <class TState, class TTrigger>
class StateMachine {
    struct StateRepresentation;

public:
    struct Transition {
        TState Source;
        TState Destination;
        TTrigger Trigger;

        bool IsReentry() const { return Source == Destination; }
    };
    using Strategy = BaseTransitionStrategy<TState, TTrigger>;
    using TransitionAction = std::function<void(const Transition&)>;
    using EntryAction = std::function<void(const Transition&, const Arguments&)>;

    /// Configures one state; the calls can be chained.
    class StateConfiguration {
    public:
        explicit StateConfiguration(StateRepresentation& representation) : _representation(representation) {}

        StateConfiguration& Permit(TTrigger trigger, TState destination) {
            if (destination == _representation.state)
                throw GameError(
                    "Permit() (and PermitIf()) require that the destination state is not equal to the source state. To "
                    "accept a trigger without changing state, use either Ignore() or PermitReentry().");
            return Add(trigger, destination);
        }
        StateConfiguration& PermitReentry(TTrigger trigger) { return Add(trigger, _representation.state); }
        StateConfiguration& Ignore(TTrigger trigger) { return Add(trigger, std::nullopt); }
        StateConfiguration& SubstateOf(TState superstate) {
            _representation.superstate = superstate;
            return *this;
        }
        StateConfiguration& SetTransitionStrategy(TransitionStrategyType type) {
            _representation.strategyType = type;
            return *this;
        }

        /// Runs at every entry.
        StateConfiguration& OnEntry(EntryAction action) {
            Enforce::ArgumentNotNull(bool(action), "entryAction");
            _representation.entryActions.push_back(std::move(action));
            return *this;
        }
        /// Runs at an entry by this trigger, in place of the general entry action.
        StateConfiguration& OnEntryFrom(TTrigger trigger, EntryAction action) {
            Enforce::ArgumentNotNull(bool(action), "entryAction");
            _representation.entryActionDefined.insert(trigger);
            return OnEntry([trigger, action](const Transition& transition, const Arguments& args) {
                if (transition.Trigger == trigger) action(transition, args);
            });
        }
        StateConfiguration& OnFallbackEntry(TransitionAction action) {
            Enforce::ArgumentNotNull(bool(action), "entryAction");
            _representation.fallbackEntryAction = std::move(action);
            return *this;
        }
        StateConfiguration& OnExit(TransitionAction action) {
            Enforce::ArgumentNotNull(bool(action), "exitAction");
            _representation.exitActions.push_back(std::move(action));
            return *this;
        }

    private:
        StateConfiguration& Add(TTrigger trigger, std::optional<TState> destination) {
            _representation.rules.emplace(trigger, destination);
            return *this;
        }

        StateRepresentation& _representation;
    };

    /// No entry action runs for the initial state.
    explicit StateMachine(TState initialState) : _state(initialState) {
        for (const auto type : {TransitionStrategyType::Default, TransitionStrategyType::Sync})
            SetStrategy(type, Make<SyncTransitionStrategy<TState, TTrigger>>(*this));
    }
    StateMachine(const StateMachine&) = delete;
    StateMachine& operator=(const StateMachine&) = delete;

    StateConfiguration Configure(TState state) { return StateConfiguration(RepresentationOf(state)); }
    /// After this call, the trigger must be fired with exactly these types.
    template <class... Args>
    void SetTriggerParameters(TTrigger trigger) {
        if (!_triggerConfiguration.emplace(trigger, ArgumentTypes{&typeid(Args)...}).second)
            throw GameError(Format("Parameters for the trigger '{0}' have already been configured.", {trigger}));
    }
    /// Ignored when a strategy of this type is set already.
    void SetStrategy(TransitionStrategyType type, Ptr<Strategy> strategy) {
        _strategies.emplace(type, std::move(strategy));
    }
    void OnUnhandledTrigger(std::function<void(TState, TTrigger)> action) {
        Enforce::ArgumentNotNull(bool(action), "unhandledTriggerAction");
        _unhandledTriggerAction = std::move(action);
    }
    /// Runs between the exits and the entries, when the state has changed.
    void OnTransitioned(TransitionAction action) {
        Enforce::ArgumentNotNull(bool(action), "onTransitionAction");
        _onTransitioned.push_back(std::move(action));
    }

    TState State() const { return _state; }
    bool IsInState(TState state) const { return Includes(state, _state); }
    bool CanFire(TTrigger trigger) const { return FindRule(trigger) != nullptr; }
    TState GetSuperstateOrReturnSameStateOf(TState state) const {
        return RepresentationOf(state).superstate.value_or(state);
    }

    /// Returns the state itself if the machine is in it, or else the nearest of its superstates for which that is true.
    TState InnermostEnteredOf(TState state) const {
        while (!IsInState(state) && RepresentationOf(state).superstate) state = *RepresentationOf(state).superstate;
        return state;
    }

    void Fire(TTrigger trigger, const Arguments& args = {}) {
        if (const auto destination = Route(trigger, args)) MoveTo(*destination, trigger, args);
    }

    /// The first half of Fire: returns the state that the trigger leads to. Returns nothing when the trigger is
    /// ignored, or when it is unhandled, which is reported.
    std::optional<TState> Route(TTrigger trigger, const Arguments& args) {
        if (const auto types = _triggerConfiguration.find(trigger); types != _triggerConfiguration.end())
            ParameterConversion::Validate(args, types->second);
        if (const auto* rule = FindRule(trigger)) return *rule;
        _unhandledTriggerAction(_state, trigger);
        return std::nullopt;
    }
    /// The second half of Fire: the transition from the current state.
    void MoveTo(TState destination, TTrigger trigger, const Arguments& args) {
        StrategyFor(destination).Execute(_state, destination, trigger, args);
    }

    // The steps of a transition, called by strategies

    void ExitState(const Transition& transition) { Exit(transition.Source, transition); }
    void SetState(TState state, const Transition& transition) {
        _state = state;
        for (const TransitionAction& action : _onTransitioned) action(transition);
    }
    void EnterState(const Transition& transition, const Arguments& args) {
        Enter(transition.Destination, transition, args);
    }

private:
    struct StateRepresentation {
        TState state;
        std::optional<TState> superstate = {};
        std::multimap<TTrigger, std::optional<TState>> rules = {};  // a rule without a destination ignores its trigger
        std::vector<EntryAction> entryActions = {};
        std::set<TTrigger> entryActionDefined = {};
        TransitionAction fallbackEntryAction = {};
        std::vector<TransitionAction> exitActions = {};
        TransitionStrategyType strategyType = TransitionStrategyType::Default;
    };

    static void DefaultUnhandledTriggerAction(TState state, TTrigger trigger) {
        throw GameError(Format("No valid leaving transitions are permitted from state '{1}' for trigger '{0}'. "
                               "Consider ignoring the trigger.",
                               {trigger, state}));
    }

    StateRepresentation& RepresentationOf(TState state) const {
        return _stateConfiguration.try_emplace(state, StateRepresentation{state}).first->second;
    }

    bool Includes(TState outer, TState inner) const {
        for (std::optional<TState> state = inner; state; state = RepresentationOf(*state).superstate)
            if (state == outer) return true;
        return false;
    }

    const std::optional<TState>* FindRule(TTrigger trigger) const {
        for (std::optional<TState> state = _state; state; state = RepresentationOf(*state).superstate) {
            const auto& rules = RepresentationOf(*state).rules;
            if (rules.count(trigger) > 1)
                throw GameError(Format("Multiple permitted exit transitions are configured from state '{1}' for "
                                       "trigger '{0}'. Guard clauses must be mutually exclusive.",
                                       {trigger, *state}));
            if (const auto rule = rules.find(trigger); rule != rules.end()) return &rule->second;
        }
        return nullptr;
    }

    Strategy& StrategyFor(TState destination) const {
        TransitionStrategyType type = RepresentationOf(destination).strategyType;
        if (!_strategies.contains(type))
            type = TransitionStrategyType::Default;
        else if (RepresentationOf(_state).strategyType == TransitionStrategyType::Async)
            type = TransitionStrategyType::Async;
        return *_strategies.at(type);
    }

    void Exit(TState state, const Transition& transition) {
        if (!transition.IsReentry() && Includes(state, transition.Destination)) return;
        const StateRepresentation& representation = RepresentationOf(state);
        for (const TransitionAction& action : representation.exitActions) action(transition);
        if (!transition.IsReentry() && representation.superstate) Exit(*representation.superstate, transition);
    }

    void Enter(TState state, const Transition& transition, const Arguments& args) {
        if (state != transition.Destination && Includes(state, transition.Source)) return;
        const StateRepresentation& representation = RepresentationOf(state);
        if (representation.superstate) Enter(*representation.superstate, transition, args);
        if (!IsInState(state)) return;  // the superstate's entry has led elsewhere
        for (const EntryAction& action : representation.entryActions) action(transition, args);
        if (representation.fallbackEntryAction && !representation.entryActionDefined.contains(transition.Trigger))
            representation.fallbackEntryAction(transition);
    }

    TState _state;
    mutable std::map<TState, StateRepresentation> _stateConfiguration;  // each entry is created at its first use
    std::map<TTrigger, ArgumentTypes> _triggerConfiguration;
    std::function<void(TState, TTrigger)> _unhandledTriggerAction = &DefaultUnhandledTriggerAction;
    std::vector<TransitionAction> _onTransitioned;
    std::map<TransitionStrategyType, Ptr<Strategy>> _strategies;
};

}  // namespace Diza::Rudavud
