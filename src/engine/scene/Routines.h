#pragma once
#include "engine/IClock.h"
#include "engine/scene/Routine.h"

namespace engine {

class Component;

/// The latest game time that counts as due now. Sums of frame times may fall just short of round numbers, so there is a
/// small margin.
inline double LatestDue(const IClock& clock) { return clock.Time() + 1e-6; }

/// One started routine, with the nested routines that it is running and the condition that it waits for.
struct RoutineRun : std::enable_shared_from_this<RoutineRun> {
    enum class Wait : uint8_t { Frame, Time, EndOfFrame, Condition, Operation, Routine };
    struct Level {
        Ptr<IRoutine> routine;
        bool hasWaited = false;
    };

    Wait wait = Wait::Frame;
    bool isStepping = false;
    bool isStopped = false;
    bool isEnded = false;
    int frame = 0;     // the frame of its last step; for EndOfFrame, the first frame at whose end it may continue
    double until = 0;  // game time
    YieldObject* asked = nullptr;
    Ptr<YieldObject> object;  // keeps the yielded object alive

    std::vector<Level> levels;                         // innermost last
    std::vector<std::shared_ptr<RoutineRun>> waiting;  // other routines that wait for the end of this one

    Component* host = nullptr;
    RoutineRun* next = nullptr;  // the next run of the same host
    RoutineRun* previous = nullptr;
};

/// Steps all started routines, oldest first.
class Routines {
public:
    explicit Routines(const IClock& clock) : _clock(clock) {}
    ~Routines();

    RoutineHandle Start(Component& host, Ptr<IRoutine> routine);
    void Stop(const std::shared_ptr<RoutineRun>& run);
    /// Stops every run of this routine on this host.
    void Stop(Component& host, const Ptr<IRoutine>& routine);
    void StopAll(Component& host);

    void RunDue();
    void RunEndOfFrame();
    void Sweep();

private:
    void Step(const std::shared_ptr<RoutineRun>& run);
    void Await(const std::shared_ptr<RoutineRun>& run, const Yield& yield);
    bool IsDue(RoutineRun& run);
    void End(RoutineRun& run);
    void LeaveHost(RoutineRun& run);

    const IClock& _clock;
    std::vector<std::shared_ptr<RoutineRun>> _runs;  // oldest first
    bool _hasEnded = false;
    bool _someAwaitEndOfFrame = false;
    bool _isEndOfFrame = false;
};

}  // namespace engine
