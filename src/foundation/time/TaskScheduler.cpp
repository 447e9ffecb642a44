/*
 * Keeps timed events in a list and fires those that are due on the game clock. New events go
 * through Add, which pulls _nextDue forward, and Tick uses that bound to return early. Due events
 * fire from a copied list, so callbacks may add or remove events meanwhile. The pace comes from
 * the unscaled clock but due times from DizaTime, so a server correction can make events due
 * sooner or later.
 */
#include "foundation/time/TaskScheduler.h"

#include "engine/Errors.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

namespace {

DateTime StartFor(double startTime) {
    // Zero, or a time within 0.05 of the current whole Unix second, means now with its fraction.
    // At 1000.6, a start of 1000 becomes 1000.6, so a duration of 2 ends at 1002.6. A start of 990
    // stays 990; its event is overdue and fires at the next update.
    const bool isNow = std::abs(startTime) < TaskScheduler::FloatTolerance ||
                       std::abs(startTime - DizaTime::UtcNowUnix()) <= TaskScheduler::UpdateFrequency;
    return isNow ? DizaTime::UtcNow() : DizaTime::ConvertFromUnixTimestamp(startTime);
}

}  // namespace

void TaskScheduler::ScheduleEvent(float duration, Callback callback, double startTime, std::string uniqueID) {
    Add({.UniqueID = std::move(uniqueID),
         .StartTime = StartFor(startTime),
         .Callback = std::move(callback),
         .Duration = duration});
}

void TaskScheduler::ScheduleUniqueEvent(float duration, Callback callback, double startTime, std::string uniqueID) {
    // An event stays in the list while its own callback runs, so a callback that schedules its own
    // unique id again this way adds nothing.
    const bool isThere = std::any_of(_timedEvents.begin(), _timedEvents.end(),
                                     [&](const auto& event) { return event->UniqueID == uniqueID; });
    if (!isThere) ScheduleEvent(duration, std::move(callback), startTime, std::move(uniqueID));
}

void TaskScheduler::ScheduleEvent(float duration, TaskCallback callback, std::string taskID, double startTime,
                                  std::string uniqueID) {
    Add({.UniqueID = std::move(uniqueID),
         .StartTime = StartFor(startTime),
         .CallbackWithTaskID = std::move(callback),
         .Duration = duration,
         .TaskID = std::move(taskID)});
}

void TaskScheduler::ScheduleRecurringEvent(float frequency, Callback callback, std::string uniqueID) {
    Add({.UniqueID = std::move(uniqueID),
         .StartTime = DizaTime::UtcNow(),
         .Callback = std::move(callback),
         .Duration = frequency,
         .DoRepeat = true});
}

void TaskScheduler::ScheduleRecurringEvent(float frequency, TaskCallback callback, std::string taskID,
                                           std::string uniqueID) {
    Add({.UniqueID = std::move(uniqueID),
         .StartTime = DizaTime::UtcNow(),
         .CallbackWithTaskID = std::move(callback),
         .Duration = frequency,
         .DoRepeat = true,
         .TaskID = std::move(taskID)});
}

void TaskScheduler::Add(TimedEvent event) {
    // Moves only to earlier times. Removing events leaves it as it is, which may cost one needless
    // scan but never delays an event.
    _nextDue = std::min(_nextDue, event.NextExecutionTime());
    _timedEvents.push_back(Make<TimedEvent>(std::move(event)));
}

void TaskScheduler::UnScheduleEvent(const std::string& uniqueID) {
    std::erase_if(_timedEvents, [&](const auto& event) {
        const bool isMeant = event->UniqueID == uniqueID;
        event->IsObsolete |= isMeant;  // for the tick that may be running
        return isMeant;
    });
}

bool TaskScheduler::IsScheduledWithId(const std::string& taskId) const {
    return std::any_of(_timedEvents.begin(), _timedEvents.end(),
                       [&](const auto& event) { return event->TaskID == taskId; });
}

void TaskScheduler::Clear() {
    for (const auto& event : _timedEvents) event->IsObsolete = true;  // for the tick that may be running
    _timedEvents.clear();
}

// The first update comes one full interval after this call.
void TaskScheduler::Initialize() { _nextUpdate = _clock.UnscaledTime() + UpdateFrequency; }

void TaskScheduler::Tick() {
    if (_timedEvents.empty() || _clock.UnscaledTime() < _nextUpdate) return;
    _nextUpdate = _clock.UnscaledTime() + UpdateFrequency;

    const DateTime now = DizaTime::UtcNow();
    if (now < _nextDue) return;

    // A callback may change _timedEvents, which would break a loop over it; the copied pointers
    // also keep removed events alive until the loop ends.
    std::vector<Ptr<TimedEvent>> due;
    std::copy_if(_timedEvents.begin(), _timedEvents.end(), std::back_inserter(due),
                 [&](const auto& event) { return event->NextExecutionTime() <= now; });
    for (const auto& event : due) {
        // An earlier callback of this tick may have removed it.
        if (event->IsObsolete) continue;
        const bool hasFired = engine::Errors::Try(nullptr, [&] {
            if (event->CallbackWithTaskID)
                event->CallbackWithTaskID(event->TaskID);
            else
                event->Callback();
        });
        // Its start time is unchanged, so it is tried again at the next update.
        if (!hasFired) continue;
        if (event->DoRepeat)
            event->StartTime = event->NextExecutionTime();
        else
            event->IsObsolete = true;
    }
    std::erase_if(_timedEvents, [](const auto& event) { return event->IsObsolete; });
    // Needed because start times have moved and events have gone, while Add can't move the bound
    // to a later time.
    FindNextDue();
}

void TaskScheduler::FindNextDue() {
    // Stays at the maximum when no event is left, so the next Add sets the bound by itself.
    _nextDue = DateTime::Max;
    for (const auto& event : _timedEvents) _nextDue = std::min(_nextDue, event->NextExecutionTime());
}

}  // namespace Diza
