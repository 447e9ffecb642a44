#include "ui/presenters/world/ProvinceUnlockingStatusObserver.h"
#include "model/map/provinceSignals.h"

namespace Diza {

void ProvinceUnlockingStatusObserver::RegisterStartObserver(IProvinceUnlockStartObserver& listener) {
    _startObservers.Add(listener);
    if (!_started.IsActive())
        _started =
            _signalBus.Subscribe<ProvinceUnlockStartedSignal>(this, &ProvinceUnlockingStatusObserver::OnUnlockStart);
}

void ProvinceUnlockingStatusObserver::UnRegisterStartObserver(IProvinceUnlockStartObserver& listener) {
    _startObservers.Remove(listener);
    if (_startObservers.Count() == 0) _started.End();
}

void ProvinceUnlockingStatusObserver::RegisterFinishObserver(IProvinceUnlockingObserver& listener) {
    _finishObservers.Add(listener);
    if (_unlocked.IsActive()) return;
    _unlocked = _signalBus.Subscribe<ProvinceUnlockedSignal>(this, &ProvinceUnlockingStatusObserver::FinishedUnlock);
    _discovered =
        _signalBus.Subscribe<ProvinceDiscoveredSignal>(this, &ProvinceUnlockingStatusObserver::FinishedDiscovery);
}

void ProvinceUnlockingStatusObserver::UnRegisterFinishObserver(IProvinceUnlockingObserver& listener) {
    _finishObservers.Remove(listener);
    if (_finishObservers.Count() > 0) return;
    _unlocked.End();
    _discovered.End();
}

}  // namespace Diza
