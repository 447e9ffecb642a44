#pragma once
#include "base/Object.h"
#include "base/OrderedMap.h"
#include "engine/IClock.h"
#include "services/tracking/ITrackLoadingTimeService.h"

namespace Diza {

/// Stores the last measurement of each target.
class TrackLoadingTimeModel final : public Object {
public:
    struct Stopwatch {
        double start = 0;            // in seconds of real time
        std::optional<double> stop;  // empty while the measurement is running
    };

    OrderedMap<TrackingLoadingTarget, Stopwatch> LoadingTimesDictionary;
};

class TrackLoadingTimeService final : public Object, public ITrackLoadingTimeService {
public:
    TrackLoadingTimeService(TrackLoadingTimeModel& model, engine::IClock& clock)
        : _times(model.LoadingTimesDictionary), _clock(clock) {}

    bool StartTrackingFor(TrackingLoadingTarget target, bool unique = false) override;
    bool StopTrackingFor(TrackingLoadingTarget target, bool unique = false) override;

    bool DoesContainTarget(TrackingLoadingTarget target) const { return _times.Has(target); }
    bool IsTrackingInProgressFor(TrackingLoadingTarget target) const;
    bool HasAlreadyBeenTracked(TrackingLoadingTarget target) const;
    /// Returns the time in milliseconds.
    int GetLoadTimeFor(TrackingLoadingTarget target) const;

private:
    int Elapsed(TrackingLoadingTarget target) const;

    OrderedMap<TrackingLoadingTarget, TrackLoadingTimeModel::Stopwatch>& _times;
    engine::IClock& _clock;
};

}  // namespace Diza
