#pragma once
#include "ui/Held.h"
#include "ui/presenters/observers.h"

namespace Diza {

class ITaskScheduler;
class IWaitingTimePresenter;
class ShopItem;

/// The one-second tick behind every countdown. It runs only while somebody waits.
class WaitingTimeTicker final : public base::Object {
public:
    static constexpr const char* WaitingTimerID = "waiting_times";

    explicit WaitingTimeTicker(ITaskScheduler& taskScheduler) : _taskScheduler(taskScheduler) {}

    /// The presenter, where there is one, is kept as long as the observer waits.
    void Register(IWaitingTimeObserver& observer, Ptr<IWaitingTimePresenter> presenter = {});
    void Unregister(IWaitingTimeObserver& observer);
    /// The observer hears when the item is bought and, while it also waits, when a new window of the item opens.
    void Watch(const Ptr<ShopItem>& shopItem, IAvailabilityChangeObserver& observer);
    void Unwatch(IAvailabilityChangeObserver& observer);
    void Clear();

    void OnTimerUpdate();
    void OnShopItemBought(const Ptr<ShopItem>& item);

private:
    struct Waiter {
        Held<IWaitingTimeObserver> observer;  // none once it has unregistered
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
