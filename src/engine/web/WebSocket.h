#pragma once
#include "base/Event.h"
#include "engine/web/WebCall.h"

namespace engine {

class WebSocketSession;

/// One connection for text messages, in clear or enciphered ("ws:" or "wss:"). It is opened once. Events come early in
/// a frame, and the socket may be dropped inside them. Every opening ends in exactly one `error` or `closed`, unless it
/// is aborted.
class WebSocket final : public base::Object {
public:
    explicit WebSocket(std::string url);
    /// Aborts, unless Close has been asked for: then the server still gets its farewell.
    ~WebSocket() override;

    // Before Open

    void SetHeader(std::string name, std::string value) { _headers.push_back({std::move(name), std::move(value)}); }
    /// To find and reach the server; 0 is none.
    void SetConnectTimeout(int milliseconds) { _connectTimeout = milliseconds; }
    /// For the server's answer to the handshake; 0 is none.
    void SetRequestTimeout(int milliseconds) { _requestTimeout = milliseconds; }

    void Open();
    bool IsOpen() const { return _isOpen; }
    /// The HTTP status that the server answered the handshake with; 0 without an answer.
    int HandshakeStatus() const { return _handshakeStatus; }

    /// A GameError unless the socket is open.
    void Send(std::string text);
    /// What was sent before still leaves; `closed` follows when the server has agreed, or after ten seconds without it.
    /// The code is 1000, or the game's own from 3000 to 4999.
    void Close(int code = 1000, std::string reason = {});
    /// At once, and no event follows.
    void Abort();

    Event<> opened;
    Event<const std::string&> text;
    /// 1005 without a code, 1006 when the connection was lost, 1002, 1003, 1007 or 1009 for what the server may not
    /// send, or for more than the game can take.
    Event<int, const std::string&> closed;
    /// Could not be opened.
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
    Life _listens;                             // ends with Abort
    std::weak_ptr<WebSocketSession> _session;  // belongs to its thread
};

}  // namespace engine
