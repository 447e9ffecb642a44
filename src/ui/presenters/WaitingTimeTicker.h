#pragma once
#include "meta/presenters/observers.h"
#include "ui/kit/Held.h"

namespace Diza {

class ITaskScheduler;
class IWaitingTimePresenter;

/// The one-second tick behind every countdown. It runs only while an observer is registered.
class WaitingTimeTicker final : public base::Object {
public:
    static constexpr const char* WaitingTimerID = "waiting_times";

    explicit WaitingTimeTicker(ITaskScheduler& taskScheduler) : _taskScheduler(taskScheduler) {}

    /// Keeps the presenter, which may be null, alive as long as the observer is registered.
    void Register(IWaitingTimeObserver& observer, Ptr<IWaitingTimePresenter> presenter = {});
    void Unregister(IWaitingTimeObserver& observer);
    void Clear();

    void OnTimerUpdate();

private:
    struct Waiter {
        Held<IWaitingTimeObserver> observer;  // null after it has unregistered
        Ptr<IWaitingTimePresenter> presenter;
    };

    void DropEnded();

    ITaskScheduler& _taskScheduler;
    std::vector<Ptr<Waiter>> _waiters;
};

}  // namespace Diza
