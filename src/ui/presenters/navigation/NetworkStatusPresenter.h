#pragma once
#include "base/Observers.h"
#include "net/tools/NetworkStatusMonitor.h"
#include "ui/presenters/navigation/INetworkStatusPresenter.h"

namespace Diza {

class NetworkStatusPresenter final : public base::Object, public INetworkStatusPresenter {
public:
    explicit NetworkStatusPresenter(NetworkStatusMonitor& monitor) {
        monitor.OnStatusChanged.Add(this, &NetworkStatusPresenter::NotifyObserversOfStatusChanged);
    }

    NetworkStatus Status() const override { return NetworkStatusMonitor::Status(); }
    void RegisterObserver(INetworkStatusObserver& observer) override { _observers.Add(observer); }
    void UnregisterObserver(INetworkStatusObserver& observer) override { _observers.Remove(observer); }
    void UnregisterAll() override { _observers.Clear(); }

private:
    void NotifyObserversOfStatusChanged() {
        _observers.Notify(&INetworkStatusObserver::OnNetworkStatusChanged, Status());
    }

    Observers<INetworkStatusObserver> _observers;
};

}  // namespace Diza
