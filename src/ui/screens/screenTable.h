#pragma once
#include "ui/screens/State.h"
#include "ui/screens/StateMachine.h"
#include "ui/screens/Trigger.h"

namespace Diza {

/// One state of the screen state machine. It inherits the rules of its superstates; its own rules come first. The first
/// three members are enough for a screen that IUIExecutor::OpenScreen opens, and that closes to the map.
struct ScreenRow {
    struct Rule {
        Trigger trigger;
        std::optional<State> destination;  // the state itself: a re-entry; empty: the trigger is ignored
    };
    enum class Passes { All, RegimentOnly, Nothing };
    /// A trigger whose arguments are passed to the handler when it enters the state.
    struct Entry {
        Trigger trigger;
        Passes passes = Passes::All;
    };

    State state;
    std::optional<State> superstate;
    std::string_view handlerClass;  // the build finds its header
    /// Async takes several frames, in which the screen loads and appears.
    Rudavud::TransitionStrategyType kind = Rudavud::TransitionStrategyType::Default;
    bool hasPlainEntry = true;  // whether OnEntry handles the triggers that aren't among the entries
    std::vector<Rule> rules = {{Trigger::OpenWorldMap, State::WorldMap}, {Trigger::CloseState, State::WorldMap}};
    std::vector<Entry> entries = {};
};

const std::vector<ScreenRow>& ScreenTable();
/// Returns an empty name for a state that has no handler.
std::string_view HandlerClassOf(State state);

}  // namespace Diza
