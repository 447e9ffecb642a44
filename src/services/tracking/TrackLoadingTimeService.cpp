#include "services/tracking/TrackLoadingTimeService.h"

#include "base/numbers.h"
#include "foundation/logging/DebugLog.h"
#include "frame/tracking/TrackingService.h"

namespace Diza {

bool TrackLoadingTimeService::StartTrackingFor(TrackingLoadingTarget target, bool unique) {
    if (unique && HasAlreadyBeenTracked(target)) {
        DebugLog::Warning(
            "TrackLoadingTimeService::Execute: {0} has already been tracked before! Skip tracking due to unique flag.",
            target);
        return false;
    }
    if (IsTrackingInProgressFor(target)) {
        DebugLog::Warning("TrackLoadingTimeService::StartTrackingFor: Measurement for {0} already in progress! Please "
                          "stop measurement before starting.",
                          target);
        return false;
    }
    _times.Set(target, {_clock.RealTime(), std::nullopt});
    return true;
}

bool TrackLoadingTimeService::StopTrackingFor(TrackingLoadingTarget target, bool) {
    if (!IsTrackingInProgressFor(target)) {
        DebugLog::Warning("TrackLoadingTimeService::StopTrackingFor: Measurement not in progress! Please start "
                          "tracking for {0} first!",
                          target);
        return false;
    }
    _times.At(target).stop = _clock.RealTime();
    const int time = Elapsed(target);
    if (time == 0) return false;
    TrackingService::Track("load-time", {{"target", NameOf(target)}, {"time", time}});
    return true;
}

bool TrackLoadingTimeService::IsTrackingInProgressFor(TrackingLoadingTarget target) const {
    return DoesContainTarget(target) && !_times.At(target).stop;
}

bool TrackLoadingTimeService::HasAlreadyBeenTracked(TrackingLoadingTarget target) const {
    return DoesContainTarget(target) && _times.At(target).stop && Elapsed(target) > 0;
}

int TrackLoadingTimeService::GetLoadTimeFor(TrackingLoadingTarget target) const {
    if (!DoesContainTarget(target)) {
        DebugLog::Warning("TrackLoadingTimeService::GetLoadTimeFor: Measurement not yet started for {0}", target);
        return 0;
    }
    if (IsTrackingInProgressFor(target))
        DebugLog::Warning("TrackLoadingTimeService::GetLoadTimeFor: Measurement still in progress! Please stop "
                          "tracking for {0} first!",
                          target);
    return Elapsed(target);
}

int TrackLoadingTimeService::Elapsed(TrackingLoadingTarget target) const {
    const auto& [start, stop] = _times.At(target);
    return Truncate(((stop ? *stop : _clock.RealTime()) - start) * 1000);
}

}  // namespace Diza
