#pragma once
#include "base/Event.h"
#include "engine/web/WebCall.h"

namespace engine {

class WebSocketSession;

/// One connection for text messages, plain ("ws:") or encrypted ("wss:"). It can be opened once. Events are raised
/// early in a frame, and their handlers may destroy the socket. Every connection ends with exactly one `error` or
/// `closed`, unless it is aborted.
class WebSocket final : public base::Object {
public:
    explicit WebSocket(std::string url);
    /// Aborts the connection. If Close was called before, the closing handshake is still completed.
    ~WebSocket() override;

    // Before Open

    void SetHeader(std::string name, std::string value) { _headers.push_back({std::move(name), std::move(value)}); }
    /// Milliseconds to find and reach the server; 0 means no limit.
    void SetConnectTimeout(int milliseconds) { _connectTimeout = milliseconds; }
    /// Milliseconds for the server's answer to the handshake; 0 means no limit.
    void SetRequestTimeout(int milliseconds) { _requestTimeout = milliseconds; }

    void Open();
    bool IsOpen() const { return _isOpen; }
    /// The HTTP status of the server's answer to the handshake; 0 without an answer.
    int HandshakeStatus() const { return _handshakeStatus; }

    /// Throws a GameError unless the socket is open.
    void Send(std::string text);
    /// Sends the remaining messages and closes the connection. `closed` is raised when the server has agreed, or after
    /// ten seconds without an answer. The code must be 1000 or from 3000 to 4999.
    void Close(int code = 1000, std::string reason = {});
    /// Closes the connection at once. No event follows.
    void Abort();

    Event<> opened;
    Event<const std::string&> text;
    /// Raised with the server's code, or 1005 if it sent none, 1006 if the connection was lost, and 1002, 1003, 1007 or
    /// 1009 if the server sent invalid or too much data.
    Event<int, const std::string&> closed;
    /// Raised if the connection can't be opened.
    Event<const std::string&> error;

private:
    friend class WebSocketSession;

    std::string _url;
    std::vector<WebHeader> _headers;
    int _connectTimeout = 0;
    int _requestTimeout = 0;
    bool _isOpen = false;
    bool _isClosing = false;
    int _handshakeStatus = 0;
    bool _isUsed = false;
    Life _listens;                             // ends when the socket is aborted
    std::weak_ptr<WebSocketSession> _session;  // owned by the thread of the sockets
};

}  // namespace engine
