#pragma once
#include "base/Guard.h"
#include "base/Ptr.h"
#include "foundation/NoAllocationTable.h"
#include "foundation/time/ITaskScheduler.h"

namespace Diza {

/// A job that takes real time.
class IUpgradeQueueItem {
public:
    virtual ~IUpgradeQueueItem() = default;
    /// When the job is done, in Unix seconds.
    virtual int GetAvailableAt() const = 0;
};

/// Running jobs by id, each with a timer. The queue reports a job whose time has come; removing it is up to the owner.
template <class T>
class UpgradeQueue final : public base::Object {
public:
    using Table = NoAllocationTable<std::string, Ptr<T>>;

    UpgradeQueue(std::string id, ITaskScheduler& taskScheduler) : _id(std::move(id)), _taskScheduler(taskScheduler) {}
    UpgradeQueue(const UpgradeQueue&) = delete;

    /// Gets the job's id.
    std::function<void(const std::string&)> OnQueuedItemCompleted;

    /// The job's time is read once, here. An id that is already queued is an error.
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
    /// Ends the job's timer; the job stays queued.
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
    /// An unknown id is an error.
    Ptr<T> GetItem(const std::string& id) const { return _queuedItems.Item(id); }
    /// In the order in which they were added.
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
