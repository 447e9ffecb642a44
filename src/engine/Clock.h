#pragma once
#include "engine/IClock.h"
#include <chrono>

namespace engine {

/// The clock of a Player. It follows real time. In a stepped run it advances only by the steps, and each call of
/// RealTime adds 0.1 ms, so that a loop that works until its time budget is used up still ends.
class Clock final : public IClock {
public:
    explicit Clock(bool isStepped);

    /// `seconds` is the frame's length in a stepped run, and is ignored otherwise.
    void BeginFrame(double seconds);
    /// Lets time pass without a frame, while the game is paused.
    void Pass(double seconds);
    /// Sets the device's date in a stepped run; the date advances from there.
    void SetUtcTicks(int64_t ticks);
    void SetLocalOffset(TimeSpan offset) { _localOffset = offset; }

    double Time() const override { return _time; }
    double DeltaTime() const override { return _deltaTime; }
    double UnscaledTime() const override { return _unscaledTime; }
    double UnscaledDeltaTime() const override { return _unscaledDeltaTime; }
    double RealTime() const override;
    double TimeScale() const override { return _timeScale; }
    void SetTimeScale(double scale) override;
    int FrameCount() const override { return _frameCount; }
    int64_t UtcTicks() const override;
    TimeSpan LocalOffset() const override;

private:
    const bool _isStepped;
    const std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
    int64_t _startTicks;  // the device's date at time 0 of a stepped run
    TimeSpan _localOffset;

    double _time = 0;
    double _deltaTime = 0;
    double _unscaledTime = 0;
    double _unscaledDeltaTime = 0;
    double _timeScale = 1;
    int _frameCount = 0;
    mutable double _lastReading = 0;  // the last RealTime of a stepped run
};

}  // namespace engine
