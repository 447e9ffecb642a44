#pragma once
#include "base/Event.h"
#include "engine/scene/Component.h"

namespace Diza {

class ICrashlyticsService;

/// Unloads unused assets when the device runs low on memory.
class LowMemoryManager final : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override { _lowMemory.End(); }

private:
    engine::Service<ICrashlyticsService> _crashlytics{this};
    Subscription _lowMemory;
};

/// The settings of the frame-time profiler, which is only part of some builds.
class MetricsProfiler final : public engine::Component {
public:
    FIELDS(_logFrequency, _logsPerMinute, _maxFrameTime, _minFrameTime, _medianLogTime)

private:
    float _logFrequency = 0;
    int _logsPerMinute = 1;
    float _maxFrameTime = -1;
    float _minFrameTime = -1;
    float _medianLogTime = 0;
};

}  // namespace Diza
