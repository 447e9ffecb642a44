#pragma once
#include "engine/container/parameters.h"
#include "engine/scene/Routine.h"
#include "frame/tracking/TrackingService.h"
#include <deque>

namespace Diza {

class INetworkService;
namespace Network {
class TrackingMessage;
}

/// Sends analytics events to the server.
class ITrackingTransport {
public:
    virtual ~ITrackingTransport() = default;

    /// Returns true if there is no game server yet, or if the device is offline.
    virtual bool ShouldNotTrack() = 0;
    /// One of the two callbacks is called later.
    virtual void Send(Ptr<Network::TrackingMessage> message, std::function<void()> onSuccess,
                      std::function<void(const Ptr<GameError>&)> onError) = 0;
};

/// Sends events outside the game server's request queue, over the same network stack as the player's requests.
class TrackingTransport final : public Object, public ITrackingTransport {
public:
    explicit TrackingTransport(engine::Lazy<INetworkService> networkService) : _networkService(networkService) {}

    bool ShouldNotTrack() override;
    void Send(Ptr<Network::TrackingMessage> message, std::function<void()> onSuccess,
              std::function<void(const Ptr<GameError>&)> onError) override;

private:
    engine::Lazy<INetworkService> _networkService;
};

/// The queue of analytics events. It sends one event at a time, and removes it only when the server has accepted it.
class TrackingCore final : public Object, public ITrackingCore {
public:
    TrackingCore(TrackingConfiguration& configuration, ITrackingTransport& transport)
        : _configuration(configuration), _transport(transport) {}

    void Track(const std::string& callName, TrackingData data) override;
    /// Ignores a message that equals the last one in the queue.
    void AddEventToTrackLater(Ptr<Network::TrackingMessage> message);

private:
    void StartQueue();
    engine::Routine SendWhenPossible(float delay);
    void SendOneFromQueue();
    void AddParametersTo(TrackingData& data) const;
    void OnTrackingSuccess();
    void OnTrackingError(const Ptr<GameError>& error);
    /// Returns the delay in seconds. It increases by one with each failure in a row, up to ten.
    float GetRetryDelay() const { return static_cast<float>(std::min(_retryCount + 1, 10)); }

    TrackingConfiguration& _configuration;
    ITrackingTransport& _transport;
    std::deque<Ptr<Network::TrackingMessage>> _queuedTrackingMessages;
    engine::RoutineHandle _sender;  // runs while the queue waits for the network or for a retry
    bool _isInFlight = false;
    int _retryCount = 0;
};

}  // namespace Diza
