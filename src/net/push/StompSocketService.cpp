#include "net/push/StompSocketService.h"
#include "base/Guard.h"
#include "base/format.h"
#include "frame/routines/ICoroutineService.h"
#include "net/push/stompConstants.h"
#include "net/transport/urls.h"

namespace Diza {

class StompMessagePromises final : public IStompMessagePromises {
public:
    IStompMessagePromises& OnSent(std::function<void(bool)> callback) override {
        return Add(_sent, std::move(callback));
    }
    IStompMessagePromises& OnSuccess(AnswerCallback callback) override { return Add(_success, std::move(callback)); }
    IStompMessagePromises& OnError(AnswerCallback callback) override { return Add(_error, std::move(callback)); }

    void RaiseSent(bool isWritten) {
        for (const auto& callback : std::exchange(_sent, {})) callback(isWritten);
    }
    void RaiseAnswer(const IStompMessage& frame) {
        for (const auto& callback :
             std::exchange(frame.Command() == StompConstants::COMMAND_RECEIPT ? _success : _error, {}))
            callback(frame);
    }

private:
    template <class Callback>
    IStompMessagePromises& Add(std::vector<Callback>& list, Callback callback) {
        if (callback) list.push_back(std::move(callback));
        return *this;
    }

    std::vector<std::function<void(bool)>> _sent;
    std::vector<AnswerCallback> _success;
    std::vector<AnswerCallback> _error;
};

StompSocketService::StompSocketService(Ptr<IWebsocket> socket, ICoroutineService& routineService)
    : _socket(std::move(socket)), _routines(routineService) {
    _socket->RegisterCallbacks(*this);
}

void StompSocketService::SetHeartBeatConnectionLostTimeoutMargin(int milliseconds) {
    _incoming.ConnectionLostTimeoutMargin = _outgoing.ConnectionLostTimeoutMargin = milliseconds;
}

void StompSocketService::RequireHeader(const StompHeaderMap& headers, const char* name) {
    if (headers.IsEmpty()) throw GameError("Stomp Headers is not set!");
    if (!headers.Has(name)) throw GameError(Format("Header: {0} is not set!", {name}));
}

// Connecting and disconnecting

bool StompSocketService::Connect(const std::string& uri, const SocketConfiguration& socketConfiguration,
                                 StompHeaderMap stompHeaders) {
    if (_socket->IsOpened()) return false;
    _stompHeaders = std::move(stompHeaders);
    _state = StompSocketServiceState::Opening;
    _uri = uri;
    _answerSeconds = socketConfiguration.TimeoutInMilliseconds / 1000.0;
    return _socket->Open(uri, socketConfiguration);
}

void StompSocketService::OnWebsocketOpened() {
    _state = StompSocketServiceState::Openend;
    RequireHeader(_stompHeaders, StompConstants::HEADER_ACCEPT_VERSION);
    _stompHeaders.TryAdd(StompConstants::HEADER_HOST, HostOfUrl(_uri));
    _stompHeaders.TryAdd(StompConstants::HEADER_HEART_BEAT, "0,0");
    _state = StompSocketServiceState::Connecting;
    _queued.clear();  // frames of an earlier connection are never written or answered
    _unanswered.Clear();
    SendMessage(Make<StompMessage>(StompConstants::COMMAND_CONNECT, _stompHeaders))
        ->OnSent([this](bool isWritten) {
            if (isWritten) return;
            ReportError("Could not send CONNECT",
                        "The socket layer wasn't able to send the connect message or there was an internal exception "
                        "raised. Please try again.");
        })
        .OnError([this](const IStompMessage& error) { OnLoginRefused(error); });
    if (_routines) _awaitingLogin = _routines->StartCoroutine(AwaitLogin());
}

engine::Routine StompSocketService::AwaitLogin() {
    co_yield engine::Seconds{_answerSeconds};
    if (_state != StompSocketServiceState::Connecting) co_return;
    ReportError("CONNECT was not answered", "The server has taken the connection, but not the log-in.");
    LoseSocket();
}

void StompSocketService::OnLoginRefused(const IStompMessage& error) {
    ReportError(error[StompConstants::HEADER_MESSAGE].value_or(""), error.Body());
    LoseSocket();
}

/// Ends the connection at once and as lost, so that the owner tries again later.
void StompSocketService::LoseSocket() {
    StopWaiting();
    _state = StompSocketServiceState::Closing;
    _socket->Close(true);
}

bool StompSocketService::Disconnect(bool blocking) {
    if (_state > StompSocketServiceState::Connected) {
        if (_state == StompSocketServiceState::Closed) _socket->Close(false);  // it may be waiting for a retry
        return false;
    }
    StopWaiting();
    _state = StompSocketServiceState::Disconnecting;
    if (!_socket->IsOpened()) {
        CloseSocket(false);
        if (_state == StompSocketServiceState::Closing) OnWebsocketClosed(true);
        return true;
    }
    const auto farewell = Make<StompMessage>(StompConstants::COMMAND_DISCONNECT);
    if (blocking) {
        _socket->SendMessage(farewell->ToString(), nullptr);
        CloseSocket(true);
        return true;
    }
    SendMessage(farewell)
        ->OnSent([this](bool isWritten) {
            if (!isWritten) ReportError("Could not send DISCONNECT", "The socket has not taken the frame.");
        })
        .OnSuccess([this](const IStompMessage&) { CloseSocket(false); })
        .OnError([this](const IStompMessage& error) { CloseAfterError(error); });
    return true;
}

void StompSocketService::CloseSocket(bool blocking) {
    _state = StompSocketServiceState::Closing;
    _socket->Close(blocking);
}

void StompSocketService::CloseAfterError(const IStompMessage& error) {
    ReportError(error[StompConstants::HEADER_MESSAGE].value_or(""), error.Body());
    CloseSocket(false);
}

void StompSocketService::OnWebsocketClosed(bool wasClean) {
    StopWaiting();
    _state = StompSocketServiceState::Closed;
    _connectionCallbacks.Tell(&Listener::OnDisconnected, wasClean);
}

void StompSocketService::OnWebsocketError(const std::string& exception, const std::string& errorMessage) {
    _connectionCallbacks.Tell(&Listener::OnError, exception, errorMessage, StompSocketServiceErrorLevel::Socket);
    const bool wasUnderWay =
        _state >= StompSocketServiceState::Opening && _state <= StompSocketServiceState::Disconnecting;
    if (wasUnderWay && !_socket->IsOpened()) OnWebsocketClosed(false);
}

void StompSocketService::OnWebsocketConnectionRetryAttempt(int retryAttemptNumber) {
    _connectionCallbacks.Tell(&Listener::OnConnectionRetryAttempt, retryAttemptNumber);
}

void StompSocketService::OnWebsocketConnectionRetriesFailed() {
    _connectionCallbacks.Tell(&Listener::OnConnectionRetriesFailed);
}

void StompSocketService::ReportError(const std::string& description, const std::string& details) {
    _connectionCallbacks.Tell(&Listener::OnError, description, details, StompSocketServiceErrorLevel::Stomp);
}

// Sending

Ptr<IStompMessagePromises> StompSocketService::SendMessage(Ptr<IStompMessage> message) {
    const auto promises = Make<StompMessagePromises>();
    const std::string& command = message->Command();
    if (!IsConnected() && command != StompConstants::COMMAND_CONNECT && command != StompConstants::COMMAND_DISCONNECT) {
        ReportError("not connected error", "trying to send message while socket not connected");
        return promises;
    }
    const std::string receipt = std::to_string(_nextReceipt++);
    message->SetHeader(StompConstants::HEADER_RECEIPT, receipt);
    _unanswered.Set(receipt, promises);
    _queued.emplace_back(std::move(message), promises);
    if (!_writing && _routines) _writing = _routines->StartCoroutine(WriteQueued());
    return promises;
}

engine::Routine StompSocketService::WriteQueued() {
    co_yield engine::NextFrame{};
    while (!_queued.empty())
        for (const auto& queued : std::exchange(_queued, {}))
            _socket->SendMessage(queued.first->ToString(),
                                 [&](bool isWritten) { queued.second->RaiseSent(isWritten); });
}

// Receiving

void StompSocketService::OnWebsocketMessageReceived(const std::string& message) {
    if (_state >= StompSocketServiceState::Disconnected) return;
    _incoming.Acknowledge();
    if (message.empty() || message.front() == '\n') return;  // a heart-beat
    const StompMessage frame = StompMessage::FromMessage(message);
    if (frame.Command() == StompConstants::COMMAND_CONNECTED)
        OnConnectedFrame(frame);
    else if (frame.Command() == StompConstants::COMMAND_RECEIPT || frame.Command() == StompConstants::COMMAND_ERROR)
        OnAnswerFrame(frame);
    else
        _messageCallbacks.Tell(&IStompSocketServiceMessageCallback::OnStompFrameReceived, frame);
}

void StompSocketService::OnConnectedFrame(const StompMessage& frame) {
    if (_state != StompSocketServiceState::Connecting) return;  // the game has disconnected meanwhile
    StopWaiting();
    _state = StompSocketServiceState::Connected;
    _connectionCallbacks.Tell(&Listener::OnConnected);
    if (!IsConnected() || !_routines) return;

    const auto [clientSends, clientWants] =
        StompHeartBeats::ParseHeartBeats(_stompHeaders.At(StompConstants::HEADER_HEART_BEAT));
    const auto [serverSends, serverWants] =
        StompHeartBeats::ParseHeartBeats(frame.Headers().Get(StompConstants::HEADER_HEART_BEAT));
    if (clientSends != 0 && serverWants != 0) {
        _outgoing.OnHeartBeat.Add(this, &StompSocketService::SendHeartBeat);
        _outgoing.OnTimeOut.Add(this, &StompSocketService::OnHeartBeatTimeOut);
        _outgoing.Initialize(*_routines, clientSends, serverWants);
    }
    if (serverSends != 0 && clientWants != 0) {
        _incoming.OnTimeOut.Add(this, &StompSocketService::OnHeartBeatTimeOut);
        _incoming.Initialize(*_routines, serverSends, clientWants);
    }
}

void StompSocketService::OnAnswerFrame(const StompMessage& frame) {
    const std::string receipt = frame.Headers().Get(StompConstants::HEADER_RECEIPT_ID);
    const Ptr<StompMessagePromises> promises = _unanswered.Get(receipt);
    // Brokers needn't name the CONNECT that they refuse, and may leave the socket open.
    if (!promises && _state == StompSocketServiceState::Connecting) return OnLoginRefused(frame);
    if (!promises) return ReportError(frame.Headers().Get(StompConstants::HEADER_MESSAGE), frame.Body());
    _unanswered.Remove(receipt);
    promises->RaiseAnswer(frame);
}

// Heart-beats

void StompSocketService::SendHeartBeat() {
    _socket->SendMessage("\n", [this](bool) { _outgoing.Acknowledge(); });
}

void StompSocketService::OnHeartBeatTimeOut() {
    _connectionCallbacks.Tell(&Listener::OnHeartbeatTimeout);
    LoseSocket();
}

void StompSocketService::StopWaiting() {
    if (_routines) _routines->StopCoroutine(std::exchange(_awaitingLogin, {}));
    _incoming.Stop();
    _outgoing.Stop();
}

CoreStompSocketService::CoreStompSocketService(Ptr<IWebsocket> socket, ICoroutineService& routineService)
    : StompSocketService(std::move(socket), routineService) {
    StompSocketService::RegisterMessageCallbacks(*this);
}

bool CoreStompSocketService::Connect(const std::string& uri, const SocketConfiguration& socketConfiguration,
                                     StompHeaderMap stompHeaders) {
    RequireHeader(stompHeaders, StompConstants::HEADER_PASSCODE);
    return StompSocketService::Connect(uri, socketConfiguration, std::move(stompHeaders));
}

Ptr<IStompMessagePromises> CoreStompSocketService::SubscribeToQueue() {
    const StompHeaderMap headers{{StompConstants::HEADER_ID, CoreStompSocketConstants::STOMP_SUBSCRIBE_CHANNEL},
                                 {StompConstants::HEADER_DESTINATION, "/queue/"}};
    return SendMessage(Make<StompMessage>(StompConstants::COMMAND_SUBSCRIBE, headers));
}

void CoreStompSocketService::OnStompFrameReceived(const IStompMessage& message) {
    const auto name = message[CoreStompSocketConstants::HEADER_PLUGIN];
    if (const auto plugin = name ? _plugins.Get(*name) : nullptr) plugin->OnStompFrameReceived(message);
}

}  // namespace Diza
