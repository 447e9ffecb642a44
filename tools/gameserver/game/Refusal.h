#pragma once
#include "base/GameError.h"

namespace gameserver {

/// Thrown if the client's request breaks a rule. The request then changes nothing and is answered with status 500.
class Refusal final : public base::GameError {
public:
    /// `type` is the name of the client's error class for this case, if there is one.
    explicit Refusal(std::string message, std::string type = "RuleViolation", std::string subType = {})
        : GameError(std::move(message)), type(std::move(type)), subType(std::move(subType)) {}

    std::string type;
    std::string subType;
};

/// Refuses the request unless the rule holds.
inline void Require(bool holds, std::string_view brokenRule) {
    if (!holds) throw Refusal(std::string(brokenRule));
}

}  // namespace gameserver
