#pragma once
#include "engine/container/parameters.h"
#include "engine/scene/Routine.h"
#include "services/tracking/TrackingService.h"
#include <deque>

namespace Diza {

class INetworkService;
namespace Network {
class TrackingMessage;
}

/// The line that analytics events leave on.
class ITrackingTransport {
public:
    virtual ~ITrackingTransport() = default;

    /// There is no game server yet, or the device is offline.
    virtual bool ShouldNotTrack() = 0;
    /// One of the two callbacks runs later.
    virtual void Send(Ptr<Network::TrackingMessage> message, std::function<void()> onSuccess,
                      std::function<void(const Ptr<GameError>&)> onError) = 0;
};

/// Sends events beside the game server's queue, on whichever way the player's calls take.
class TrackingTransport final : public Object, public ITrackingTransport {
public:
    explicit TrackingTransport(engine::Lazy<INetworkService> networkService) : _networkService(networkService) {}

    bool ShouldNotTrack() override;
    void Send(Ptr<Network::TrackingMessage> message, std::function<void()> onSuccess,
              std::function<void(const Ptr<GameError>&)> onError) override;

private:
    engine::Lazy<INetworkService> _networkService;
};

/// The queue of analytics events. One is under way at a time, and leaves the queue only when the server has taken it.
class TrackingCore final : public Object, public ITrackingCore {
public:
    TrackingCore(TrackingConfiguration& configuration, ITrackingTransport& transport)
        : _configuration(configuration), _transport(transport) {}

    void Track(const std::string& callName, TrackingData data) override;
    /// Drops a message that equals the last one queued.
    void AddEventToTrackLater(Ptr<Network::TrackingMessage> message);

private:
    void StartQueue();
    engine::Routine SendWhenPossible(float delay);
    void SendOneFromQueue();
    void AddParametersTo(TrackingData& data) const;
    void OnTrackingSuccess();
    void OnTrackingError(const Ptr<GameError>& error);
    /// Seconds: one more with each failure in a row, up to ten.
    float GetRetryDelay() const { return static_cast<float>(std::min(_retryCount + 1, 10)); }

    TrackingConfiguration& _configuration;
    ITrackingTransport& _transport;
    std::deque<Ptr<Network::TrackingMessage>> _queuedTrackingMessages;
    engine::RoutineHandle _sender;  // while it waits for the network or for a retry
    bool _isInFlight = false;
    int _retryCount = 0;
};

}  // namespace Diza
