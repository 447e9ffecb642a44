#pragma once
#include "base/GameError.h"

/// The message of the error that this ends in, or "none".
template <class F>
std::string ErrorOf(F action) {
    try {
        action();
        return "none";
    } catch (const base::GameError& error) {
        return error.Message();
    }
}
