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

/// A request of a client.
struct Request {
    std::string method;
    std::string path;   // "/api/login", without the query
    std::string query;  // the part after the "?"
    Headers headers;
    std::string body;

    /// Returns an empty text if there is no such header. Names ignore case.
    std::string Header(std::string_view name) const;
    /// A decoded value from the query, or from a form in the body. Returns an empty text if there is none.
    std::string Value(std::string_view name) const;
};

/// The faults that a server can simulate.
enum class Trouble {
    None,
    Garbage,  // sends bytes that aren't HTTP
    Silence,  // doesn't answer, but keeps the connection open
    Stall,    // stops sending in the middle of the body
    Close,    // closes the connection instead of answering
    CloseInHeaders,
    CloseInBody,  // closes before the announced length is complete
    Reset,        // resets the connection
    EndlessHeaders,
    EndlessBody,
    Raw,  // sends the body as raw bytes, without HTTP headers
};
ENUM_NAMES(Trouble, None, Garbage, Silence, Stall, Close, CloseInHeaders, CloseInBody, Reset, EndlessHeaders,
           EndlessBody, Raw)

struct Answer {
    int status = 200;
    std::string body;
    Headers headers;
    std::filesystem::path file;  // sent instead of the body
    double delay = 0;            // in seconds
    Trouble trouble = Trouble::None;
};

/// The server's side of a WebSocket. It can be kept after the client has gone, and does nothing then. Any thread.
class Peer {
public:
    virtual ~Peer() = default;
    virtual void Send(std::string text) = 0;
    virtual void SendBinary(std::string bytes) = 0;
    /// Sends bytes outside of the protocol, for example invalid frames.
    virtual void SendRaw(std::string bytes) = 0;
    /// Closes the connection; 0 sends no code.
    virtual void Close(int code, std::string reason = {}) = 0;
    /// Closes the connection without a closing handshake, or resets it.
    virtual void Drop(bool resets = false) = 0;
};

struct SocketRoute {
    std::function<void(const std::shared_ptr<Peer>&, const Request&)> opened;
    std::function<void(const std::shared_ptr<Peer>&, const std::string&)> text;
    /// Called with the client's code, with 1005 if it sent none, and with 1006 if the connection was lost.
    std::function<void(const std::shared_ptr<Peer>&, int)> closed;
};

/// Plays the game server and the content server, for this machine only. It answers from a table of routes, serves the
/// files of a folder for all other paths, records the requests, and simulates faults. All handlers run on its one
/// thread.
class Server {
public:
    using Handler = std::function<Answer(const Request&)>;

    /// Port 0 means any free port. An empty folder means that no files are served.
    explicit Server(int port = 0, std::filesystem::path folder = {});
    ~Server();
    Server(const Server&) = delete;

    int Port() const;
    /// "http://127.0.0.1:8000/api/login"
    std::string Url(std::string_view path) const;
    std::string SocketUrl(std::string_view path) const;

    /// Adds a route. A path that ends in "*" matches everything with this beginning. The longest matching route is
    /// used, and a later route replaces an equal one.
    void Route(std::string path, Handler handler);
    void Route(std::string path, Answer answer);
    void Route(std::string path, SocketRoute socket);

    /// Makes the next answers to this path faulty or late.
    void Disturb(std::string path, Trouble trouble, int times = 1, double delay = 0);

    /// Whether no answer is deliberately delayed at the moment.
    bool IsPrompt() const;
    int Count(std::string_view path) const;
    /// The last few thousand requests since the start or the last Forget, in order.
    std::vector<Request> Asked() const;
    void Forget();

private:
    class Core;
    std::unique_ptr<Core> _core;
};

}  // namespace gameserver
