#pragma once
#include "base/DateTime.h"
#include "base/GameError.h"
#include "gameserver/Server.h"

namespace gameserver {

class Game;

struct GameSettings {
    int port = 0;  // 0 means any free port
    std::filesystem::path content = "content";
    /// The folder in which players are stored. If it is empty, nothing is stored.
    std::filesystem::path data;
    /// The initial state of new players: a file of content/world/starts/.
    std::string start = "new";
    /// If false, new players have completed all tutorials.
    bool hasTutorials = true;
    uint64_t seed = 0;
    /// Returns Unix seconds. Called on any thread.
    std::function<int64_t()> clock = [] { return base::DateTime::DeviceUtc().UnixSeconds(); };
    /// For a client with a stepped clock. A delayed answer is sent at once, with the delay in a header of this name.
    std::string lateHeader;
    int heartBeat = 10000;  // of the push channel, in milliseconds; 0 disables it
    /// Clients with a lower build number are told to update.
    int oldestBuild = 0;
};

/// Thrown by a new server if another one uses its data folder.
class FolderInUse final : public base::GameError {
public:
    using GameError::GameError;
};

/// The game's server on this machine: accounts, routes, files and the push channel. It answers on its own thread during
/// its lifetime. Any thread.
///
/// A route is named by its request class or as in its address: "PromoteRegiment" or "promote_regiment". There are also
/// "register", "check_authentication", "support", "track", "log", "configuration", "texts" and "bundles".
class GameServer {
public:
    explicit GameServer(GameSettings settings = {});
    ~GameServer();

    int Port() const;
    /// The address, without a final "/".
    std::string Url() const;
    /// Names the stored world. The players of another world are unknown here. Empty for a world from before there were
    /// names.
    std::string WorldId() const;

    void MoveClock(int64_t seconds);
    /// Serves the packed content of this folder from the next login on.
    void Release(const std::filesystem::path& bundles);
    /// The next requests of a route go wrong. `how` is one of:
    ///  - a Trouble, such as "Silence" or "Close": the request is applied, but its reply is lost;
    ///  - "late:0.8": it is applied, and answered after so many seconds;
    ///  - a status, such as "503": it is not applied;
    ///  - "answer:{}": it is not applied, and answered with success and this text;
    ///  - an error's type, such as "ExpiredSessionException" or "UpdateMandatoryException:2.0": it is refused so.
    /// The route "any" is whatever a player asks next. "each" is each of his requests until it is disturbed 0 times,
    /// but not one that he repeats. "push" breaks the push connections off at once, or with "twice" sends each message
    /// twice from now on.
    void Disturb(std::string_view route, std::string_view how, int times = 1);
    /// How often the route was requested, including disturbed requests.
    int Count(std::string_view route) const;

    /// The player who sent the last request. Returns an empty text before the first one.
    std::string LastUserId() const;
    /// A value of that player's document, such as "resources.gold.stock". Texts are returned without quotes, other
    /// values as JSON, and missing ones as "null".
    std::string ValueOf(std::string_view path) const;
    /// Sets a value of that document from JSON; null removes it. The client gets the change with its next diff.
    void SetValue(std::string_view path, std::string_view json);
    /// Runs the action while no request is being handled.
    void With(const std::function<void(Game&)>& action);

    Server& Http();

private:
    class Core;
    std::unique_ptr<Core> _core;
};

}  // namespace gameserver
