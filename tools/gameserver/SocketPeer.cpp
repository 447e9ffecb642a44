#include "gameserver/SocketPeer.h"
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket/stream.hpp>
#include <deque>
#include <iostream>

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using boost::system::error_code;

namespace gameserver {
namespace {

enum class Kind { Text, Binary, Raw, Close, Drop, Reset };
struct Outgoing {
    Kind kind;
    std::string bytes;
    int code = 0;
};

/// A WebSocket connection. It may only be used on the server's thread.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(asio::io_context& context, engine::Wire wire) : _context(context), _stream(std::move(wire)) {}

    asio::awaitable<void> Run(Handshake handshake, std::shared_ptr<Peer> peer, Request request, SocketRoute route) {
        error_code error;
        co_await _stream.async_accept(handshake, asio::redirect_error(asio::use_awaitable, error));
        if (error) co_return;
        Tell(route.opened, peer, request);
        beast::flat_buffer buffer;
        while (true) {
            co_await _stream.async_read(buffer, asio::redirect_error(asio::use_awaitable, error));
            if (error) break;
            Tell(route.text, peer, beast::buffers_to_string(buffer.data()));
            buffer.consume(buffer.size());
        }
        const int code = _stream.reason().code;
        Tell(route.closed, peer, error != websocket::error::closed ? 1006 : code ? code : 1005);
    }

    void Add(Outgoing next) {
        asio::post(_context, [self = shared_from_this(), next = std::move(next)]() mutable {
            self->_outgoing.push_back(std::move(next));
            if (self->_outgoing.size() == 1) asio::co_spawn(self->_context, WriteAll(self), asio::detached);
        });
    }

private:
    /// Calls a handler. If it throws, only its own connection is closed.
    template <class Handler, class What>
    void Tell(const Handler& handler, const std::shared_ptr<Peer>& peer, const What& what) {
        try {
            if (handler) handler(peer, what);
        } catch (const std::exception& error) {
            std::cerr << "gameserver: a WebSocket's handler has failed: " << error.what() << "\n";
            _stream.next_layer().Close();
        }
    }

    static asio::awaitable<void> WriteAll(std::shared_ptr<Connection> self) {
        for (; !self->_outgoing.empty(); self->_outgoing.pop_front()) co_await self->Write(self->_outgoing.front());
    }
    asio::awaitable<void> Write(const Outgoing& next) {
        error_code error;
        auto token = asio::redirect_error(asio::use_awaitable, error);
        switch (next.kind) {
        case Kind::Text:
        case Kind::Binary:
            _stream.text(next.kind == Kind::Text);
            co_await _stream.async_write(asio::buffer(next.bytes), token);
            break;
        case Kind::Raw:
            co_await asio::async_write(_stream.next_layer(), asio::buffer(next.bytes), token);
            break;
        case Kind::Close: {
            websocket::close_reason reason;
            reason.code = static_cast<uint16_t>(next.code);
            reason.reason = next.bytes;
            co_await _stream.async_close(reason, token);
            break;
        }
        case Kind::Drop:
            _stream.next_layer().Close();
            break;
        case Kind::Reset:
            _stream.next_layer().Reset();
        }
    }

    asio::io_context& _context;
    websocket::stream<engine::Wire, false> _stream;
    std::deque<Outgoing> _outgoing;
};

/// Refers to a connection without keeping it alive.
class SocketPeer final : public Peer {
public:
    explicit SocketPeer(const std::shared_ptr<Connection>& connection) : _connection(connection) {}

    void Send(std::string text) override { Add({Kind::Text, std::move(text)}); }
    void SendBinary(std::string bytes) override { Add({Kind::Binary, std::move(bytes)}); }
    void SendRaw(std::string bytes) override { Add({Kind::Raw, std::move(bytes)}); }
    void Close(int code, std::string reason) override { Add({Kind::Close, std::move(reason), code}); }
    void Drop(bool resets) override { Add({resets ? Kind::Reset : Kind::Drop, {}}); }

private:
    void Add(Outgoing next) {
        if (const auto connection = _connection.lock()) connection->Add(std::move(next));
    }
    const std::weak_ptr<Connection> _connection;
};

}  // namespace

asio::awaitable<void> ServeSocket(asio::io_context& context, engine::Wire wire, Handshake handshake, Request request,
                                  SocketRoute route) {
    const auto connection = std::make_shared<Connection>(context, std::move(wire));
    co_await connection->Run(std::move(handshake), std::make_shared<SocketPeer>(connection), std::move(request),
                             std::move(route));
}

}  // namespace gameserver
