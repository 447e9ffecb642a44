#include "engine/web/Wire.h"
#include "base/GameError.h"
#include "base/Guard.h"
#include <boost/asio/connect.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/websocket/teardown.hpp>
#include <mutex>
#include <thread>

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

/// A name look-up by the operating system, which may take ten seconds and can't be cancelled. Asio would run all
/// look-ups on one thread, where a slow one delays the next and the end of the game. So each has a thread of its own,
/// which is never joined.
struct LookUp {
    std::mutex lock;
    asio::steady_timer* waiting = nullptr;  // cancelled when the answer arrives; null if nobody waits any more
    tcp::resolver::results_type found;
    boost::system::error_code error;
};

void Ask(const std::shared_ptr<LookUp>& lookUp, const std::string& host, const std::string& port) {
    asio::io_context own;
    boost::system::error_code error;
    const auto found = tcp::resolver(own).resolve(host, port, error);
    const std::lock_guard guard(lookUp->lock);
    if (!lookUp->waiting) return;
    lookUp->found = found;
    lookUp->error = error;
    asio::post(lookUp->waiting->get_executor(), [lookUp] {
        if (lookUp->waiting) lookUp->waiting->cancel();
    });
}

asio::awaitable<tcp::resolver::results_type> Find(asio::io_context& context, std::string host, std::string port) {
    asio::steady_timer timer(context, asio::steady_timer::time_point::max());
    const auto lookUp = std::make_shared<LookUp>();
    lookUp->waiting = &timer;
    const Scope leave([lookUp] {
        const std::lock_guard guard(lookUp->lock);
        lookUp->waiting = nullptr;
    });
    std::thread([=] { Ask(lookUp, host, port); }).detach();
    boost::system::error_code isAnswered;
    co_await timer.async_wait(asio::redirect_error(asio::use_awaitable, isAnswered));
    if (lookUp->error) throw boost::system::system_error(lookUp->error);
    co_return lookUp->found;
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
    const auto found = co_await Find(_core->context, host, port);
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

/// The WebSocket has done its own closing handshake, so the encrypted connection below needs none.
void Wire::TearDown(boost::beast::role_type role, std::unique_ptr<Waiting> waiting) {
    boost::beast::websocket::async_teardown(role, _core->socket, Handler{std::move(waiting)});
}

}  // namespace engine
