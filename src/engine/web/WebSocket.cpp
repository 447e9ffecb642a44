#include "engine/web/WebSocket.h"
#include "base/text.h"
#include "engine/Player.h"
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <curl/curl.h>
#include <deque>
#include <thread>

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using boost::system::error_code;
using boost::system::system_error;

namespace engine {
namespace {

constexpr int NoCode = 1005, Lost = 1006;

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
};

}  // namespace

/// What the socket's thread works on and owns. The WebSocket hears of it through the player only.
class WebSocketSession : public std::enable_shared_from_this<WebSocketSession> {
public:
    explicit WebSocketSession(WebSocket& socket)
        : _context(Player::Current().Part<SocketThread>().Context()),
          _player(Player::Current()),
          _socket(&socket),
          _life(socket.ObjectLife()),
          _listens(socket._listens),
          _headers(socket._headers),
          _connectTimeout(socket._connectTimeout),
          _requestTimeout(socket._requestTimeout) {}
    virtual ~WebSocketSession() = default;

    void Start() { asio::co_spawn(_context, Run(shared_from_this()), asio::detached); }
    void Send(std::string text) {
        asio::post(_context, [self = shared_from_this(), text = std::move(text)]() mutable {
            self->Enqueue({std::move(text), 0});
        });
    }
    void Close(int code, std::string reason) {
        asio::post(_context, [self = shared_from_this(), code, reason = std::move(reason)]() mutable {
            self->Enqueue({std::move(reason), code});
        });
    }
    void Abort() {
        asio::post(_context, [self = shared_from_this()] { self->Drop(); });
    }

protected:
    struct Outgoing {
        std::string text;
        int closeCode = 0;  // 0: a message
    };

    virtual asio::awaitable<void> Connect() = 0;
    virtual asio::awaitable<void> Read() = 0;
    virtual asio::awaitable<void> Write(const Outgoing& next) = 0;
    virtual void Drop() = 0;

    /// On the main thread, unless the socket is gone by then.
    void Tell(std::function<void(WebSocket&)> news) {
        _player.Post([socket = _socket, life = _life, listens = _listens, news = std::move(news)] {
            if (life.Lasts() && listens.Lasts()) news(*socket);
        });
    }
    void Opened(int status) {
        _isOpen = true;
        Tell([status](WebSocket& socket) {
            socket._handshakeStatus = status;
            socket._isOpen = true;
            socket.opened.Raise();
        });
    }
    void Failed(std::string why, int status = 0) {
        if (std::exchange(_hasEnded, true)) return;
        Drop();
        Tell([why = std::move(why), status](WebSocket& socket) {
            socket._handshakeStatus = status;
            socket.error.Raise(why);
        });
    }
    void Closed(int code, std::string message) {
        if (std::exchange(_hasEnded, true)) return;
        Drop();
        Tell([code, message = std::move(message)](WebSocket& socket) {
            socket._isOpen = false;
            socket.closed.Raise(code, message);
        });
    }
    /// Ends the opening when it takes longer, whatever it waits for just then.
    void SetDeadline(int milliseconds, const char* what) {
        _deadline.cancel();
        if (milliseconds <= 0) return;
        _deadline.expires_after(std::chrono::milliseconds(milliseconds));
        _deadline.async_wait([self = shared_from_this(), what](error_code error) {
            if (!error && !self->_isOpen) self->Failed(std::string(what) + " timed out");
        });
    }

    asio::io_context& _context;
    asio::steady_timer _deadline{_context};
    bool _isOpen = false;
    bool _hasEnded = false;

private:
    static asio::awaitable<void> Run(std::shared_ptr<WebSocketSession> self) {
        try {
            co_await self->Connect();
        } catch (const std::exception& error) {
            self->Failed(error.what());
        }
        if (self->_isOpen && !self->_hasEnded) co_await self->Read();
        self->_deadline.cancel();
    }

    void Enqueue(Outgoing next) {
        _outgoing.push_back(std::move(next));
        if (_outgoing.size() == 1) asio::co_spawn(_context, WriteAll(shared_from_this()), asio::detached);
    }
    static asio::awaitable<void> WriteAll(std::shared_ptr<WebSocketSession> self) {
        while (!self->_outgoing.empty()) {
            try {
                if (!self->_hasEnded) co_await self->Write(self->_outgoing.front());
            } catch (const std::exception&) {  // the reading side learns of it too, and reports it
            }
            self->_outgoing.pop_front();
        }
    }

    Player& _player;
    WebSocket* const _socket;  // for the main thread, as long as both lives last
    const Life _life;
    const Life _listens;
    std::deque<Outgoing> _outgoing;

protected:
    const std::vector<WebHeader> _headers;
    const int _connectTimeout;
    const int _requestTimeout;
};

namespace {

template <class Layer>
class Session final : public WebSocketSession {
public:
    template <class... Args>
    Session(WebSocket& socket, Address address, Args&... args)
        : WebSocketSession(socket), _address(std::move(address)), _stream(_context, args...) {}

private:
    static constexpr bool IsSecure = !std::is_same_v<Layer, beast::tcp_stream>;

    asio::awaitable<void> Connect() override {
        SetDeadline(_connectTimeout, "Connecting");
        asio::ip::tcp::resolver resolver(_context);
        const auto found = co_await resolver.async_resolve(_address.host, _address.port, asio::use_awaitable);
        if (_hasEnded) co_return;
        auto& tcp = beast::get_lowest_layer(_stream);
        co_await tcp.async_connect(found, asio::use_awaitable);
        tcp.socket().set_option(asio::ip::tcp::no_delay(true));

        SetDeadline(_requestTimeout, "The handshake");
        if constexpr (IsSecure) {
            auto& secure = _stream.next_layer();
            if (!SSL_set_tlsext_host_name(secure.native_handle(), _address.host.c_str()))
                throw GameError("The server's name can't be sent");
            secure.set_verify_mode(asio::ssl::verify_peer);
            secure.set_verify_callback(asio::ssl::host_name_verification(_address.host));
            co_await secure.async_handshake(asio::ssl::stream_base::client, asio::use_awaitable);
        }
        _stream.set_option(
            websocket::stream_base::timeout{std::chrono::seconds(10), websocket::stream_base::none(), false});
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
        const int status = answer.version() ? answer.result_int() : 0;
        if (_hasEnded) co_return;
        if (error)
            Failed(error == websocket::error::upgrade_declined
                       ? "The server declined with status " + std::to_string(answer.result_int())
                       : error.message(),
                   error == websocket::error::upgrade_declined ? answer.result_int() : 0);
        else
            Opened(status);
    }

    asio::awaitable<void> Read() override {
        beast::flat_buffer buffer;
        while (true) {
            error_code error;
            co_await _stream.async_read(buffer, asio::redirect_error(asio::use_awaitable, error));
            if (error) {
                ReportEnd(error);
                co_return;
            }
            if (!_stream.got_text()) {
                co_await _stream.async_close({websocket::close_code::unknown_data, "text only"},
                                             asio::redirect_error(asio::use_awaitable, error));
                Closed(websocket::close_code::unknown_data, "The server sent a message that is no text");
                co_return;
            }
            Tell([text = beast::buffers_to_string(buffer.data())](WebSocket& socket) { socket.text.Raise(text); });
            buffer.consume(buffer.size());
        }
    }

    void ReportEnd(error_code error) {
        if (error == websocket::error::closed || _hasFarewell) {
            const auto& reason = _stream.reason();
            Closed(reason.code ? reason.code : NoCode, std::string(reason.reason.data(), reason.reason.size()));
        } else if (error == websocket::error::message_too_big) {
            Closed(websocket::close_code::too_big, error.message());
        } else if (error == websocket::error::bad_frame_payload) {
            Closed(websocket::close_code::bad_payload, error.message());
        } else if (error == websocket::condition::protocol_violation) {
            Closed(websocket::close_code::protocol_error, error.message());
        } else if (!_isClosing) {  // else the closing side reports
            Closed(Lost, error.message());
        }
    }

    asio::awaitable<void> Write(const Outgoing& next) override {
        if (!next.closeCode) {
            _stream.text(true);
            co_await _stream.async_write(asio::buffer(next.text), asio::use_awaitable);
            co_return;
        }
        if (!_isOpen || std::exchange(_isClosing, true)) co_return;
        error_code error;
        const websocket::close_reason reason(static_cast<websocket::close_code>(next.closeCode), Cut(next.text, 40));
        co_await _stream.async_close(reason, asio::redirect_error(asio::use_awaitable, error));
        // The server's own code, when it has sent one, came in through the reading side.
        Closed(error ? Lost : next.closeCode, error ? error.message() : next.text);
    }

    void Drop() override {
        _hasEnded = true;
        error_code ignored;
        beast::get_lowest_layer(_stream).socket().close(ignored);
        beast::get_lowest_layer(_stream).cancel();
        _deadline.cancel();
    }

    Address _address;
    bool _isClosing = false;
    bool _hasFarewell = false;  // the server's, however it went off the line afterwards
    websocket::stream<Layer> _stream;
};

asio::ssl::context& Certificates() {
    static asio::ssl::context context = [] {
        asio::ssl::context made(asio::ssl::context::tls_client);
        made.set_default_verify_paths();
        return made;
    }();
    return context;
}

bool IsClean(const WebHeader& header) {
    const auto isControl = [](char c) { return static_cast<unsigned char>(c) < ' '; };
    return !header.name.empty() && header.name.find_first_of(": ") == std::string::npos &&
           std::none_of(header.name.begin(), header.name.end(), isControl) &&
           std::none_of(header.value.begin(), header.value.end(), isControl);
}

}  // namespace

WebSocket::WebSocket(std::string url) : _url(std::move(url)) {}

WebSocket::~WebSocket() { Abort(); }

void WebSocket::Open() {
    if (std::exchange(_isUsed, true)) throw GameError("a WebSocket can be opened once");
    _listens = Life::Begin();
    try {
        if (!std::all_of(_headers.begin(), _headers.end(), IsClean)) throw GameError("A header is malformed");
        Address address(_url);
        std::shared_ptr<WebSocketSession> session;
        if (address.isSecure)
            session = std::make_shared<Session<asio::ssl::stream<beast::tcp_stream>>>(*this, std::move(address),
                                                                                      Certificates());
        else
            session = std::make_shared<Session<beast::tcp_stream>>(*this, std::move(address));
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
    if (!_isOpen)
        Abort();
    else if (const auto session = _session.lock())
        session->Close(code, std::move(reason));
}

void WebSocket::Abort() {
    _isOpen = false;
    _listens.End();
    if (const auto session = _session.lock()) session->Abort();
}

}  // namespace engine
