#include "features/events/eventScreenParts.h"
#include "base/numbers.h"
#include "foundation/time/DizaTime.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

int RoundedSecondsUntil(int moment) { return RoundHalfEven(moment - DizaTime::UtcNowUnixFractionalSeconds()); }

void StartResetCountdown(TimerWidget& timer, int resetsAt, int endsAt, std::string_view resetKey, Callback onFinish) {
    timer.StartDelayedTimer([resetsAt] { return RoundedSecondsUntil(resetsAt); }, false, std::move(onFinish),
                            Localized(resetsAt < endsAt ? resetKey : "leaderboards_endsin") + " ");
}

}  // namespace Diza
