#pragma once
#include "base/Observers.h"
#include "engine/container/SignalBus.h"
#include "meta/presenters/observers.h"
#include "ui/presenters/world/IProvincePresenter.h"

namespace Diza {

/// Forwards the signals of explorations to its observers. It listens only while it has some.
class ProvinceUnlockingStatusObserver final : public base::Object, public IProvinceUnlockingStatusPresenter {
public:
    explicit ProvinceUnlockingStatusObserver(engine::SignalBus& signalBus) : _signalBus(signalBus) {}

    void RegisterStartObserver(IProvinceUnlockStartObserver& listener) override;
    void UnRegisterStartObserver(IProvinceUnlockStartObserver& listener) override;
    void RegisterFinishObserver(IProvinceUnlockingObserver& listener) override;
    void UnRegisterFinishObserver(IProvinceUnlockingObserver& listener) override;

    void OnUnlockStart() { _startObservers.Notify(&IProvinceUnlockStartObserver::OnUnlockStart); }
    void FinishedUnlock() { _finishObservers.Notify(&IProvinceUnlockingObserver::FinishedUnlock); }
    void FinishedDiscovery() { _finishObservers.Notify(&IProvinceUnlockingObserver::FinishedDiscovery); }

private:
    engine::SignalBus& _signalBus;
    Observers<IProvinceUnlockStartObserver> _startObservers;
    Observers<IProvinceUnlockingObserver> _finishObservers;
    Subscription _started;
    Subscription _unlocked;
    Subscription _discovered;
};

}  // namespace Diza
