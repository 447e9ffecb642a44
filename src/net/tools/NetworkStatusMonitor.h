#pragma once
#include "base/enums.h"
#include "engine/scene/Component.h"
#include "engine/services/Reachability.h"

namespace Diza {

class MetaData;

enum class NetworkStatus { Online, Busy, Offline };
ENUM_NAMES(NetworkStatus, Online, Busy, Offline)

class IChannelRequestTime {
public:
    virtual ~IChannelRequestTime() = default;
    /// In seconds; -1 without a request.
    virtual float TimeOnCurrentRequest() const = 0;
};

/// Measures how long a service other than the game server has kept the game waiting.
class ThirdPartyChannelRequestTime final : public IChannelRequestTime {
public:
    void MarkAsBusy();
    void MarkAsNotBusy() { _isBusy = false; }
    float TimeOnCurrentRequest() const override;

private:
    bool _isBusy = false;
    double _requestStartTime = 0;  // real time
};

/// Once started, checks every few seconds whether the network can be reached, and confirms a change by fetching a small
/// file.
class NetworkStatusMonitor final : public engine::Component {
public:
    static constexpr float CheckIntervalSeconds = 3;
    static constexpr int DefaultBusyTimeoutMilliseconds = 300;

    /// Online until a monitor finds otherwise.
    static NetworkStatus Status();

    /// A channel that has waited longer than `busyTimeout` seconds makes the status Busy.
    void StartMonitoring(std::vector<Ptr<IChannelRequestTime>> channels, int64_t busyTimeout);
    /// The next check, which is already scheduled, still takes place.
    void StopMonitoring() { _monitoring = false; }

    Event<NetworkStatus> OnStatusChanged;

private:
    engine::Routine Monitor();
    engine::Routine CheckConnection();
    void Look();
    void UpdateStatus();

    engine::Service<const engine::Reachability> _reachability{this};
    engine::Service<const MetaData> _metaData{this};
    std::vector<Ptr<IChannelRequestTime>> _channels;
    int64_t _busyTimeout = 0;
    bool _monitoring = false;
    bool _isRequestPending = false;
    engine::NetworkReach _previousReachability = engine::NetworkReach::Local;
    NetworkStatus _previousStatus = NetworkStatus::Online;
};

}  // namespace Diza
