#pragma once
#include "base/DateTime.h"

namespace engine {

/// All the time that the game knows. Seconds, unless said otherwise.
class IClock {
public:
    virtual ~IClock() = default;

    /// Game time: scaled, and at most 1/3 s more a frame.
    virtual double Time() const = 0;
    virtual double DeltaTime() const = 0;
    /// Fixed at the start of the frame; has the same zero as RealTime. Both count pauses.
    virtual double UnscaledTime() const = 0;
    virtual double UnscaledDeltaTime() const = 0;
    /// Runs on within the frame: for stopwatches and time budgets.
    virtual double RealTime() const = 0;
    double FixedTime() const { return Time(); }

    virtual double TimeScale() const = 0;
    virtual void SetTimeScale(double scale) = 0;

    /// 0 until the first frame, also while the first scene is made.
    virtual int FrameCount() const = 0;

    /// The device's date: 100 ns since the year 1.
    virtual int64_t UtcTicks() const = 0;
    virtual TimeSpan LocalOffset() const = 0;
};

}  // namespace engine
