#pragma once
#include <functional>
#include <string>

namespace Diza {

/// Schedules events on the game clock. A duration is in seconds from the start time, which is a Unix time or 0 for now.
/// A callback outlives its screen unless it is guarded: ScheduleEvent(2, Guard(this, [this] { … })).
class ITaskScheduler {
public:
    using Callback = std::function<void()>;
    /// Gets the task id.
    using TaskCallback = std::function<void(const std::string& taskID)>;

    virtual ~ITaskScheduler() = default;

    virtual void ScheduleEvent(float duration, Callback callback, double startTime = 0, std::string uniqueID = {}) = 0;
    /// Does nothing when an event with this unique id is scheduled already.
    virtual void ScheduleUniqueEvent(float duration, Callback callback, double startTime = 0,
                                     std::string uniqueID = {}) = 0;
    virtual void ScheduleEvent(float duration, TaskCallback callback, std::string taskID, double startTime = 0,
                               std::string uniqueID = {}) = 0;

    /// First fires one period from now.
    virtual void ScheduleRecurringEvent(float frequency, Callback callback, std::string uniqueID = {}) = 0;
    virtual void ScheduleRecurringEvent(float frequency, TaskCallback callback, std::string taskID,
                                        std::string uniqueID = {}) = 0;

    /// Removes every event with this unique id.
    virtual void UnScheduleEvent(const std::string& uniqueID) = 0;
    /// This looks for a task id, not for a unique id.
    virtual bool IsScheduledWithId(const std::string& taskId) const = 0;
    virtual void Clear() = 0;
};

}  // namespace Diza
