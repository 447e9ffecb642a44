#pragma once
#include "meta/presenters/observers.h"
#include "ui/kit/Held.h"

namespace Diza {

class IWaitingTimePresenter;

/// The tick of the countdowns. It comes with each new second of the game's clock, so that two countdowns to the same
/// moment never differ, and runs only while an observer is registered.
class WaitingTimeTicker final : public base::Object {
public:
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

    std::vector<Ptr<Waiter>> _waiters;
    Subscription _ticking;
};

}  // namespace Diza
