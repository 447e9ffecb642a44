#pragma once
#include "base/OrderedMap.h"
#include "gameserver/Server.h"
#include <atomic>
#include <mutex>
#include <optional>

namespace gameserver {

/// Decodes "%20" and, in a form, "+".
std::string Decoded(std::string_view text, bool isForm);

/// The state that all connections of a server share: its routes, its faults and the record of requests. Any thread.
class Desk {
public:
    struct Disturbance {
        Trouble trouble = Trouble::None;
        int times = 0;
        double delay = 0;
    };

    explicit Desk(std::filesystem::path folder) : _folder(std::move(folder)) {}

    Answer AnswerTo(const Request& request);
    std::optional<SocketRoute> FindSocket(std::string_view path);

    std::atomic<int> heldBack = 0;  // the number of answers that are deliberately late or missing

    std::mutex mutex;  // guards the following members
    std::vector<std::pair<std::string, Server::Handler>> routes;
    std::vector<std::pair<std::string, SocketRoute>> sockets;
    base::OrderedMap<std::string, Disturbance> disturbances;
    std::vector<Request> asked;

private:
    Answer FileAnswer(const std::string& path) const;

    const std::filesystem::path _folder;
};

}  // namespace gameserver
