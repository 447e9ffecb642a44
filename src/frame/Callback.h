#pragma once
#include <functional>

namespace Diza {

/// What runs when the player is done with a screen or popup. May be empty.
using Callback = std::function<void()>;

/// Calls a callback unless it is empty. It works on a copy, so the callback may replace or destroy the original.
template <class... Params, class... Args>
void CallIfSet(std::function<void(Params...)> callback, Args&&... args) {
    if (callback) callback(std::forward<Args>(args)...);
}

}  // namespace Diza
