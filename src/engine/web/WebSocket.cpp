#include "engine/web/WebSocket.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/web/WebNetwork.h"
#include "engine/web/Wire.h"
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket/stream.hpp>
#include <curl/curl.h>
#include <deque>
#include <thread>

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using boost::system::error_code;

namespace engine {
namespace {

constexpr int NoCode = 1005, Lost = 1006;
constexpr int64_t LargestBacklog = 32 << 20;  // bytes of messages that wait for the next frame
constexpr int LongestFarewell = 10'000;       // milliseconds for the closing handshake

/// The thread that all sockets share. It runs no game code.
class SocketThread {
public:
    SocketThread() : _thread([this] { Run(); }) {}
    ~SocketThread() {
        _context.stop();
        _thread.join();
    }
    asio::io_context& Context() { return _context; }

private:
    void Run() {
        while (!_context.stopped()) {
            try {
                _context.run();
            } catch (const std::exception&) {  // a session reports its own errors; what is left here has no receiver
            }
        }
    }

    asio::io_context _context{1};
    asio::executor_work_guard<asio::io_context::executor_type> _work{_context.get_executor()};
    std::thread _thread;
};

struct Address {
    bool isSecure = false;
    std::string host;
    std::string port;
    std::string target;

    explicit Address(const std::string& url) {
        const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
        if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), CURLU_NON_SUPPORT_SCHEME) != CURLUE_OK)
            throw GameError("The address is malformed");
        const auto part = [&](CURLUPart which) {
            char* text = nullptr;
            curl_url_get(parts.get(), which, &text, 0);
            const std::string found = text ? text : "";
            curl_free(text);
            return found;
        };
        const std::string scheme = part(CURLUPART_SCHEME);
        if (scheme != "ws" && scheme != "wss") throw GameError("The address is none of a WebSocket");
        isSecure = scheme == "wss";
        host = part(CURLUPART_HOST);
        port = part(CURLUPART_PORT);
        if (port.empty()) port = isSecure ? "443" : "80";
        target = part(CURLUPART_PATH);
        if (const std::string query = part(CURLUPART_QUERY); !query.empty()) target += "?" + query;
    }
    /// The host as the operating system expects it: an IPv6 address without its brackets.
    std::string PlainHost() const { return host.starts_with('[') ? host.substr(1, host.size() - 2) : host; }
};

/// The code for `closed` if the connection ended without a closing handshake.
int CodeOf(error_code error) {
    if (error == websocket::error::message_too_big) return websocket::close_code::too_big;
    if (error == websocket::error::bad_frame_payload) return websocket::close_code::bad_payload;
    if (error == websocket::condition::protocol_violation) return websocket::close_code::protocol_error;
    return Lost;
}

}  // namespace

/// The part of a WebSocket that its thread works on. It reports to the WebSocket only through the player.
class WebSocketSession final : public std::enable_shared_from_this<WebSocketSession> {
public:
    WebSocketSession(WebSocket& socket, Address address)
        : _context(Player::Current().Part<SocketThread>().Context()),
          _player(Player::Current()),
          _socket(&socket),
          _life(socket.ObjectLife()),
          _listens(socket._listens),
          _headers(socket._headers),
          _connectTimeout(socket._connectTimeout),
          _requestTimeout(socket._requestTimeout),
          _address(std::move(address)) {}

    void Start() { asio::co_spawn(_context, Run(shared_from_this()), asio::detached); }
    void Send(std::string text) { Add({std::move(text), 0, _player.Part<WebNetwork>().Expect()}); }
    void Close(int code, std::string reason) { Add({std::move(reason), code}); }
    void Abort() {
        asio::post(_context, [self = shared_from_this()] { self->Drop(); });
    }

private:
    struct Outgoing {
        std::string text;
        int closeCode = 0;             // 0 for a message
        std::shared_ptr<void> answer;  // what is expected then
    };

    /// Runs the function on the main thread, unless the socket has ended by then.
    void Tell(std::function<void(WebSocket&)> news) {
        _player.Post([socket = _socket, life = _life, listens = _listens, news = std::move(news)] {
            if (life.Lasts() && listens.Lasts()) news(*socket);
        });
        if (!_expected.empty()) _expected.pop_front();
    }
    void TellText(std::string text) {
        const auto size = static_cast<int64_t>(text.size());
        if ((*_backlog += size) > LargestBacklog) {
            Closed(websocket::close_code::too_big, "The server sends more than the game can take");
            return;
        }
        Tell([text = std::move(text), backlog = _backlog, size](WebSocket& socket) {
            *backlog -= size;
            socket.text.Raise(text);
        });
    }
    void Failed(std::string why, int status = 0) {
        if (_hasEnded) return;
        Drop();
        Tell([why = std::move(why), status](WebSocket& socket) {
            socket._handshakeStatus = status;
            socket.error.Raise(why);
        });
    }
    void Closed(int code, std::string message) {
        if (_hasEnded) return;
        Drop();
        Tell([code, message = std::move(message)](WebSocket& socket) {
            socket._isOpen = false;
            socket.closed.Raise(code, message);
        });
    }
    void Drop() {
        _hasEnded = true;
        _deadline.cancel();
        _stream.next_layer().Close();
    }

    /// Ends the session if its current work takes longer than this; 0 means no limit.
    void SetDeadline(int milliseconds, const char* what) {
        _deadline.cancel();
        if (milliseconds <= 0) return;
        _deadline.expires_after(std::chrono::milliseconds(milliseconds));
        _deadline.async_wait([self = shared_from_this(), why = std::string(what) + " timed out"](error_code error) {
            if (error) return;
            if (self->_isOpen)
                self->Closed(Lost, why);
            else
                self->Failed(why);
        });
    }

    static asio::awaitable<void> Run(std::shared_ptr<WebSocketSession> self) {
        try {
            co_await self->Connect();
        } catch (const std::exception& error) {
            self->Failed(error.what());
        }
        if (!self->_hasEnded) co_await self->Read();
    }

    asio::awaitable<void> Connect() {
        Wire& wire = _stream.next_layer();
        SetDeadline(_connectTimeout, "Connecting");
        // Names that end with ".localhost" mean this machine, as in web requests. Some resolvers don't know this.
        const std::string host(_address.PlainHost());
        co_await wire.Connect(host.ends_with(".localhost") ? std::string("localhost") : host, _address.port);

        SetDeadline(_requestTimeout, "The handshake");
        if (_address.isSecure) co_await wire.Encipher(_address.PlainHost());
        _stream.set_option(websocket::stream_base::decorator([this](websocket::request_type& request) {
            for (const WebHeader& header : _headers) request.set(header.name, header.value);
        }));
        _stream.control_callback([this](websocket::frame_type kind, beast::string_view) {
            _hasFarewell |= kind == websocket::frame_type::close;
        });
        websocket::response_type answer;
        error_code error;
        co_await _stream.async_handshake(answer, _address.host + ":" + _address.port, _address.target,
                                         asio::redirect_error(asio::use_awaitable, error));
        const bool hasAnswer = !error || error == websocket::condition::handshake_failed;
        const int status = hasAnswer ? static_cast<int>(answer.result_int()) : 0;
        if (error) {
            Failed(error == websocket::error::upgrade_declined
                       ? "The server declined with status " + std::to_string(status)
                       : error.message(),
                   status);
        } else if (!_hasEnded) {
            _isOpen = true;
            _deadline.cancel();
            _stream.set_option(websocket::stream_base::timeout{std::chrono::milliseconds(LongestFarewell),
                                                               websocket::stream_base::none(), false});
            Tell([status](WebSocket& socket) {
                socket._handshakeStatus = status;
                socket._isOpen = true;
                socket.opened.Raise();
            });
        }
    }

    asio::awaitable<void> Read() {
        beast::flat_buffer buffer;
        while (!_hasEnded) {
            error_code error;
            co_await _stream.async_read(buffer, asio::redirect_error(asio::use_awaitable, error));
            if (error == websocket::error::closed || (error && _hasFarewell)) {
                const auto& reason = _stream.reason();
                Closed(reason.code ? reason.code : NoCode, std::string(reason.reason.data(), reason.reason.size()));
            } else if (error) {
                if (_isClosing && CodeOf(error) == Lost) break;  // Write reports the end in this case
                Closed(CodeOf(error), error.message());
            } else if (!_stream.got_text()) {
                Closed(websocket::close_code::unknown_data, "The server sent a message that is no text");
            } else {
                TellText(beast::buffers_to_string(buffer.data()));
                buffer.consume(buffer.size());
            }
        }
    }

    void Add(Outgoing next) {
        asio::post(_context, [self = shared_from_this(), next = std::move(next)]() mutable {
            // The limit also covers earlier messages that the server doesn't accept any more.
            if (next.closeCode) self->SetDeadline(LongestFarewell, "Closing");
            if (next.answer) self->_expected.push_back(std::move(next.answer));
            self->_outgoing.push_back(std::move(next));
            if (self->_outgoing.size() == 1) asio::co_spawn(self->_context, WriteAll(self), asio::detached);
        });
    }
    static asio::awaitable<void> WriteAll(std::shared_ptr<WebSocketSession> self) {
        for (; !self->_outgoing.empty(); self->_outgoing.pop_front())
            if (!self->_hasEnded && !self->_isClosing) co_await self->Write(self->_outgoing.front());
    }
    asio::awaitable<void> Write(const Outgoing& next) {
        error_code error;
        if (!next.closeCode) {
            // Read reports the error, since reading fails too.
            co_await _stream.async_write(asio::buffer(next.text), asio::redirect_error(asio::use_awaitable, error));
            co_return;
        }
        _isClosing = true;
        const websocket::close_reason reason(static_cast<websocket::close_code>(next.closeCode), Cut(next.text, 40));
        co_await _stream.async_close(reason, asio::redirect_error(asio::use_awaitable, error));
        // If the server has sent a code of its own, Read has already reported it.
        Closed(error ? Lost : next.closeCode, error ? error.message() : next.text);
    }

    asio::io_context& _context;
    Player& _player;
    WebSocket* const _socket;  // may only be used on the main thread while both lives last
    const Life _life;
    const Life _listens;
    const std::vector<WebHeader> _headers;
    const int _connectTimeout;
    const int _requestTimeout;
    const Address _address;

    websocket::stream<Wire, false> _stream{_context};
    asio::steady_timer _deadline{_context};
    std::deque<Outgoing> _outgoing;
    std::deque<std::shared_ptr<void>> _expected{_player.Part<WebNetwork>().Expect()};  // the opening, then the answers
    const std::shared_ptr<std::atomic<int64_t>> _backlog = std::make_shared<std::atomic<int64_t>>(0);
    bool _isOpen = false;
    bool _isClosing = false;
    bool _hasFarewell = false;  // the server has sent a closing frame
    bool _hasEnded = false;
};

WebSocket::WebSocket(std::string url) : _url(std::move(url)) {}

WebSocket::~WebSocket() {
    if (!_isClosing) Abort();
}

void WebSocket::Open() {
    if (std::exchange(_isUsed, true)) throw GameError("a WebSocket can be opened once");
    _listens = Life::Begin();
    try {
        if (!std::ranges::all_of(_headers, &WebHeader::IsWellFormed)) throw GameError("A header is malformed");
        const auto session = std::make_shared<WebSocketSession>(*this, Address(_url));
        session->Start();
        _session = session;
    } catch (const std::exception& fault) {
        Player::Current().Post([this, life = ObjectLife(), listens = _listens, why = std::string(fault.what())] {
            if (life.Lasts() && listens.Lasts()) error.Raise(why);
        });
    }
}

void WebSocket::Send(std::string text) {
    const auto session = _isOpen ? _session.lock() : nullptr;
    if (!session) throw GameError("the WebSocket is not open");
    session->Send(std::move(text));
}

void WebSocket::Close(int code, std::string reason) {
    if (code != 1000 && (code < 3000 || code > 4999))
        throw GameError("a WebSocket can't be closed with the code " + std::to_string(code));
    if (!_isOpen) return Abort();
    // A null session means that the connection has just ended, and `closed` will be raised.
    if (const auto session = _session.lock(); session && !std::exchange(_isClosing, true))
        session->Close(code, std::move(reason));
}

void WebSocket::Abort() {
    _isOpen = false;
    _listens.End();
    if (const auto session = _session.lock()) session->Abort();
}

}  // namespace engine
