#pragma once
#include "base/GameError.h"

/// Returns the message of the error that the action throws, or "none".
template <class F>
std::string ErrorOf(F action) {
    try {
        action();
        return "none";
    } catch (const base::GameError& error) {
        return error.Message();
    }
}
