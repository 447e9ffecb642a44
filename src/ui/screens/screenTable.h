#pragma once
#include "ui/screens/State.h"
#include "ui/screens/Trigger.h"
#include "ui/statemachine/StateMachine.h"

namespace Diza {

/// One state of the screen state machine. It inherits the rules of the states above it; its own ones come first.
struct ScreenRow {
    struct Rule {
        Trigger trigger;
        std::optional<State> destination;  // the state itself: a re-entry; none: ignored
    };
    enum class Passes { All, RegimentOnly, Nothing };
    /// A trigger whose arguments the handler gets when it enters the state.
    struct Entry {
        Trigger trigger;
        Passes passes = Passes::All;
    };

    State state;
    std::optional<State> superstate;
    std::string_view handlerClass;  // a row of src/main/screens.txt
    Rudavud::TransitionStrategyType kind;
    bool hasPlainEntry;  // for every trigger that isn't among the entries
    std::vector<Rule> rules;
    std::vector<Entry> entries;
};

const std::vector<ScreenRow>& ScreenTable();
/// Empty for a state that has no handler.
std::string_view HandlerClassOf(State state);

}  // namespace Diza
