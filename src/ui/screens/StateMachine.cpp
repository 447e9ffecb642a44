#include "ui/screens/StateMachine.h"

namespace Diza::Rudavud {

void ParameterConversion::Validate(const Arguments& args, const ArgumentTypes& expected) {
    if (args.size() > expected.size())
        throw GameError(Format("Too many parameters have been supplied. Expecting {0} but got {1}.",
                               {expected.size(), args.size()}));
    for (size_t i = 0; i < expected.size(); ++i) {
        if (i >= args.size())
            throw GameError(
                Format("An argument of type {0} is required in position {1}.", {ReadableName(expected[i]->name()), i}));
        if (args[i].type() != *expected[i])
            throw GameError(Format("The argument in position {0} is of type {1} but must be of type {2}.",
                                   {i, ReadableName(args[i].type().name()), ReadableName(expected[i]->name())}));
    }
}

void Enforce::ArgumentNotNull(bool isGiven, std::string_view name) {
    if (!isGiven) throw GameError(Format("an argument is missing: {0}", {name}));
}

}  // namespace Diza::Rudavud
