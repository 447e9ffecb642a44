#include "engine/web/Wire.h"
#include "base/GameError.h"
#include <boost/asio/connect.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/websocket/teardown.hpp>

namespace asio = boost::asio;
using asio::ip::tcp;

namespace engine {
namespace {

asio::ssl::context& Certificates() {
    static asio::ssl::context context = [] {
        asio::ssl::context made(asio::ssl::context::tls_client);
        made.set_default_verify_paths();
        made.set_verify_mode(asio::ssl::verify_peer);
        return made;
    }();
    return context;
}

}  // namespace

struct Wire::Core {
    asio::io_context& context;
    tcp::socket socket;
    std::unique_ptr<asio::ssl::stream<tcp::socket&>> secure;
    bool isClosed = false;
};

struct Wire::Handler {
    std::unique_ptr<Waiting> waiting;
    void operator()(const Error& error, size_t count = 0) const { waiting->Go(error, count); }
};

Wire::Wire(asio::io_context& context) : Wire(context, tcp::socket(context)) {}

Wire::Wire(asio::io_context& context, tcp::socket socket)
    : _core(std::make_unique<Core>(Core{context, std::move(socket), nullptr})) {}

Wire::Wire(Wire&&) noexcept = default;

Wire::~Wire() = default;

Wire::executor_type Wire::get_executor() noexcept { return _core->context.get_executor(); }

asio::awaitable<void> Wire::Connect(std::string host, std::string port) {
    tcp::resolver resolver(_core->context);
    const auto found = co_await resolver.async_resolve(host, port, asio::use_awaitable);
    if (_core->isClosed) throw GameError("The connection was closed");
    co_await asio::async_connect(_core->socket, found, asio::use_awaitable);
    _core->socket.set_option(tcp::no_delay(true));
}

asio::awaitable<void> Wire::Encipher(std::string host) {
    auto& secure = *(_core->secure = std::make_unique<asio::ssl::stream<tcp::socket&>>(_core->socket, Certificates()));
    Error isName;
    asio::ip::make_address(host, isName);
    if (isName && !SSL_set_tlsext_host_name(secure.native_handle(), host.c_str()))
        throw GameError("The server's name can't be sent");
    secure.set_verify_callback(asio::ssl::host_name_verification(host));
    co_await secure.async_handshake(asio::ssl::stream_base::client, asio::use_awaitable);
}

void Wire::Close() {
    _core->isClosed = true;
    Error ignored;
    _core->socket.close(ignored);
}

void Wire::Reset() {
    Error ignored;
    _core->socket.set_option(asio::socket_base::linger(true, 0), ignored);
    Close();
}

void Wire::Read(std::vector<asio::mutable_buffer> buffers, std::unique_ptr<Waiting> waiting) {
    if (_core->secure)
        _core->secure->async_read_some(buffers, Handler{std::move(waiting)});
    else
        _core->socket.async_read_some(buffers, Handler{std::move(waiting)});
}

void Wire::Write(std::vector<asio::const_buffer> buffers, std::unique_ptr<Waiting> waiting) {
    if (_core->secure)
        _core->secure->async_write_some(buffers, Handler{std::move(waiting)});
    else
        _core->socket.async_write_some(buffers, Handler{std::move(waiting)});
}

/// The WebSocket has ended with its own farewell, so an enciphered line needs none below it.
void Wire::TearDown(boost::beast::role_type role, std::unique_ptr<Waiting> waiting) {
    boost::beast::websocket::async_teardown(role, _core->socket, Handler{std::move(waiting)});
}

}  // namespace engine
