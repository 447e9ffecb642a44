/*
 * Carries started routines from frame to frame. Start takes the first step at once; later steps
 * come from RunDue, RunEndOfFrame or the end of another run. Step advances the innermost level and
 * Await records what must happen before the next step. Ended and stopped runs are only flagged and
 * unlinked from their host, and stay in _runs until Sweep. The loops rely on that: they go by
 * index, because a step may start runs and grow the list, so Sweep must not be called from within
 * a step.
 */
#include "engine/scene/Routines.h"
#include "engine/Errors.h"
#include "engine/scene/Component.h"

namespace engine {
namespace {

/// Frees the innermost routine first, since it may use objects of the outer ones.
void Free(std::vector<RoutineRun::Level> levels) {
    while (!levels.empty()) levels.pop_back();
}

}  // namespace

// Stop unlinks each live run from its host, so those hosts must still exist here.
Routines::~Routines() {
    for (size_t i = 0; i < _runs.size(); ++i) Stop(_runs[i]);
}

RoutineHandle Routines::Start(Component& host, Ptr<IRoutine> routine) {
    const auto run = std::make_shared<RoutineRun>();
    run->levels.push_back({std::move(routine)});
    run->host = &host;
    run->next = host._routines;
    if (run->next) run->next->previous = run.get();
    host._routines = run.get();
    _runs.push_back(run);
    // The first step runs before the caller gets the handle, so the routine may already have ended
    // by then.
    Step(run);
    return RoutineHandle(run);
}

// Unlinks the run from its host's list. A run without a previous one is the head, unless it has
// been unlinked before, hence the comparison.
void Routines::LeaveHost(RoutineRun& run) {
    if (run.next) run.next->previous = run.previous;
    if (run.previous)
        run.previous->next = run.next;
    else if (run.host->_routines == &run)
        run.host->_routines = run.next;
    run.next = run.previous = nullptr;
}

void Routines::Stop(const std::shared_ptr<RoutineRun>& run) {
    if (run->isStopped || run->isEnded) return;
    // The argument may refer to an element of _runs, which moves if a destructor run by Free
    // starts another routine.
    const auto keep = run;
    keep->isStopped = true;
    _hasEnded = true;
    LeaveHost(*keep);
    keep->waiting.clear();  // routines that wait for a stopped one never continue
    if (!keep->isStepping)  // otherwise it is freed after the current step
        Free(std::exchange(keep->levels, {}));
}

void Routines::Stop(Component& host, const Ptr<IRoutine>& routine) {
    // Only the outermost routine is compared, so a routine that is nested in another run is not
    // stopped by this.
    for (size_t i = 0; i < _runs.size(); ++i)
        if (_runs[i]->host == &host && !_runs[i]->levels.empty() && _runs[i]->levels.front().routine == routine)
            Stop(_runs[i]);
}

// The loop ends because Stop unlinks the head each time. A flagged run left in the list would make
// it spin forever, so flagging and unlinking must stay together.
void Routines::StopAll(Component& host) {
    while (RoutineRun* run = host._routines) Stop(run->shared_from_this());
}

void Routines::RunDue() {
    // The count is fixed first: runs started during the pass have had their step in Start. The
    // shared_ptr is copied because _runs may reallocate during the step.
    for (size_t i = 0, count = _runs.size(); i < count; ++i)
        if (IsDue(*_runs[i])) Step(std::shared_ptr(_runs[i]));
}

void Routines::RunEndOfFrame() {
    if (!_someAwaitEndOfFrame) return;
    // Cleared before the steps, so that a routine that yields EndOfFrame again can set it for the
    // next frame.
    _someAwaitEndOfFrame = false;
    _isEndOfFrame = true;
    const int frame = _clock.FrameCount();
    for (size_t i = 0, count = _runs.size(); i < count; ++i)
        if (_runs[i]->wait == RoutineRun::Wait::EndOfFrame && !_runs[i]->isStopped && !_runs[i]->isEnded) {
            if (_runs[i]->frame <= frame)
                Step(std::shared_ptr(_runs[i]));
            else
                _someAwaitEndOfFrame = true;
        }
    _isEndOfFrame = false;
}

void Routines::Sweep() {
    if (!_hasEnded) return;
    _hasEnded = false;
    std::erase_if(_runs, [](const auto& run) { return run->isEnded || run->isStopped; });
}

bool Routines::IsDue(RoutineRun& run) {
    // A run that has had its step in this frame is not due again until the next one, even after a
    // wait of 0 seconds.
    if (run.frame >= _clock.FrameCount() || run.isStopped || run.isEnded) return false;
    switch (run.wait) {
    case RoutineRun::Wait::Frame:
        return true;
    case RoutineRun::Wait::Time:
        return LatestDue(_clock) >= run.until;
    case RoutineRun::Wait::Condition:
    case RoutineRun::Wait::Operation: {
        const Ptr<YieldObject> keep = run.object;  // evaluating the condition may stop the routine
        bool isDue = false;
        const bool isAnswered = Errors::Try(run.host, [&] {
            isDue = run.wait == RoutineRun::Wait::Condition ? !static_cast<KeepWaiting&>(*run.asked).Waits()
                                                            : static_cast<AsyncOperation&>(*run.asked).IsDone();
        });
        // A condition that fails ends its run, or it would be asked again in every frame.
        if (!isAnswered && !run.isStopped) End(run);
        return isDue && !run.isStopped;
    }
    default:
        return false;
    }
}

void Routines::Step(const std::shared_ptr<RoutineRun>& run) {
    run->isStepping = true;
    run->frame = _clock.FrameCount();
    run->object = nullptr;
    while (!run->isStopped && !run->levels.empty()) {
        IRoutine& routine = *run->levels.back().routine;
        bool waits = false;
        // If Advance throws, `waits` stays false: the failed routine is removed like a finished
        // one, and the outer one continues.
        Errors::Try(run->host, [&] { waits = routine.Advance(); });
        if (run->isStopped) break;
        if (waits) {
            const Yield& yield = routine.Current();
            if (const auto* inner = yield.Find<Ptr<IRoutine>>(); inner && *inner) {
                run->levels.push_back({*inner});
                continue;
            }
            Await(run, yield);
            break;
        }
        // Moved out first, so that the routine is destroyed when the levels no longer contain it.
        const RoutineRun::Level ended = std::move(run->levels.back());
        run->levels.pop_back();
        if (!ended.hasWaited && !run->levels.empty()) {  // a nested routine that never waited still takes one frame
            Await(run, NextFrame{});
            break;
        }
    }
    run->isStepping = false;
    // A Stop during the step left the levels alone, since a running coroutine must not be
    // destroyed. They are freed here.
    if (run->isStopped)
        Free(std::exchange(run->levels, {}));
    else if (run->levels.empty())
        End(*run);
}

void Routines::Await(const std::shared_ptr<RoutineRun>& run, const Yield& yield) {
    for (auto& level : run->levels) level.hasWaited = true;
    // The default also covers a null routine, a null object and a plain YieldObject.
    run->wait = RoutineRun::Wait::Frame;
    if (const auto* time = yield.Find<Seconds>()) {
        run->wait = RoutineRun::Wait::Time;
        run->until = _clock.Time() + time->seconds;
    } else if (yield.Find<EndOfFrame>()) {
        run->wait = RoutineRun::Wait::EndOfFrame;
        // During the end-of-frame pass this adds 1: a yield in the pass of frame 10 continues at
        // the end of frame 11, not in the same pass.
        run->frame = _clock.FrameCount() + _isEndOfFrame;
        _someAwaitEndOfFrame = true;
    } else if (const auto* handle = yield.Find<RoutineHandle>()) {
        RoutineRun* other = handle->Run().get();
        if (!other || other->isEnded) return;
        run->wait = RoutineRun::Wait::Routine;  // if the other routine was stopped, this one never continues
        if (!other->isStopped) other->waiting.push_back(run);
    } else if (const auto* object = yield.Find<Ptr<YieldObject>>()) {
        run->object = *object;
        if ((run->asked = dynamic_cast<KeepWaiting*>(object->Get())))
            run->wait = RoutineRun::Wait::Condition;
        else if ((run->asked = dynamic_cast<AsyncOperation*>(object->Get())))
            run->wait = RoutineRun::Wait::Operation;
    }
}

void Routines::End(RoutineRun& run) {
    run.isEnded = true;
    _hasEnded = true;
    LeaveHost(run);
    Free(std::exchange(run.levels, {}));
    // The list is taken out first, since the steps below run routine code that may reach this run
    // again.
    for (const auto& other : std::exchange(run.waiting, {})) {
        if (other->isStopped) continue;
        if (other->frame == _clock.FrameCount() && !_isEndOfFrame)
            other->wait = RoutineRun::Wait::Frame;  // it has already had a step in this frame
        else
            Step(other);
    }
}

}  // namespace engine
