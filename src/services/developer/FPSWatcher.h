#pragma once
#include "base/Event.h"
#include "engine/scene/Component.h"
#include "frame/tracking/IParameterProvider.h"

namespace Diza {

/// The frame rates during a period of play. Rates that aren't known yet are -1.
class FPSRecord {
public:
    static constexpr float SEGMENT_TIME_IN_SEC = 10;

    /// `tick` is the time between two measurements, in seconds.
    explicit FPSRecord(float tick) : timePerTick(tick) { BeginSegment(); }

    void Evaluate(float rate);

    float maxFps = -1;
    float minFps = -1;
    float lowFps = -1;  // the lowest average of a complete segment
    float avgFps = 0;

private:
    void BeginSegment();

    float timePerTick;
    int fpsEvaluated = 0;
    float currentSegmentFpsEvaluated = 0;
    float currentSegmentAvgFps = 0;
    float currentSegmentTicksLeft = 0;
};

/// Measures the frame rate for the statistics of battles. It also adds it to every analytics event.
class FPSWatcher final : public engine::Component, public IParameterProvider {
public:
    /// Raised after each measurement.
    Event<float> OnFPSChanged;

    void StartRecording();
    /// Returns null if nothing was ever recorded.
    Ptr<FPSRecord> StopRecording();

    /// Adds the average frame rate since the last event.
    void AddParametersTo(TrackingData& data) override;

    void OnStarted() override;
    void OnFrame() override;

    FIELDS(updateInterval)

private:
    float updateInterval = 0.5f;  // time between two measurements, in seconds

    // Since the last measurement
    float accum = 0;
    int64_t frames = 0;
    float timeleft = 0;

    int64_t totalFrames = 0;
    int64_t funnelFrames = 0;  // value of totalFrames at the last event
    double funnelTime = 0;     // game time of the last event

    Ptr<FPSRecord> _runningRecord;
    bool _recording = false;
};

/// Marks the place where builds for developers can show the frame rate.
class FPSDisplay final : public engine::Component {};

}  // namespace Diza
