#pragma once
#include "base/DateTime.h"

namespace engine {

/// The game's only source of time. Values are seconds unless said otherwise.
class IClock {
public:
    virtual ~IClock() = default;

    /// Game time. It follows the time scale, and a single frame adds at most 1/3 s.
    virtual double Time() const = 0;
    virtual double DeltaTime() const = 0;
    /// RealTime as it was at the start of the frame. It also advances while the game is paused.
    virtual double UnscaledTime() const = 0;
    virtual double UnscaledDeltaTime() const = 0;
    /// Real time, which also advances within a frame. It is for stopwatches and time budgets.
    virtual double RealTime() const = 0;
    double FixedTime() const { return Time(); }

    virtual double TimeScale() const = 0;
    virtual void SetTimeScale(double scale) = 0;

    /// 0 until the first frame, also while the first scene is being made.
    virtual int FrameCount() const = 0;

    /// The device's date, in units of 100 ns since the year 1.
    virtual int64_t UtcTicks() const = 0;
    virtual TimeSpan LocalOffset() const = 0;
};

}  // namespace engine
