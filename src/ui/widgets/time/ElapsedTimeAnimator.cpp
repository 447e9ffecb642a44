#include "ui/widgets/time/ElapsedTimeAnimator.h"
#include "base/Guard.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

ElapsedTimeAnimator::ElapsedTimeAnimator(int elapsedTimeInSeconds,
                                         std::function<void(const std::string&)> onTimeChangedCallback,
                                         ICallbackAfterTimeController& callbackManager)
    : _callbackManager(callbackManager), _onTimeChangedCallback(std::move(onTimeChangedCallback)) {
    Update(elapsedTimeInSeconds);
    Report();
}

void ElapsedTimeAnimator::Update(int elapsedTimeInSeconds) { _since = DizaTime::UtcNowUnix() - elapsedTimeInSeconds; }

void ElapsedTimeAnimator::Report() {
    if (_stopped) return;
    const int elapsed = DizaTime::UtcNowUnix() - _since;
    _onTimeChangedCallback(StringUtils::TransformSecondsIntoTimeString2(elapsed));
    _callbackManager.InvokeAfterTime(Guard(this, [this] { Report(); }),
                                     elapsed < DAY_IN_SECONDS ? MINUTE_IN_SECONDS : HOUR_IN_SECONDS);
}

}  // namespace Diza
