#include "engine/Clock.h"
#include "base/numbers.h"

namespace engine {
namespace {

constexpr double LongestFrame = 1.0 / 3;  // in seconds of game time
constexpr double ReadingTakes = 0.0001;   // seconds that each call of RealTime adds in a stepped run

}  // namespace

Clock::Clock(bool isStepped) : _isStepped(isStepped), _startTicks(isStepped ? DateTime(2024, 5, 15, 12).Ticks() : 0) {}

void Clock::Pass(double seconds) {
    const double now = _isStepped ? _unscaledTime + std::max(0.0, seconds) : RealTime();
    _unscaledDeltaTime = now - _unscaledTime;
    _unscaledTime = now;
}

void Clock::BeginFrame(double seconds) {
    Pass(seconds);
    ++_frameCount;
    _deltaTime = std::min(_unscaledDeltaTime * _timeScale, LongestFrame);
    _time += _deltaTime;
}

double Clock::RealTime() const {
    if (!_isStepped) return std::chrono::duration<double>(std::chrono::steady_clock::now() - _start).count();
    return _lastReading = std::max(_lastReading, _unscaledTime) + ReadingTakes;
}

void Clock::SetTimeScale(double scale) { _timeScale = Clamp(scale, 0.0, 1000.0); }

int64_t Clock::UtcTicks() const {
    if (!_isStepped) return DateTime::DeviceUtc().Ticks();
    return _startTicks + Truncate<int64_t>(std::max(_lastReading, _unscaledTime) * TimeSpan::TicksPerSecond);
}

void Clock::SetUtcTicks(int64_t ticks) { _startTicks += ticks - UtcTicks(); }

TimeSpan Clock::LocalOffset() const {
    if (_isStepped) return _localOffset;
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return TimeSpan::FromTicks(local.tm_gmtoff * TimeSpan::TicksPerSecond);
}

}  // namespace engine
