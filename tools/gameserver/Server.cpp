#include "gameserver/Server.h"
#include "base/GameError.h"
#include "base/OrderedMap.h"
#include "base/text.h"
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>
#include <mutex>
#include <thread>

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using asio::ip::tcp;
using boost::system::error_code;

namespace gameserver {
namespace {

constexpr int64_t Endless = int64_t{4} << 30;  // enough to be too much for every client

std::string Decoded(std::string_view text, bool isForm) {
    std::string decoded;
    for (size_t at = 0; at < text.size(); ++at) {
        std::optional<std::string> byte;
        if (text[at] == '%' && at + 2 < text.size()) byte = base::FromHex(text.substr(at + 1, 2));
        if (byte) {
            decoded += *byte;
            at += 2;
        } else {
            decoded += isForm && text[at] == '+' ? ' ' : text[at];
        }
    }
    return decoded;
}

std::string_view TypeOf(const std::filesystem::path& file) {
    const std::string extension = file.extension().string();
    return extension == ".json" ? "application/json" : extension == ".txt" ? "text/plain" : "application/octet-stream";
}

/// The longest that fits, a whole path before an open one, the latest of equal ones.
template <class T>
const T* FindRoute(const std::vector<std::pair<std::string, T>>& routes, std::string_view path) {
    const T* best = nullptr;
    size_t bestRank = 0;
    for (const auto& [pattern, route] : routes) {
        const bool isOpen = pattern.ends_with('*');
        const std::string_view start = std::string_view(pattern).substr(0, pattern.size() - isOpen);
        if (isOpen ? path.starts_with(start) : path == start)
            if (const size_t rank = start.size() * 2 + !isOpen; rank >= bestRank) {
                best = &route;
                bestRank = rank;
            }
    }
    return best;
}

class SocketPeer final : public Peer, public std::enable_shared_from_this<SocketPeer> {
public:
    explicit SocketPeer(tcp::socket socket) : _stream(std::move(socket)) {}

    void Send(std::string text) override { Enqueue({Kind::Text, std::move(text)}); }
    void SendBinary(std::string bytes) override { Enqueue({Kind::Binary, std::move(bytes)}); }
    void SendRaw(std::string bytes) override { Enqueue({Kind::Raw, std::move(bytes)}); }
    void Close(int code, std::string reason) override { Enqueue({Kind::Close, std::move(reason), code}); }
    void Drop(bool resets) override { Enqueue({resets ? Kind::Reset : Kind::Drop, {}}); }

    asio::awaitable<void> Run(http::request<http::string_body> handshake, Request request, SocketRoute route) {
        error_code error;
        co_await _stream.async_accept(handshake, asio::redirect_error(asio::use_awaitable, error));
        if (error) co_return;
        if (route.opened) route.opened(shared_from_this(), request);
        beast::flat_buffer buffer;
        while (true) {
            co_await _stream.async_read(buffer, asio::redirect_error(asio::use_awaitable, error));
            if (error) co_return;
            if (route.text) route.text(shared_from_this(), beast::buffers_to_string(buffer.data()));
            buffer.consume(buffer.size());
        }
    }

private:
    enum class Kind { Text, Binary, Raw, Close, Drop, Reset };
    struct Outgoing {
        Kind kind;
        std::string bytes;
        int code = 0;
    };

    void Enqueue(Outgoing next) {
        asio::post(_stream.get_executor(), [self = shared_from_this(), next = std::move(next)]() mutable {
            self->_outgoing.push_back(std::move(next));
            if (self->_outgoing.size() == 1)
                asio::co_spawn(self->_stream.get_executor(), WriteAll(self), asio::detached);
        });
    }
    static asio::awaitable<void> WriteAll(std::shared_ptr<SocketPeer> self) {
        for (; !self->_outgoing.empty(); self->_outgoing.pop_front()) co_await self->Write(self->_outgoing.front());
    }
    asio::awaitable<void> Write(const Outgoing& next) {
        error_code error;
        auto token = asio::redirect_error(asio::use_awaitable, error);
        auto& tcp = _stream.next_layer().socket();
        switch (next.kind) {
        case Kind::Text:
        case Kind::Binary:
            _stream.text(next.kind == Kind::Text);
            co_await _stream.async_write(asio::buffer(next.bytes), token);
            break;
        case Kind::Raw:
            co_await asio::async_write(tcp, asio::buffer(next.bytes), token);
            break;
        case Kind::Close: {
            websocket::close_reason reason;
            reason.code = static_cast<uint16_t>(next.code);
            reason.reason = next.bytes;
            co_await _stream.async_close(reason, token);
            break;
        }
        case Kind::Reset:
            tcp.set_option(asio::socket_base::linger(true, 0), error);
            [[fallthrough]];
        case Kind::Drop:
            tcp.close(error);
        }
    }

    websocket::stream<beast::tcp_stream> _stream;
    std::deque<Outgoing> _outgoing;
};

}  // namespace

std::string Request::Header(std::string_view name) const {
    for (const auto& [known, value] : headers)
        if (base::EqualsIgnoringCase(known, name)) return value;
    return {};
}

std::string Request::Value(std::string_view name) const {
    for (const std::string* form : {&query, &body})
        for (const std::string& pair : base::Split(*form, '&')) {
            const size_t end = std::min(pair.find('='), pair.size());
            if (Decoded(pair.substr(0, end), true) == name)
                return Decoded(std::string_view(pair).substr(std::min(end + 1, pair.size())), true);
        }
    return {};
}

class Server::Core {
public:
    Core(int port, std::filesystem::path folder)
        : _folder(std::move(folder)),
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

    std::mutex mutex;  // for the following
    std::vector<std::pair<std::string, Handler>> routes;
    std::vector<std::pair<std::string, SocketRoute>> sockets;
    struct Disturbance {
        Trouble trouble;
        int times;
        double delay;
    };
    base::OrderedMap<std::string, Disturbance> disturbances;
    std::vector<Request> asked;

private:
    using Stream = beast::tcp_stream;

    asio::awaitable<void> Accept() {
        while (true) {
            error_code error;
            tcp::socket socket = co_await _acceptor.async_accept(asio::redirect_error(asio::use_awaitable, error));
            if (!error) asio::co_spawn(_context, Serve(std::move(socket)), asio::detached);
        }
    }

    asio::awaitable<void> Serve(tcp::socket socket) {
        Stream stream(std::move(socket));
        error_code error;
        stream.socket().set_option(tcp::no_delay(true), error);
        beast::flat_buffer buffer;
        while (true) {
            http::request_parser<http::string_body> parser;
            parser.body_limit(uint64_t{64} << 20);
            co_await http::async_read(stream, buffer, parser, asio::redirect_error(asio::use_awaitable, error));
            if (error) co_return;
            auto asked = parser.release();
            Request request = Read(asked);
            const bool keepsAlive = asked.keep_alive();
            if (websocket::is_upgrade(asked))
                if (auto route = FindSocket(request.path)) {
                    const auto peer = std::make_shared<SocketPeer>(stream.release_socket());
                    co_await peer->Run(std::move(asked), std::move(request), *route);
                    co_return;
                }
            const Answer answer = AnswerTo(request);
            if (answer.delay > 0) {
                asio::steady_timer timer(_context, std::chrono::microseconds(static_cast<int64_t>(answer.delay * 1e6)));
                co_await timer.async_wait(asio::use_awaitable);
            }
            const bool stays = answer.trouble == Trouble::None
                                   ? co_await Send(stream, answer, request.method == "HEAD", keepsAlive)
                                   : co_await Misbehave(stream, answer);
            if (!stays) co_return;
        }
    }

    static Request Read(http::request<http::string_body>& asked) {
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

    std::optional<SocketRoute> FindSocket(std::string_view path) {
        const std::lock_guard lock(mutex);
        const SocketRoute* route = FindRoute(sockets, path);
        return route ? std::optional(*route) : std::nullopt;
    }

    Answer AnswerTo(const Request& request) {
        Handler handler;
        Disturbance disturbance{Trouble::None, 0, 0};
        {
            const std::lock_guard lock(mutex);
            if (!request.path.starts_with("/server/")) asked.push_back(request);
            if (const Handler* found = FindRoute(routes, request.path)) handler = *found;
            if (Disturbance* found = disturbances.Find(request.path)) {
                disturbance = *found;
                if (--found->times <= 0) disturbances.Remove(request.path);
            }
        }
        Answer answer;
        try {
            answer = handler ? handler(request) : FileAnswer(request.path);
        } catch (const std::exception& error) {
            answer = {500, error.what()};
        }
        if (disturbance.trouble != Trouble::None) answer.trouble = disturbance.trouble;
        answer.delay += disturbance.delay;
        return answer;
    }

    Answer FileAnswer(const std::string& path) const {
        const auto file = _folder / path.substr(1);
        std::error_code error;
        if (_folder.empty() || path.find("..") != path.npos || path.starts_with("//") ||
            !std::filesystem::is_regular_file(file, error))
            return {404, "There is no " + path};
        Answer answer;
        answer.file = file;
        return answer;
    }

    template <class Message>
    static asio::awaitable<bool> SendMessage(Stream& stream, Message& message, const Answer& answer, bool isHead,
                                             bool keepsAlive) {
        message.result(static_cast<unsigned>(answer.status));
        message.version(11);
        message.keep_alive(keepsAlive);
        for (const auto& [name, value] : answer.headers) message.insert(name, value);
        message.prepare_payload();
        error_code error;
        http::serializer<false, typename Message::body_type> serializer(message);
        auto token = asio::redirect_error(asio::use_awaitable, error);
        if (isHead)
            co_await http::async_write_header(stream, serializer, token);
        else
            co_await http::async_write(stream, serializer, token);
        co_return !error && keepsAlive;
    }

    static asio::awaitable<bool> Send(Stream& stream, const Answer& answer, bool isHead, bool keepsAlive) {
        if (answer.file.empty()) {
            http::response<http::string_body> message;
            message.body() = answer.body;
            co_return co_await SendMessage(stream, message, answer, isHead, keepsAlive);
        }
        error_code error;
        http::response<http::file_body> message;
        message.body().open(answer.file.c_str(), beast::file_mode::scan, error);
        if (error) {
            const Answer failed{500, "can't read the file"};
            co_return co_await Send(stream, failed, isHead, keepsAlive);
        }
        message.set(http::field::content_type, TypeOf(answer.file));
        co_return co_await SendMessage(stream, message, answer, isHead, keepsAlive);
    }

    /// Always ends the connection, at the latest when the client does.
    static asio::awaitable<bool> Misbehave(Stream& stream, const Answer& answer) {
        error_code error;
        auto token = asio::redirect_error(asio::use_awaitable, error);
        const auto write = [&](const std::string& bytes) {
            return asio::async_write(stream.socket(), asio::buffer(bytes), token);
        };
        const std::string body = answer.body.empty() ? std::string(100, 'x') : answer.body;
        const std::string status = "HTTP/1.1 " + std::to_string(answer.status) + " Trouble\r\n";
        const std::string start = status + "Content-Length: " + std::to_string(body.size()) + "\r\n\r\n";
        const std::string half = start + body.substr(0, body.size() / 2);
        bool waits = false;
        switch (answer.trouble) {
        case Trouble::None:
        case Trouble::Close:
            break;
        case Trouble::Garbage: {
            const std::string garbage("\0\xFF\x01 neither fish nor fowl \r\n\r\n\x80", 30);
            co_await write(garbage);
            break;
        }
        case Trouble::Silence:
            waits = true;
            break;
        case Trouble::Stall:
            co_await write(half);
            waits = true;
            break;
        case Trouble::CloseInHeaders: {
            const std::string cut = start.substr(0, start.size() - 6);
            co_await write(cut);
            break;
        }
        case Trouble::CloseInBody:
            co_await write(half);
            break;
        case Trouble::Reset:
            stream.socket().set_option(asio::socket_base::linger(true, 0), error);
            break;
        case Trouble::EndlessHeaders:
        case Trouble::EndlessBody: {
            const bool inHeaders = answer.trouble == Trouble::EndlessHeaders;
            const std::string head = status + (inHeaders ? "" : "\r\n");
            co_await write(head);
            std::string piece;
            while (piece.size() < 60000) piece += "X-Filler: " + std::string(100, 'x') + "\r\n";
            for (int64_t sent = 0; !error && sent < Endless; sent += static_cast<int64_t>(piece.size()))
                co_await write(piece);
            break;
        }
        }
        if (waits) {
            char byte = 0;
            co_await stream.socket().async_read_some(asio::buffer(&byte, 1), token);
        }
        stream.socket().close(error);
        co_return false;
    }

    const std::filesystem::path _folder;
    asio::io_context _context{1};
    tcp::acceptor _acceptor;
    const int _port;
    std::thread _thread;
};

Server::Server(int port, std::filesystem::path folder) : _core(std::make_unique<Core>(port, std::move(folder))) {}

Server::~Server() = default;

int Server::Port() const { return _core->Port(); }

std::string Server::Url(std::string_view path) const {
    return "http://127.0.0.1:" + std::to_string(Port()) + std::string(path);
}

std::string Server::SocketUrl(std::string_view path) const {
    return "ws://127.0.0.1:" + std::to_string(Port()) + std::string(path);
}

void Server::Route(std::string path, Handler handler) {
    const std::lock_guard lock(_core->mutex);
    _core->routes.emplace_back(std::move(path), std::move(handler));
}

void Server::Route(std::string path, Answer answer) {
    Route(std::move(path), [answer = std::move(answer)](const Request&) { return answer; });
}

void Server::Route(std::string path, SocketRoute socket) {
    const std::lock_guard lock(_core->mutex);
    _core->sockets.emplace_back(std::move(path), std::move(socket));
}

void Server::Disturb(std::string path, Trouble trouble, int times, double delay) {
    const std::lock_guard lock(_core->mutex);
    _core->disturbances.Set(path, {trouble, times, delay});
}

int Server::Count(std::string_view path) const {
    const std::lock_guard lock(_core->mutex);
    return static_cast<int>(std::count_if(_core->asked.begin(), _core->asked.end(),
                                          [&](const Request& request) { return request.path == path; }));
}

std::vector<Request> Server::Asked() const {
    const std::lock_guard lock(_core->mutex);
    return _core->asked;
}

void Server::Forget() {
    const std::lock_guard lock(_core->mutex);
    _core->asked.clear();
}

}  // namespace gameserver
