#pragma once

namespace Diza {

enum class NetworkStatus;

class INetworkStatusObserver {
public:
    virtual ~INetworkStatusObserver() = default;
    virtual void OnNetworkStatusChanged(NetworkStatus status) = 0;
};

/// Tells whether the game server can be reached.
class INetworkStatusPresenter {
public:
    virtual ~INetworkStatusPresenter() = default;

    virtual NetworkStatus Status() const = 0;
    virtual void RegisterObserver(INetworkStatusObserver& observer) = 0;
    virtual void UnregisterObserver(INetworkStatusObserver& observer) = 0;
    virtual void UnregisterAll() = 0;
};

}  // namespace Diza
