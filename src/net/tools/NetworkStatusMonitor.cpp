#include "net/tools/NetworkStatusMonitor.h"
#include "engine/web/WebRequest.h"
#include "foundation/Foundation.h"
#include "frame/composition/MetaData.h"

namespace Diza {

namespace {

constexpr int ConnectionAttempts = 3;

struct NetworkStatusOfGame {
    NetworkStatus status = NetworkStatus::Online;
};

NetworkStatus& CurrentNetworkStatus() { return Foundation::Current().Part<NetworkStatusOfGame>().status; }

}  // namespace

void ThirdPartyChannelRequestTime::MarkAsBusy() {
    _isBusy = true;
    _requestStartTime = Foundation::Current().RealTime();
}

float ThirdPartyChannelRequestTime::TimeOnCurrentRequest() const {
    return _isBusy ? static_cast<float>(Foundation::Current().RealTime() - _requestStartTime) : -1;
}

NetworkStatus NetworkStatusMonitor::Status() { return CurrentNetworkStatus(); }

void NetworkStatusMonitor::StartMonitoring(std::vector<Ptr<IChannelRequestTime>> channels, int64_t busyTimeout) {
    _channels = std::move(channels);
    _busyTimeout = busyTimeout;
    _monitoring = false;
    StartRoutine(Monitor());
}

engine::Routine NetworkStatusMonitor::Monitor() {
    co_yield engine::EndOfFrame{};
    _monitoring = true;
    while (_monitoring) {
        co_yield engine::Seconds{CheckIntervalSeconds};
        Look();
    }
}

void NetworkStatusMonitor::Look() {
    NetworkStatus& status = CurrentNetworkStatus();
    const engine::NetworkReach reach = _reachability->Reach();
    if (reach == engine::NetworkReach::None) {
        status = NetworkStatus::Offline;
    } else if (reach != _previousReachability || (status == NetworkStatus::Offline && !_isRequestPending)) {
        _isRequestPending = true;
        _previousReachability = reach;
        StartRoutine(CheckConnection());
    }
    const auto isOverdue = [this](const Ptr<IChannelRequestTime>& channel) {
        return channel->TimeOnCurrentRequest() > static_cast<float>(_busyTimeout);
    };
    if (status == NetworkStatus::Online && std::ranges::any_of(_channels, isOverdue)) status = NetworkStatus::Busy;
    if (status != _previousStatus) UpdateStatus();
}

engine::Routine NetworkStatusMonitor::CheckConnection() {
    bool isReached = false;
    for (int attempt = 0; attempt < ConnectionAttempts && !isReached; ++attempt) {
        const auto request = Make<engine::WebRequest>(_metaData->CheckConnectionUri());
        request->Send();
        co_yield request;
        isReached = !request->Failed();
    }
    CurrentNetworkStatus() = isReached ? NetworkStatus::Online : NetworkStatus::Offline;
    if (isReached) UpdateStatus();
    co_yield engine::NextFrame{};
    _isRequestPending = false;
}

void NetworkStatusMonitor::UpdateStatus() {
    _previousStatus = Status();
    OnStatusChanged.Raise(_previousStatus);
}

}  // namespace Diza
