#include "ui/widgets/network/NetworkOperationUIButton.h"
#include "net/tools/NetworkStatusMonitor.h"

namespace Diza {

bool NetworkOperationUIButton::isNetworkAvailable() const {
    return !_networkStatus || _networkStatus->Status() == NetworkStatus::Online;
}

void NetworkOperationUIButton::SetEnabled(bool enabled) {
    _isUserEnabled = enabled;
    OnEnableChanged(Enabled());
}

void NetworkOperationUIButton::ListenOnNetworkStatus(Ptr<INetworkStatusPresenter> networkStatus) {
    UnlistenNetworkStatus();
    _networkStatus = std::move(networkStatus);
    _networkStatus->RegisterObserver(*this);
    OnEnableChanged(Enabled());
}

void NetworkOperationUIButton::UnlistenNetworkStatus() {
    if (_networkStatus) _networkStatus->UnregisterObserver(*this);
}

void NetworkOperationUIButton::OnEnabled() {
    UIButton::OnEnabled();
    _refreshNetworkStatus = StartRoutine(RefreshNetworkStatus());
}

void NetworkOperationUIButton::OnDisabled() {
    UIButton::OnDisabled();
    StopRoutine(_refreshNetworkStatus);
}

void NetworkOperationUIButton::OnDestroyed() {
    UnlistenNetworkStatus();
    UIButton::OnDestroyed();
}

engine::Routine NetworkOperationUIButton::RefreshNetworkStatus() {
    while (true) {
        co_yield engine::Seconds{1};
        OnEnableChanged(Enabled());
    }
}

}  // namespace Diza
