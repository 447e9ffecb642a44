#include "services/tracking/TrackingCore.h"

#include "base/Guard.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IGameFlow.h"
#include "frame/routines/CoRoutineProvider.h"
#include "net/INetworkService.h"
#include "net/exceptions.h"
#include "net/messages/Response.h"
#include "net/messages/TrackingMessage.h"
#include "net/transport/Server.h"

namespace Diza {

bool TrackingTransport::ShouldNotTrack() {
    return !IGameFlow::Instance() || !Server::HasInstance() || !_networkService->IsNetworkOnline();
}

void TrackingTransport::Send(Ptr<Network::TrackingMessage> message, std::function<void()> onSuccess,
                             std::function<void(const Ptr<GameError>&)> onError) {
    const auto onReply = [onSuccess = std::move(onSuccess)](const Ptr<Network::Response>&) { onSuccess(); };
    _networkService->SendAndForget<Network::Response>(message, onReply, std::move(onError));
}

void TrackingCore::Track(const std::string& callName, TrackingData data) {
    AddEventToTrackLater(Make<Network::TrackingMessage>(callName, std::move(data)));
}

void TrackingCore::AddEventToTrackLater(Ptr<Network::TrackingMessage> message) {
    if (_queuedTrackingMessages.empty() || *_queuedTrackingMessages.back() != *message)
        _queuedTrackingMessages.push_back(std::move(message));
    StartQueue();
}

void TrackingCore::StartQueue() {
    if (_queuedTrackingMessages.empty() || _isInFlight || _sender) return;
    _sender = CoRoutineProvider::Instance().StartCoroutine(SendWhenPossible(0));
}

engine::Routine TrackingCore::SendWhenPossible(float delay) {
    if (delay > 0) co_yield engine::Seconds{delay};
    while (_transport.ShouldNotTrack()) co_yield engine::Seconds{1};
    SendOneFromQueue();
}

void TrackingCore::SendOneFromQueue() {
    Ptr<Network::TrackingMessage>& head = _queuedTrackingMessages.front();
    const std::string callName = head->TrackingType();
    TrackingData data = head->Payload().As<TrackingData>();
    AddParametersTo(data);
    head = Make<Network::TrackingMessage>(callName, std::move(data));

    _isInFlight = true;
    try {
        _transport.Send(head, Guard(this, [this] { OnTrackingSuccess(); }),
                        Guard(this, [this](const Ptr<GameError>& error) { OnTrackingError(error); }));
    } catch (const std::exception& error) {
        _isInFlight = false;  // the next event starts the queue again
        DebugLog::Warning("Can't send tracking for event : {0}Exception : {1}", callName, error.what());
    }
}

void TrackingCore::AddParametersTo(TrackingData& data) const {
    for (const Ref<IParameterProvider>& provider : _configuration.ParameterProviders)
        if (provider) engine::Errors::Try(nullptr, [&] { provider->AddParametersTo(data); });
}

void TrackingCore::OnTrackingSuccess() {
    _retryCount = 0;
    _isInFlight = false;
    _queuedTrackingMessages.pop_front();
    StartQueue();
}

void TrackingCore::OnTrackingError(const Ptr<GameError>& error) {
    _isInFlight = false;
    if (error.As<BackendException>()) {
        _retryCount = 0;  // the server has refused the event, so the queue stops until the next one
        return;
    }
    _sender = CoRoutineProvider::Instance().StartCoroutine(SendWhenPossible(GetRetryDelay()));
    ++_retryCount;
}

}  // namespace Diza
