#include "gameserver/Listener.h"
#include "base/Guard.h"
#include "gameserver/Desk.h"
#include "gameserver/SocketPeer.h"
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/http/write.hpp>
#include <boost/beast/websocket/rfc6455.hpp>
#include <fstream>
#include <sstream>
#include <thread>

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;
using boost::system::error_code;

namespace gameserver {
namespace {

constexpr int64_t Endless = int64_t{4} << 30;  // the announced length, too large for any client

std::string_view TypeOf(const std::filesystem::path& file) {
    const std::string extension = file.extension().string();
    return extension == ".json" ? "application/json" : extension == ".txt" ? "text/plain" : "application/octet-stream";
}

Request Read(Handshake& asked) {
    Request request;
    request.method = std::string(asked.method_string());
    const std::string target(asked.target());
    const size_t end = std::min(target.find('?'), target.size());
    request.path = Decoded(std::string_view(target).substr(0, end), false);
    request.query = target.substr(std::min(end + 1, target.size()));
    for (const auto& field : asked) request.headers.emplace_back(field.name_string(), field.value());
    request.body = std::move(asked.body());
    return request;
}

/// One HTTP connection, which may send several requests.
class Caller {
public:
    Caller(asio::io_context& context, Desk& desk, tcp::socket socket)
        : _context(context), _desk(desk), _wire(context, std::move(socket)) {}

    asio::awaitable<void> Serve() {
        boost::beast::flat_buffer buffer;
        while (!_error) {
            http::request_parser<http::string_body> parser;
            parser.body_limit(uint64_t{64} << 20);
            co_await http::async_read(_wire, buffer, parser, Token());
            if (_error) break;
            auto asked = parser.release();
            const Request request = Read(asked);
            if (boost::beast::websocket::is_upgrade(asked))
                if (const auto route = _desk.FindSocket(request.path)) {
                    co_await ServeSocket(_context, std::move(_wire), std::move(asked), request, *route);
                    break;
                }
            const Answer answer = _desk.AnswerTo(request);
            const bool isHeldBack =
                answer.delay > 0 || answer.trouble == Trouble::Silence || answer.trouble == Trouble::Stall;
            _desk.heldBack += isHeldBack;
            const base::Scope released([&] { _desk.heldBack -= isHeldBack; });
            if (answer.delay > 0) {
                asio::steady_timer timer(_context, std::chrono::microseconds(static_cast<int64_t>(answer.delay * 1e6)));
                co_await timer.async_wait(Token());
            }
            if (answer.trouble != Trouble::None) {
                co_await Misbehave(answer);
                break;
            }
            co_await Send(answer, asked);
            if (!asked.keep_alive()) break;
        }
    }

private:
    asio::redirect_error_t<asio::use_awaitable_t<>> Token() {
        return asio::redirect_error(asio::use_awaitable, _error);
    }

    asio::awaitable<void> Write(const std::string& bytes) {
        if (!_error) co_await asio::async_write(_wire, asio::buffer(bytes), Token());
    }

    asio::awaitable<void> Send(const Answer& answer, const Handshake& asked) {
        std::ifstream file;
        uint64_t size = answer.body.size();
        http::response_header<> header;
        header.version(11);
        header.result(static_cast<unsigned>(answer.status));
        if (!answer.file.empty()) {
            file.open(answer.file, std::ios::binary);
            std::error_code fault;
            size = std::filesystem::file_size(answer.file, fault);
            if (!file || fault) {
                const Answer failed{500, "can't read the file"};
                co_return co_await Send(failed, asked);
            }
            header.set(http::field::content_type, TypeOf(answer.file));
        }
        for (const auto& [name, value] : answer.headers) header.insert(name, value);
        header.set(http::field::content_length, std::to_string(size));
        if (!asked.keep_alive()) header.set(http::field::connection, "close");

        std::ostringstream start;
        start << header;
        const bool isHead = asked.method() == http::verb::head;
        std::string piece = start.str() + (isHead ? std::string() : answer.body);
        co_await Write(piece);
        if (isHead || answer.file.empty()) co_return;
        piece.resize(64 << 10);
        while (!_error && (file.read(piece.data(), static_cast<std::streamsize>(piece.size())), file.gcount() > 0)) {
            piece.resize(static_cast<size_t>(file.gcount()));
            co_await Write(piece);
        }
    }

    /// Sends a faulty answer. The connection always ends afterwards, at the latest when the client closes it.
    asio::awaitable<void> Misbehave(const Answer& answer) {
        const std::string body = answer.body.empty() ? std::string(100, 'x') : answer.body;
        const std::string status = "HTTP/1.1 " + std::to_string(answer.status) + " Trouble\r\n";
        const std::string start = status + "Content-Length: " + std::to_string(body.size()) + "\r\n\r\n";
        const std::string half = start + body.substr(0, body.size() / 2);
        switch (answer.trouble) {
        case Trouble::None:
        case Trouble::Close:
            break;
        case Trouble::Garbage:
            co_await Write(std::string("\0\xFF\x01 neither fish nor fowl \r\n\r\n\x80", 30));
            break;
        case Trouble::Raw:
            co_await Write(answer.body);
            break;
        case Trouble::Silence:
            co_await WaitForEnd();
            break;
        case Trouble::Stall:
            co_await Write(half);
            co_await WaitForEnd();
            break;
        case Trouble::CloseInHeaders:
            co_await Write(start.substr(0, start.size() - 6));
            break;
        case Trouble::CloseInBody:
            co_await Write(half);
            break;
        case Trouble::Reset:
            _wire.Reset();
            break;
        case Trouble::EndlessHeaders:
        case Trouble::EndlessBody: {
            co_await Write(status + (answer.trouble == Trouble::EndlessHeaders ? "" : "\r\n"));
            std::string piece;
            while (piece.size() < 60000) piece += "X-Filler: " + std::string(100, 'x') + "\r\n";
            for (int64_t sent = 0; !_error && sent < Endless; sent += static_cast<int64_t>(piece.size()))
                co_await Write(piece);
            break;
        }
        }
        _wire.Close();
    }
    asio::awaitable<void> WaitForEnd() {
        std::string byte(1, '\0');
        co_await asio::async_read(_wire, asio::buffer(byte), Token());
    }

    asio::io_context& _context;
    Desk& _desk;
    engine::Wire _wire;
    error_code _error;  // the first error, which ends the connection
};

}  // namespace

class Listener::Core {
public:
    Core(Desk& desk, int port)
        : _desk(desk),
          _acceptor(_context, {asio::ip::address_v4::loopback(), static_cast<unsigned short>(port)}),
          _port(_acceptor.local_endpoint().port()) {
        asio::co_spawn(_context, Accept(), asio::detached);
        _thread = std::thread([this] { _context.run(); });
    }
    ~Core() {
        _context.stop();
        _thread.join();
    }
    int Port() const { return _port; }

private:
    asio::awaitable<void> Accept() {
        while (true) {
            error_code error;
            tcp::socket socket = co_await _acceptor.async_accept(asio::redirect_error(asio::use_awaitable, error));
            if (error) {  // such as too many open files, until some callers have gone
                asio::steady_timer pause(_context, std::chrono::milliseconds(100));
                co_await pause.async_wait(asio::redirect_error(asio::use_awaitable, error));
                continue;
            }
            socket.set_option(tcp::no_delay(true), error);
            asio::co_spawn(_context, Serve(std::move(socket)), asio::detached);
        }
    }
    asio::awaitable<void> Serve(tcp::socket socket) {
        Caller caller(_context, _desk, std::move(socket));
        co_await caller.Serve();
    }

    Desk& _desk;
    asio::io_context _context{1};
    tcp::acceptor _acceptor;
    const int _port;
    std::thread _thread;
};

Listener::Listener(Desk& desk, int port) : _core(std::make_unique<Core>(desk, port)) {}

Listener::~Listener() = default;

int Listener::Port() const { return _core->Port(); }

}  // namespace gameserver
