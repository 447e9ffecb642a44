#pragma once
#include "base/enums.h"
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace gameserver {

using Headers = std::vector<std::pair<std::string, std::string>>;

/// What a client has asked for.
struct Request {
    std::string method;
    std::string path;   // "/api/login", without the query
    std::string query;  // behind the "?"
    Headers headers;
    std::string body;

    /// Empty when missing; names ignore case.
    std::string Header(std::string_view name) const;
    /// One value of the query or of a form in the body, decoded; empty when missing.
    std::string Value(std::string_view name) const;
};

/// The ways in which a server can break its word.
enum class Trouble {
    None,
    Garbage,  // bytes that are no HTTP
    Silence,  // no answer, and the connection stays
    Stall,    // falls silent in the middle of the body
    Close,    // closes instead of answering
    CloseInHeaders,
    CloseInBody,  // less than was announced
    Reset,        // breaks the connection off
    EndlessHeaders,
    EndlessBody,
    Raw,  // the body as it stands, past the protocol
};
ENUM_NAMES(Trouble, None, Garbage, Silence, Stall, Close, CloseInHeaders, CloseInBody, Reset, EndlessHeaders,
           EndlessBody, Raw)

struct Answer {
    int status = 200;
    std::string body;
    Headers headers;
    std::filesystem::path file;  // sent instead of the body
    double delay = 0;            // seconds
    Trouble trouble = Trouble::None;
};

/// One WebSocket, seen from the server. It may be kept for as long as one likes, and is silent once the client has
/// gone. Any thread.
class Peer {
public:
    virtual ~Peer() = default;
    virtual void Send(std::string text) = 0;
    virtual void SendBinary(std::string bytes) = 0;
    /// Past the protocol: for frames that are none.
    virtual void SendRaw(std::string bytes) = 0;
    /// 0 closes without a code.
    virtual void Close(int code, std::string reason = {}) = 0;
    /// Without the closing handshake; `resets` breaks off.
    virtual void Drop(bool resets = false) = 0;
};

struct SocketRoute {
    std::function<void(const std::shared_ptr<Peer>&, const Request&)> opened;
    std::function<void(const std::shared_ptr<Peer>&, const std::string&)> text;
    /// With the client's code: 1005 without one, 1006 when the connection was lost.
    std::function<void(const std::shared_ptr<Peer>&, int)> closed;
};

/// The part of the game server and of the content server, on this machine only: answers from a table of routes, serves
/// the files of a folder for every other path, remembers what it was asked, and breaks its word on request. It runs on
/// one thread of its own, and so do all handlers.
class Server {
public:
    using Handler = std::function<Answer(const Request&)>;

    /// Port 0 takes any free one. No folder: no files.
    explicit Server(int port = 0, std::filesystem::path folder = {});
    ~Server();
    Server(const Server&) = delete;

    int Port() const;
    /// "http://127.0.0.1:8000/api/login"
    std::string Url(std::string_view path) const;
    std::string SocketUrl(std::string_view path) const;

    /// A path that ends in "*" takes everything that begins so; the longest route wins, and a later one replaces an
    /// equal one.
    void Route(std::string path, Handler handler);
    void Route(std::string path, Answer answer);
    void Route(std::string path, SocketRoute socket);

    /// The next answers to this path go wrong, or come late.
    void Disturb(std::string path, Trouble trouble, int times = 1, double delay = 0);

    /// No answer is held back just now.
    bool IsPrompt() const;
    int Count(std::string_view path) const;
    /// The last few thousand requests since the start or the last Forget, in order.
    std::vector<Request> Asked() const;
    void Forget();

private:
    class Core;
    std::unique_ptr<Core> _core;
};

/// Steers a server from another process: /server/asked shows what it was asked, /server/forget forgets that, and
/// /server/disturb?path=/api/login&trouble=Stall&times=1&delay=0.5 does as it says.
void AddSteering(Server& server);
/// A WebSocket at /echo that sends each text back, and closes on "close 1001 reason", "drop" and "reset".
void AddEcho(Server& server);

}  // namespace gameserver
