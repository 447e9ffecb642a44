#pragma once
#include "meta/presenters/observers.h"
#include "ui/kit/Held.h"

namespace Diza {

class ITaskScheduler;
class IWaitingTimePresenter;
class ShopItem;

/// The one-second tick behind every countdown. It runs only while an observer is registered.
class WaitingTimeTicker final : public base::Object {
public:
    static constexpr const char* WaitingTimerID = "waiting_times";

    explicit WaitingTimeTicker(ITaskScheduler& taskScheduler) : _taskScheduler(taskScheduler) {}

    /// Keeps the presenter, which may be null, alive as long as the observer is registered.
    void Register(IWaitingTimeObserver& observer, Ptr<IWaitingTimePresenter> presenter = {});
    void Unregister(IWaitingTimeObserver& observer);
    /// Notifies the observer when the item is bought. While the observer is also registered for a waiting time, it
    /// hears of new windows of the item too.
    void Watch(const Ptr<ShopItem>& shopItem, IAvailabilityChangeObserver& observer);
    void Unwatch(IAvailabilityChangeObserver& observer);
    void Clear();

    void OnTimerUpdate();
    void OnShopItemBought(const Ptr<ShopItem>& item);

private:
    struct Waiter {
        Held<IWaitingTimeObserver> observer;  // null after it has unregistered
        Ptr<IWaitingTimePresenter> presenter;
    };
    struct Watcher {
        Held<IAvailabilityChangeObserver> observer;
        std::vector<Ptr<ShopItem>> items;
    };

    Ptr<Watcher> WatcherOf(const IWaitingTimeObserver* observer) const;
    void DropEnded();

    ITaskScheduler& _taskScheduler;
    std::vector<Ptr<Waiter>> _waiters;
    std::vector<Ptr<Watcher>> _watchers;
};

}  // namespace Diza
