#include "ui/presenters/WaitingTimeTicker.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/lookups.h"

namespace Diza {
namespace {

constexpr auto ObserverOf = [](const auto& entry) { return entry.observer.Get(); };

}  // namespace

void WaitingTimeTicker::Register(IWaitingTimeObserver& observer, Ptr<IWaitingTimePresenter> presenter) {
    auto waiter = FirstWith(_waiters, ObserverOf, &observer);
    if (!waiter) waiter = _waiters.emplace_back(Make<Waiter>(Waiter{&observer, nullptr}));
    if (presenter) waiter->presenter = std::move(presenter);
    if (!_ticking.IsActive()) _ticking = FollowChanges(this, &DizaTime::UtcNowUnix, &WaitingTimeTicker::OnTimerUpdate);
}

void WaitingTimeTicker::Unregister(IWaitingTimeObserver& observer) {
    const auto waiter = FirstWith(_waiters, ObserverOf, &observer);
    if (!waiter) return;
    waiter->observer = nullptr;
    DropEnded();
}

void WaitingTimeTicker::Clear() {
    for (const auto& waiter : std::exchange(_waiters, {})) waiter->observer = nullptr;
    _ticking.End();
}

void WaitingTimeTicker::OnTimerUpdate() {
    for (const auto& waiter : std::vector(_waiters))
        if (waiter->observer) waiter->observer->RemainingTimeChanged();
    DropEnded();
}

void WaitingTimeTicker::DropEnded() {
    const auto hasEnded = [](const auto& entry) { return !entry->observer; };
    if (std::erase_if(_waiters, hasEnded) > 0 && _waiters.empty()) _ticking.End();
}

}  // namespace Diza
