#pragma once
#include "base/Event.h"
#include "frame/Callback.h"
#include <string_view>

namespace Diza {

class TimerWidget;

/// Returns the seconds from now until a Unix time, rounded to the nearest second. Negative when the time has passed.
int RoundedSecondsUntil(int moment);

/// Counts down to a daily reset. The caption is the text of `resetKey`, or "Ends in" when the event ends first.
void StartResetCountdown(TimerWidget& timer, int resetsAt, int endsAt, std::string_view resetKey, Callback onFinish);

/// Raises `to` whenever `from` is raised, as long as the subscription is kept. Views use this for the events of their
/// parts.
template <class... Args>
[[nodiscard]] Subscription Forward(Event<Args...>& from, Event<Args...>& to) {
    return from.Listen([&to](Args... args) { to.Raise(args...); });
}

}  // namespace Diza
