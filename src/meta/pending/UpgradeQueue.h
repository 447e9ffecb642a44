#pragma once
#include "base/Guard.h"
#include "base/Ptr.h"
#include "foundation/NoAllocationTable.h"
#include "foundation/time/ITaskScheduler.h"

namespace Diza {

/// A job that takes a certain time.
class IUpgradeQueueItem {
public:
    virtual ~IUpgradeQueueItem() = default;
    /// Returns the time when the job is done, in Unix seconds.
    virtual int GetAvailableAt() const = 0;
};

/// Stores running jobs by id, each with a timer. The queue reports a job when its time is over. Its owner must then
/// remove it.
template <class T>
class UpgradeQueue final : public base::Object {
public:
    using Table = NoAllocationTable<std::string, Ptr<T>>;

    UpgradeQueue(std::string id, ITaskScheduler& taskScheduler) : _id(std::move(id)), _taskScheduler(taskScheduler) {}
    UpgradeQueue(const UpgradeQueue&) = delete;

    /// Called with the id of the job.
    std::function<void(const std::string&)> OnQueuedItemCompleted;

    /// Reads the job's end time only once, in this call. Throws if the id is already queued.
    void Add(const std::string& id, const Ptr<T>& queueItem) {
        const int availableAt = queueItem->GetAvailableAt();
        _queuedItems.Add(id, queueItem);
        _taskScheduler.ScheduleEvent(0, Guard(this, [this](const std::string& done) { Complete(done); }), id,
                                     availableAt, TaskId(id));
    }
    void Remove(std::string id) {
        Stop(id);
        _queuedItems.Remove(id);
    }
    /// Stops the job's timer, but keeps the job in the queue.
    void Stop(const std::string& id) { _taskScheduler.UnScheduleEvent(TaskId(id)); }
    void StopAll() {
        for (const std::string& id : _queuedItems.Keys()) Stop(id);
    }
    void Clear() {
        StopAll();
        _queuedItems.Clear();
    }
    void Destroy() { Clear(); }

    bool Contains(const std::string& id) const { return _queuedItems.ContainsKey(id); }
    bool HasItem(const std::string& id) const { return Contains(id); }
    bool HasItems() const { return Count() > 0; }
    int Count() const { return _queuedItems.Count(); }
    /// Throws for an unknown id.
    Ptr<T> GetItem(const std::string& id) const { return _queuedItems.Item(id); }
    /// Returns the jobs in the order in which they were added.
    const std::vector<Ptr<T>>& GetItems() const { return _queuedItems.Values(); }
    const Table& GetItemsWithIdentifiers() const { return _queuedItems; }

private:
    std::string TaskId(const std::string& id) const {
        return "MetaGame.Queues.UpgradeQueue.Task_UID_" + _id + "_" + id;
    }
    void Complete(std::string id) const {
        if (const auto completed = OnQueuedItemCompleted) completed(id);
    }

    std::string _id;
    ITaskScheduler& _taskScheduler;
    Table _queuedItems{true, true};
};

}  // namespace Diza
