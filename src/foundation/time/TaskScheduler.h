#pragma once
#include "base/DateTime.h"
#include "base/Ptr.h"
#include "engine/IClock.h"
#include "engine/container/lifecycle.h"
#include "foundation/time/ITaskScheduler.h"
#include <vector>

namespace Diza {

/// Works at most every 0.05 s of unscaled time; due events fire in the order in which they were scheduled.
class TaskScheduler final : public Object,
                            public ITaskScheduler,
                            public engine::IInitializable,
                            public engine::ITickable {
public:
    static constexpr float UpdateFrequency = 0.05f;
    static constexpr float FloatTolerance = 0.000001f;

    struct TimedEvent {
        std::string UniqueID;
        DateTime StartTime;  // of the current period
        ITaskScheduler::Callback Callback;
        TaskCallback CallbackWithTaskID;  // called in place of the other when set
        float Duration = 0;
        bool DoRepeat = false;
        std::string TaskID;
        bool IsObsolete = false;

        DateTime NextExecutionTime() const { return StartTime.AddSeconds(Duration); }
    };

    explicit TaskScheduler(engine::IClock& clock) : _clock(clock) {}

    void ScheduleEvent(float duration, Callback callback, double startTime = 0, std::string uniqueID = {}) override;
    void ScheduleUniqueEvent(float duration, Callback callback, double startTime = 0,
                             std::string uniqueID = {}) override;
    void ScheduleEvent(float duration, TaskCallback callback, std::string taskID, double startTime = 0,
                       std::string uniqueID = {}) override;
    void ScheduleRecurringEvent(float frequency, Callback callback, std::string uniqueID = {}) override;
    void ScheduleRecurringEvent(float frequency, TaskCallback callback, std::string taskID,
                                std::string uniqueID = {}) override;
    void UnScheduleEvent(const std::string& uniqueID) override;
    bool IsScheduledWithId(const std::string& taskId) const override;
    void Clear() override;
    size_t Count() const { return _timedEvents.size(); }

    void Initialize() override;
    /// An event that fails is reported and stays due; the others fire all the same.
    void Tick() override;

private:
    void Add(TimedEvent event);
    void FindNextDue();

    engine::IClock& _clock;
    std::vector<Ptr<TimedEvent>> _timedEvents;
    DateTime _nextDue = DateTime::Max;  // nothing is due before it
    double _nextUpdate = 0;             // unscaled seconds
};

}  // namespace Diza
