#include "gameserver/Server.h"
#include "base/text.h"
#include "gameserver/Desk.h"
#include "gameserver/Listener.h"

namespace gameserver {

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

namespace {

/// Finds the longest route that matches. An exact path takes precedence over one with "*", and a later route over an
/// equal earlier one.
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

constexpr size_t MostRemembered = 8192;

/// Whether the request is addressed to this machine. A web page can make a browser send requests here under the page's
/// own host name, and these are refused.
bool IsMeantForThisMachine(const Request& request) {
    const std::string header = base::ToLower(request.Header("Host"));
    const std::string host = header.substr(0, header.rfind(':'));
    return host == "127.0.0.1" || host == "localhost" || host.ends_with(".localhost");
}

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

Answer Desk::AnswerTo(const Request& request) {
    if (!IsMeantForThisMachine(request)) return {403, "This server answers only under the name of its own machine"};
    Server::Handler handler;
    Disturbance disturbance;
    {
        const std::lock_guard lock(mutex);
        if (asked.size() >= MostRemembered) asked.erase(asked.begin(), asked.begin() + MostRemembered / 2);
        asked.push_back(request);
        if (const Server::Handler* found = FindRoute(routes, request.path)) handler = *found;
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

std::optional<SocketRoute> Desk::FindSocket(std::string_view path) {
    const std::lock_guard lock(mutex);
    const SocketRoute* route = FindRoute(sockets, path);
    return route ? std::optional(*route) : std::nullopt;
}

Answer Desk::FileAnswer(const std::string& path) const {
    std::error_code error;
    if (!_folder.empty() && path.starts_with('/') && !path.starts_with("//") && path.find("..") == path.npos) {
        // With all symbolic links resolved, the file must still be inside the folder.
        const auto file = std::filesystem::canonical(_folder / path.substr(1), error);
        const auto folder = std::filesystem::canonical(_folder, error) / "";
        if (file.native().starts_with(folder.native()) && is_regular_file(file, error)) return {.file = file};
    }
    return {404, "There is no " + path};
}

/// Keeps the desk in memory until the last connection has ended.
class Server::Core {
public:
    Core(int port, std::filesystem::path folder) : desk(std::move(folder)), listener(desk, port) {}

    Desk desk;
    Listener listener;
};

Server::Server(int port, std::filesystem::path folder) : _core(std::make_unique<Core>(port, std::move(folder))) {}

Server::~Server() = default;

int Server::Port() const { return _core->listener.Port(); }

std::string Server::Url(std::string_view path) const {
    return "http://127.0.0.1:" + std::to_string(Port()) + std::string(path);
}

std::string Server::SocketUrl(std::string_view path) const {
    return "ws://127.0.0.1:" + std::to_string(Port()) + std::string(path);
}

void Server::Route(std::string path, Handler handler) {
    const std::lock_guard lock(_core->desk.mutex);
    _core->desk.routes.emplace_back(std::move(path), std::move(handler));
}

void Server::Route(std::string path, Answer answer) {
    Route(std::move(path), [answer = std::move(answer)](const Request&) { return answer; });
}

void Server::Route(std::string path, SocketRoute socket) {
    const std::lock_guard lock(_core->desk.mutex);
    _core->desk.sockets.emplace_back(std::move(path), std::move(socket));
}

void Server::Disturb(std::string path, Trouble trouble, int times, double delay) {
    const std::lock_guard lock(_core->desk.mutex);
    _core->desk.disturbances.Set(path, {trouble, times, delay});
}

bool Server::IsPrompt() const { return _core->desk.heldBack == 0; }

int Server::Count(std::string_view path) const {
    const std::lock_guard lock(_core->desk.mutex);
    return static_cast<int>(std::ranges::count(_core->desk.asked, path, &Request::path));
}

std::vector<Request> Server::Asked() const {
    const std::lock_guard lock(_core->desk.mutex);
    return _core->desk.asked;
}

void Server::Forget() {
    const std::lock_guard lock(_core->desk.mutex);
    _core->desk.asked.clear();
}

}  // namespace gameserver
