#include "ui/presenters/time/WaitingTimePresenter.h"
#include "base/numbers.h"

namespace Diza {

int WaitingTimePresenter::SecondsUntil(int endTime, double unixTime) {
    return std::max(0, Truncate(endTime - std::floor(unixTime)));
}

float WaitingTimePresenter::ProgressBetween(int startTime, int endTime, double unixTime) {
    if (startTime == endTime) return unixTime >= endTime ? 1 : 0;
    return static_cast<float>(Clamp01((unixTime - startTime) / (static_cast<double>(endTime) - startTime)));
}

}  // namespace Diza
