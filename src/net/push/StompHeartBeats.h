#pragma once
#include "base/Event.h"
#include "engine/scene/Routine.h"

namespace Diza {

class ICoroutineService;

/// Watches one direction of a connection, and tells when a heart-beat is due and when it is long overdue.
class StompHeartBeats final : public Object {
public:
    /// Returns the two numbers of a header "heart-beat", or zeros when it has fewer. A part that isn't a number is an
    /// error.
    static std::pair<int64_t, int64_t> ParseHeartBeats(std::string_view headerValue);

    /// The interval is the larger of the two numbers.
    void Initialize(ICoroutineService& routineService, int64_t outgoing, int64_t incoming);
    /// Restarts the interval.
    void Acknowledge();
    /// Also removes all listeners.
    void Stop();

    bool Enabled() const { return _isEnabled; }
    int64_t IntervalInMilliseconds() const { return _interval; }

    int ConnectionLostTimeoutMargin = 5000;  // milliseconds past the interval
    Event<> OnHeartBeat;
    Event<> OnTimeOut;

private:
    engine::Routine Watch();
    double MillisecondsWaited() const;

    Ref<ICoroutineService> _routines;
    engine::RoutineHandle _watching;
    bool _isEnabled = false;
    int64_t _interval = 0;
    double _acknowledgedAt = 0;  // real time
};

}  // namespace Diza
