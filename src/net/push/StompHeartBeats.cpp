#include "net/push/StompHeartBeats.h"
#include "base/text.h"
#include "foundation/Foundation.h"
#include "frame/routines/ICoroutineService.h"

namespace Diza {

namespace {

int64_t HeartBeatNumber(std::string_view part) {
    const std::string_view digits = Trim(part);
    int64_t number = 0;
    const auto [end, fault] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (fault != std::errc() || end != digits.data() + digits.size())
        throw GameError("a heart-beat is no number: \"" + std::string(part) + "\"");
    return number;
}

}  // namespace

std::pair<int64_t, int64_t> StompHeartBeats::ParseHeartBeats(std::string_view headerValue) {
    const std::vector<std::string> parts = Split(headerValue, ',');
    if (parts.size() < 2) return {};
    return {HeartBeatNumber(parts[0]), HeartBeatNumber(parts[1])};
}

void StompHeartBeats::Initialize(ICoroutineService& routineService, int64_t outgoing, int64_t incoming) {
    _isEnabled = true;
    _routines = routineService;
    _interval = std::max(outgoing, incoming);
    Acknowledge();
}

void StompHeartBeats::Acknowledge() {
    if (!_isEnabled || !_routines) return;
    _acknowledgedAt = Foundation::Current().RealTime();
    _routines->StopCoroutine(_watching);
    _watching = _routines->StartCoroutine(Watch());
}

void StompHeartBeats::Stop() {
    if (!_watching) return;
    OnHeartBeat.Clear();
    OnTimeOut.Clear();
    if (_routines) _routines->StopCoroutine(_watching);
    _watching = {};
}

engine::Routine StompHeartBeats::Watch() {
    const auto interval = static_cast<double>(_interval);
    do co_yield engine::NextFrame{};
    while (MillisecondsWaited() < interval);
    OnHeartBeat.Raise();
    while (MillisecondsWaited() < interval + ConnectionLostTimeoutMargin) co_yield engine::NextFrame{};
    OnTimeOut.Raise();
    Stop();
}

double StompHeartBeats::MillisecondsWaited() const {
    return (Foundation::Current().RealTime() - _acknowledgedAt) * 1000;
}

}  // namespace Diza
