#pragma once
#include "base/GameError.h"

namespace Diza {

/// What the action's error says, or "none".
template <class T>
std::string FaultOf(T action) {
    try {
        action();
    } catch (const base::GameError& error) {
        return error.Message();
    }
    return "none";
}

}  // namespace Diza
