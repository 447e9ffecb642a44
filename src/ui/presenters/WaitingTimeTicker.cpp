#include "ui/presenters/WaitingTimeTicker.h"
#include "base/Guard.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/lookups.h"
#include "meta/purchases/ShopItem.h"

namespace Diza {
namespace {

/// Whether a window has opened in this second or the one before. Each opening is seen by one of the two ticks.
bool HasJustOpened(const ShopItem& item) {
    const auto window = item.GetCurrentAvailability();
    return window && window->ValidFrom >= DizaTime::UtcNowUnix() - 1;
}

constexpr auto ObserverOf = [](const auto& entry) { return entry.observer.Get(); };

}  // namespace

void WaitingTimeTicker::Register(IWaitingTimeObserver& observer, Ptr<IWaitingTimePresenter> presenter) {
    auto waiter = FirstWith(_waiters, ObserverOf, &observer);
    if (!waiter) waiter = _waiters.emplace_back(Make<Waiter>(Waiter{&observer, nullptr}));
    if (presenter) waiter->presenter = std::move(presenter);
    if (!_taskScheduler.IsScheduledWithId(WaitingTimerID))
        _taskScheduler.ScheduleRecurringEvent(1, Guard(this, [this](const std::string&) { OnTimerUpdate(); }),
                                              WaitingTimerID, WaitingTimerID);
}

void WaitingTimeTicker::Unregister(IWaitingTimeObserver& observer) {
    const auto waiter = FirstWith(_waiters, ObserverOf, &observer);
    if (!waiter) return;
    waiter->observer = nullptr;
    DropEnded();
}

void WaitingTimeTicker::Watch(const Ptr<ShopItem>& shopItem, IAvailabilityChangeObserver& observer) {
    auto watcher = WatcherOf(&observer);
    if (!watcher) watcher = _watchers.emplace_back(Make<Watcher>(Watcher{&observer, {}}));
    if (!IsListed(watcher->items, shopItem)) watcher->items.push_back(shopItem);
}

void WaitingTimeTicker::Unwatch(IAvailabilityChangeObserver& observer) {
    if (const auto watcher = WatcherOf(&observer)) watcher->observer = nullptr;
    DropEnded();
}

void WaitingTimeTicker::Clear() {
    for (const auto& waiter : std::exchange(_waiters, {})) waiter->observer = nullptr;
    for (const auto& watcher : std::exchange(_watchers, {})) watcher->observer = nullptr;
    _taskScheduler.UnScheduleEvent(WaitingTimerID);
}

void WaitingTimeTicker::OnTimerUpdate() {
    for (const auto& waiter : std::vector(_waiters)) {
        if (!waiter->observer) continue;
        waiter->observer->RemainingTimeChanged();
        const auto watcher = WatcherOf(waiter->observer.Get());
        if (watcher && AnyOf(watcher->items, HasJustOpened)) watcher->observer->AvailabilityChanged();
    }
    DropEnded();
}

void WaitingTimeTicker::OnShopItemBought(const Ptr<ShopItem>& item) {
    for (const auto& watcher : std::vector(_watchers))
        if (watcher->observer && FirstWith(watcher->items, &ShopItem::Id, item->Id()))
            watcher->observer->AvailabilityChanged();
}

Ptr<WaitingTimeTicker::Watcher> WaitingTimeTicker::WatcherOf(const IWaitingTimeObserver* observer) const {
    return observer ? FirstWith(_watchers, ObserverOf, observer) : nullptr;
}

void WaitingTimeTicker::DropEnded() {
    const auto hasEnded = [](const auto& entry) { return !entry->observer; };
    std::erase_if(_watchers, hasEnded);
    if (std::erase_if(_waiters, hasEnded) > 0 && _waiters.empty()) _taskScheduler.UnScheduleEvent(WaitingTimerID);
}

}  // namespace Diza
