#pragma once
// Boost's code is compiled only once, in boost.cpp. Files that use Asio or Beast must include this header first.
#define BOOST_ASIO_SEPARATE_COMPILATION
#define BOOST_BEAST_SEPARATE_COMPILATION
#include <boost/asio/awaitable.hpp>
#include <boost/asio/buffer.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core/role.hpp>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// One TCP connection, plain or encrypted, below HTTP and WebSockets. Beast's templates are instantiated for each type
/// of stream and of completion handler. This class hides both types, which makes compiling three times faster.
class Wire {
public:
    using executor_type = boost::asio::io_context::executor_type;

    explicit Wire(boost::asio::io_context& context);
    /// Wraps a connection that a server has accepted.
    Wire(boost::asio::io_context& context, boost::asio::ip::tcp::socket socket);
    Wire(Wire&&) noexcept;
    ~Wire();

    /// Throws if the host can't be found or reached.
    boost::asio::awaitable<void> Connect(std::string host, std::string port);
    /// Encrypts the connection from here on. Throws unless the server proves that it is this host.
    boost::asio::awaitable<void> Encipher(std::string host);
    /// Closes the connection. Pending operations end with an error.
    void Close();
    /// Closes the connection abruptly, so that the other side sees it as lost.
    void Reset();

    // The interface that Beast requires of a stream.

    executor_type get_executor() noexcept;
    template <class Buffers, class Handler>
    void async_read_some(const Buffers& buffers, Handler&& handler) {
        Read({boost::asio::buffer_sequence_begin(buffers), boost::asio::buffer_sequence_end(buffers)},
             Wait(std::forward<Handler>(handler)));
    }
    template <class Buffers, class Handler>
    void async_write_some(const Buffers& buffers, Handler&& handler) {
        Write({boost::asio::buffer_sequence_begin(buffers), boost::asio::buffer_sequence_end(buffers)},
              Wait(std::forward<Handler>(handler)));
    }
    template <class Handler>
    friend void async_teardown(boost::beast::role_type role, Wire& wire, Handler&& handler) {
        wire.TearDown(role, Wait([handler = std::forward<Handler>(handler)](const Error& error, size_t) mutable {
                          handler(error);
                      }));
    }
    friend void beast_close_socket(Wire& wire) { wire.Close(); }

private:
    using Error = boost::system::error_code;

    struct Waiting {
        virtual ~Waiting() = default;
        virtual void Go(const Error& error, size_t count) = 0;
    };
    template <class Handler>
    struct WaitingFor final : Waiting {
        explicit WaitingFor(Handler given) : handler(std::move(given)) {}
        void Go(const Error& error, size_t count) override { handler(error, count); }
        Handler handler;
    };
    template <class Handler>
    static std::unique_ptr<Waiting> Wait(Handler&& handler) {
        return std::make_unique<WaitingFor<std::decay_t<Handler>>>(std::forward<Handler>(handler));
    }
    struct Handler;

    void Read(std::vector<boost::asio::mutable_buffer> buffers, std::unique_ptr<Waiting> waiting);
    void Write(std::vector<boost::asio::const_buffer> buffers, std::unique_ptr<Waiting> waiting);
    void TearDown(boost::beast::role_type role, std::unique_ptr<Waiting> waiting);

    struct Core;
    std::unique_ptr<Core> _core;
};

}  // namespace engine
