#include "net/push/WebSocketAdapter.h"
#include "base/format.h"
#include "engine/web/WebSocket.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/routines/ICoroutineService.h"

namespace Diza {

namespace {

// Close codes of WebSockets
constexpr int ClosedNormally = 1000;
constexpr int ClosedWithoutCode = 1005;
constexpr int ClosedAbnormally = 1006;

}  // namespace

std::string SocketConfiguration::ToString() const {
    std::string text = "HandShakeHeaders:\n";
    for (const auto& [name, value] : HandShakeHeaders) text += "{" + name + ", " + value + "}\n";
    return text + Format("ConnectionRetryAttempts: {0}\nConnectionRetryIntervalInMilliseconds: {1}\n"
                         "ConnectionTimeoutInMilliseconds: {2}\nTimeoutInMilliseconds: {3}\n",
                         {ConnectionRetryAttempts, ConnectionRetryIntervalInMilliseconds,
                          ConnectionTimeoutInMilliseconds, TimeoutInMilliseconds});
}

WebSocketAdapter::WebSocketAdapter(ICoroutineService& routines) : _routines(routines) {}

bool WebSocketAdapter::IsOpened() const { return State() == SocketStates::Openend && _socket->IsOpen(); }

Ptr<engine::WebSocket> WebSocketAdapter::GetNewWebSocket(const std::string& uri) {
    return Make<engine::WebSocket>(uri);
}

bool WebSocketAdapter::Open(const std::string& uri, const SocketConfiguration& config) {
    _uri = uri;
    _configuration = config;
    _attempts = 0;
    if (IsOpened()) return false;
    _isWanted = true;
    StopRetries();
    OpenSocket();
    return true;
}

void WebSocketAdapter::OpenSocket() {
    DropSocket();
    _state = SocketStates::Opening;
    _socket = GetNewWebSocket(_uri);
    _socket->SetConnectTimeout(_configuration.ConnectionTimeoutInMilliseconds);
    _socket->SetRequestTimeout(_configuration.TimeoutInMilliseconds);
    _socket->closed.Add(this, &WebSocketAdapter::OnClosed);
    _socket->error.Add(this, &WebSocketAdapter::OnError);
    _socket->text.Add(this, &WebSocketAdapter::OnText);
    _socket->opened.Add(this, &WebSocketAdapter::OnOpened);
    for (const auto& [name, value] : _configuration.HandShakeHeaders) _socket->SetHeader(name, value);
    _socket->Open();
}

/// Destroying a socket that was not asked to close aborts its connection.
void WebSocketAdapter::DropSocket() {
    _texts.clear();
    if (!_socket) return;
    _socket->closed.Clear();
    _socket->error.Clear();
    _socket->text.Clear();
    _socket->opened.Clear();
    _socket = nullptr;
}

void WebSocketAdapter::SendMessage(const std::string& message, const std::function<void(bool)>& messageSentCallback) {
    if (!IsOpened()) return;
    if (message.empty()) {
        CoreLogger::Error(NetworkLoggerEnum::Network_WebSocketAdapter, "Message body cannot be empty");
        return OnError("Message body cannot be empty");
    }
    std::optional<std::string> fault;
    try {
        _socket->Send(message);
    } catch (const GameError& error) {
        fault = error.Message();
    }
    if (messageSentCallback) messageSentCallback(!fault);
    if (fault) OnError(*fault);
}

bool WebSocketAdapter::Close(bool blocking) {
    _isWanted = false;
    StopRetries();
    if (!_socket || !_socket->IsOpen()) {
        if (_state == SocketStates::Openend) OnClosed(ClosedNormally, "");
        DropSocket();
        _state = SocketStates::Closed;
        return false;
    }
    _state = SocketStates::Closing;
    _socket->Close();
    if (blocking) OnClosed(ClosedAbnormally, "");
    return true;
}

void WebSocketAdapter::OnOpened() {
    _attempts = 0;
    _state = SocketStates::Openend;
    _callbacks.Tell(&IWebsocketCallbacks::OnWebsocketOpened);
}

void WebSocketAdapter::OnText(const std::string& text) {
    _texts.push_back(text);
    if (!_pacing && _routines) _pacing = _routines->StartCoroutine(PaceTexts());
    DeliverTexts();
}

void WebSocketAdapter::DeliverTexts() {
    while (!_texts.empty() && _allowance > 0) {
        --_allowance;
        const std::string text = std::move(_texts.front());
        _texts.pop_front();
        if (State() == SocketStates::Openend) _callbacks.Tell(&IWebsocketCallbacks::OnWebsocketMessageReceived, text);
    }
}

engine::Routine WebSocketAdapter::PaceTexts() {
    do {
        co_yield engine::NextFrame{};
        _allowance = std::max(TextsPerFrame, _texts.size() / 30);  // grows, so that a lasting flood doesn't pile up
        DeliverTexts();
    } while (_allowance == 0);
}

void WebSocketAdapter::OnError(const std::string& description) {
    if (State() == SocketStates::Closed) return;
    const int code = _socket->HandshakeStatus() ? _socket->HandshakeStatus() : ClosedWithoutCode;
    const bool wasOpening = _state == SocketStates::Opening;
    if (!_socket->IsOpen()) _state = SocketStates::Closed;
    _callbacks.Tell(&IWebsocketCallbacks::OnWebsocketError, "Error Status:" + std::to_string(code), description);
    if (wasOpening) TryRetry();
}

void WebSocketAdapter::OnClosed(int code, const std::string&) {
    _allowance += _texts.size();
    DeliverTexts();
    if (_state == SocketStates::Closed) return;
    DropSocket();
    const bool isClean = code == 0 || code == ClosedNormally || code == ClosedWithoutCode;
    const bool wasOpening = std::exchange(_state, SocketStates::Closed) == SocketStates::Opening;
    if (isClean) StopRetries();
    _callbacks.Tell(&IWebsocketCallbacks::OnWebsocketClosed, isClean);
    if (!isClean && wasOpening) TryRetry();
}

void WebSocketAdapter::TryRetry() {
    const int most = _configuration.ConnectionRetryAttempts;
    // A listener may have closed the socket or reopened it.
    if (!_isWanted || _state != SocketStates::Closed || _retry || !_routines || most < 1) return;
    if (_attempts++ < most) {
        _retry = _routines->StartCoroutine(Retry());
        return;
    }
    Close(false);
    _callbacks.Tell(&IWebsocketCallbacks::OnWebsocketConnectionRetriesFailed);
}

void WebSocketAdapter::StopRetries() {
    if (_routines) _routines->StopCoroutine(_retry);
    _retry = {};
}

engine::Routine WebSocketAdapter::Retry() {
    co_yield engine::Seconds{_configuration.ConnectionRetryIntervalInMilliseconds / 1000.0};
    _callbacks.Tell(&IWebsocketCallbacks::OnWebsocketConnectionRetryAttempt, _attempts);
    if (_retry) OpenSocket();  // unless a listener has stopped the retries
}

}  // namespace Diza
