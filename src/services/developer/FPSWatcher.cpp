#include "services/developer/FPSWatcher.h"

#include "engine/Player.h"
#include "frame/tracking/TrackingService.h"

namespace Diza {

void FPSRecord::BeginSegment() {
    currentSegmentFpsEvaluated = 0;
    currentSegmentAvgFps = 0;
    currentSegmentTicksLeft = std::trunc(SEGMENT_TIME_IN_SEC / timePerTick);
}

void FPSRecord::Evaluate(float rate) {
    if (maxFps < 0 || maxFps < rate) maxFps = rate;
    if (minFps < 0 || minFps > rate) minFps = rate;
    avgFps += (rate - avgFps) / static_cast<float>(++fpsEvaluated);
    currentSegmentAvgFps += (rate - currentSegmentAvgFps) / ++currentSegmentFpsEvaluated;

    if (--currentSegmentTicksLeft > 0) return;
    if (lowFps < 0 || lowFps > currentSegmentAvgFps) lowFps = currentSegmentAvgFps;
    BeginSegment();
}

void FPSWatcher::StartRecording() {
    _runningRecord = Make<FPSRecord>(updateInterval);
    _recording = true;
}

Ptr<FPSRecord> FPSWatcher::StopRecording() {
    _recording = false;
    return _runningRecord;
}

void FPSWatcher::OnStarted() {
    timeleft = updateInterval;
    funnelTime = engine::Player::Clock().FixedTime();  // earlier frames weren't counted
    TrackingService::AddParameterProvider(*this);
}

void FPSWatcher::OnFrame() {
    const engine::IClock& clock = engine::Player::Clock();
    ++totalFrames;
    if (clock.DeltaTime() <= 0) return;  // the game is paused

    timeleft -= static_cast<float>(clock.DeltaTime());
    accum += static_cast<float>(clock.TimeScale() / clock.DeltaTime());
    ++frames;
    if (timeleft > 0) return;

    const float rate = accum / static_cast<float>(frames);
    timeleft = updateInterval;
    accum = 0;
    frames = 0;
    OnFPSChanged.Raise(rate);
    if (_recording) _runningRecord->Evaluate(rate);
}

void FPSWatcher::AddParametersTo(TrackingData& data) {
    const double now = engine::Player::Clock().FixedTime();
    const auto rate = static_cast<float>(static_cast<double>(totalFrames - funnelFrames) / (now - funnelTime));
    if (!std::isfinite(rate)) return;
    data.Set("fpsavg", rate);
    funnelTime = now;
    funnelFrames = totalFrames;
}

}  // namespace Diza
