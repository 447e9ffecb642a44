#pragma once
#include "base/Event.h"
#include "engine/scene/Component.h"
#include "services/tracking/IParameterProvider.h"

namespace Diza {

/// The frame rates of one stretch of play. A rate that is not yet known is -1.
class FPSRecord {
public:
    static constexpr float SEGMENT_TIME_IN_SEC = 10;

    /// The seconds between two readings.
    explicit FPSRecord(float tick) : timePerTick(tick) { BeginSegment(); }

    void Evaluate(float rate);

    float maxFps = -1;
    float minFps = -1;
    float lowFps = -1;  // the lowest mean of a whole segment
    float avgFps = 0;

private:
    void BeginSegment();

    float timePerTick;
    int fpsEvaluated = 0;
    float currentSegmentFpsEvaluated = 0;
    float currentSegmentAvgFps = 0;
    float currentSegmentTicksLeft = 0;
};

/// Measures the frame rate: for the statistics of a battle, and as a parameter of every analytics event.
class FPSWatcher final : public engine::Component, public IParameterProvider {
public:
    /// Raised with each reading.
    Event<float> OnFPSChanged;

    void StartRecording();
    /// None when nothing was ever recorded.
    Ptr<FPSRecord> StopRecording();

    /// The average rate since the last event.
    void AddParametersTo(TrackingData& data) override;

    void OnStarted() override;
    void OnFrame() override;

    FIELDS(updateInterval)

private:
    float updateInterval = 0.5f;  // seconds between readings

    // Since the last reading
    float accum = 0;
    int64_t frames = 0;
    float timeleft = 0;

    int64_t totalFrames = 0;
    int64_t funnelFrames = 0;  // totalFrames at the last event
    double funnelTime = 0;     // game time of the last event

    Ptr<FPSRecord> _runningRecord;
    bool _recording = false;
};

/// Marks the place where a build for developers may show the frame rate.
class FPSDisplay final : public engine::Component {};

}  // namespace Diza
